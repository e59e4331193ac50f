using System.Numerics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// The fullest fight we promise to carry: 40 animated fighters that walk about, 600 bullets that bounce between walls, 100 damage numbers
/// and 30 effects. First what a step costs, then, with a screen, what a picture does.
/// </summary>
public sealed class Battle : IBench {
    private const int Fighters = 40, Bullets = 600, Numbers = 100, Effects = 30;

    private sealed class Fighter : CharacterBase {
        private Agent agent = null!;

        protected override void OnCreated() {
            base.OnCreated();
            hpPrb = Templates.Load("Prefab/EnemyHP");
            Init();
            agent = Get<Agent>()!;
            Node.GetBelow<Animator>()!.SetBool("IsWalk", true);
        }

        protected override void OnStep() {
            base.OnStep();
            if ((agent.Destination - Node.Position).Length() < 1) agent.Destination = Anywhere(0);
        }
    }

    public void Run() {
        Build();
        IBench.Measure("the fullest fight: a step", static () => Loop.Frame(Time.StepLength));
        if (Environment.GetEnvironmentVariable("DISPLAY") is null && OperatingSystem.IsLinux()) return;
        Window.Open("Bench", 540, 960, hidden: true);
        Drawing.Measure();
        Window.Close();
    }

    private static void Build() {
        TestGame.SetUpBattle();
        StaticGroup<BuffInfo>.Reload();
        Templates.Load("Prefab/Managers")?.Make();
        new Node("Camera") { LocalEuler = new(58.7f, 0, 0), Position = new(0, 51.3f, -16.2f) }.Add<Camera>();
        new Node("Ground").Add<Ground>();
        foreach (var (x, z, width, length) in ((float, float, float, float)[])[(-13, 18, 4, 70), (13, 18, 4, 70), (0, -12, 30, 4), (0, 46, 30, 4)])
            new Node("wall") { Position = new(x, 0, z), Tag = "Wall" }.Add<BoxCollider>(b => b.Size = new(width, 4, length));
        NavGrid.Build(11, 20, new(-10, -4), new(2, 2.34f), static (_, _) => true);

        string[] models = [.. Resources.In("Anim", ".anim").Select(static a => a[(a.LastIndexOf('/') + 1)..]).Where(static a => Resources.File("Model/Enemy/" + a, ".clay") is not null)];
        var bars = new List<HpControl>();
        for (int i = 0; i < Fighters; i++) {
            string name = models[i % models.Length];
            var node = new Node(name) { Position = Anywhere(0), Layer = BattleLayers.Enemy, Active = false };
            node.Add<Body>(static b => b.Mass = 1500);
            node.Add<CapsuleCollider>(static c => { c.Height = 2.4f; c.Center = new(0, 1.2f, 0); });
            node.Add<Agent>(static a => a.Acceleration = 10000);
            Template.FromText($"""<ModelView name="model" model="Model/Enemy/{name}"><has><Animator controller="Anim/{name}"/></has></ModelView>""").Make(node);
            node.Add<Fighter>(f => { f.muzzle = node; f.maxHp = 1 << 30; });
            node.Active = true;
            bars.Add(node.GetBelow<HpControl>()!);
        }
        for (int i = 0; i < Bullets; i++) {
            var bullet = ObjectPool.GetInstance().GetObj("DartBullet", Anywhere(1), Space.Yaw(Rng.Game.Range(0, 360)))!.Get<BulletBase>()!;
            bullet.lifeTime.finalValue = float.PositiveInfinity;
            bullet.catapultWallMax = int.MaxValue;
            bullet.Init();
        }
        for (int i = 0; i < Numbers; i++) {
            var number = Templates.Load("Prefab/HPTxt")!.Make(bars[i % Fighters].hpGOParent);
            number.LocalPosition = new(i / Fighters * 30 - 30, 5, 0);
            number.GetBelow<Text>()!.Value = $"-{i * 37}";
            Tween.Scale(number, 1.35f, 0.3f).Repeat(backAndForth: true);
        }
        string[] effects = ["Effect/Fire", "Effect/Poison"];
        for (int i = 0; i < Effects; i++) Templates.Load(effects[i % 2])!.Make().Position = Anywhere(0);
    }

    private static Vector3 Anywhere(float height) => new(Rng.Game.Range(-9, 9), height, Rng.Game.Range(-4, 40));
}
