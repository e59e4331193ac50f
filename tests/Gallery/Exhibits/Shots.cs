using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>A bullet in play, thrown again and again at what it can meet, or a blast among enemies. Best seen as a film.</summary>
public sealed class Shots : Exhibit {
    public override float Moment => 0.3f;
    public override IEnumerable<string> Subjects => Resources.In("Bullet", ".xml").Select(static p => p["Bullet/".Length..]);

    public override void Build() {
        BattleLayers.Init();
        ObjectPool.Reset();
        ObjectPool.Init();
        StaticText.Init();
        View(new(0, 0, 13), 13);
        Make("Chapter/1/ground", default);
        var managers = new Node("Managers");
        managers.Add<SkillManager>();
        managers.Add<PropManager>();
        managers.Add<EnemyManager>();
        managers.Add<ParticleManager>();
        managers.Add<MapManager>().trashPool = new Node("TrashPool");
        Figure("Model/Hero/Alibaba", new(0, 0, 3), "Player", BattleLayers.Player);
        // Only lends his figures.
        managers.Add<GameManager>().player = new Node("Hero") { Active = false }.Add<CharacterPlayer>(static h => h.playerRole = PlayerRole.ALIBABA);
        foreach (var (x, z) in ((float, float)[])[(0, 25), (-5, 20), (5, 15)]) {
            var enemy = Figure("Model/Enemy/Slime", new(x, 0, z), "Enemy", BattleLayers.Enemy);
            enemy.Add<Body>().Mass = 0;
            enemy.Add<CapsuleCollider>(static c => { c.Radius = 0.9f; c.Height = 2.4f; c.Center = new(0, 1.2f, 0); });
        }
        foreach (var (x, z) in ((float, float)[])[(-4, 10), (8, 20)]) {
            var rock = new Node("rock") { Position = new(x, 0, z), Layer = BattleLayers.Brrier, Tag = "Brrier" };
            rock.Add<ModelView>(static v => v.Model = Models.Load("Model/Room/Rock"));
            rock.Add<BoxCollider>(static b => b.Size = new(2, 2, 2.34f));
        }
        foreach (int side in (int[])[-1, 1]) new Node("wall") { Position = new(side * 12, 0, 15), Tag = "Wall" }.Add<BoxCollider>(static b => b.Size = new(2, 4, 60));
        new Node("thrower") { Position = new(0, 1, 4) }.Add<Thrower>().Name = Subject;
    }

    private static Node Figure(string model, Vector3 at, string tag, int layer) {
        var node = new Node(model) { Position = at, LocalEuler = new(0, tag == "Enemy" ? 180 : 0, 0), Tag = tag, Layer = layer };
        node.Add<ModelView>(v => v.Model = Models.Load(model));
        return node;
    }

    private sealed class Thrower : Component {
        public string Name = "";
        private float wait;
        private int count;

        protected override void OnFrame() {
            wait -= Time.Delta;
            if (wait > 0) return;
            wait = 0.25f;
            float[] courses = [0, -38, 30, 64];
            var thing = ObjectPool.GetInstance().GetObj(Name, Node.Position, Space.Yaw(courses[count++ % 4]));
            if (thing?.Get<ExplosionBase>() is { } blast) {
                thing.Position = new(0, 0.1f, 14);
                blast.FinalDamageInfo = new(10, GameManager.instance.player);
                wait = 3;
            }
            if (thing?.Get<BulletBase>() is not { } bullet) return;
            bullet.catapultWallMax = 2;
            bullet.target = new Vector3(0, 0, 4) + bullet.Node.Forward * 14;
            bullet.finalDamageInfo = new(10);
            // Every fourth one splits, if it can.
            if (count % 4 == 1 && bullet.splitBulletName != "") bullet.splitInfo = new() { canSplit = new() { finalValue = true }, num = 5, scale = 0.5f, splitCount = 2, splitDelay = 0.3f, speed = 12 };
            bullet.Init();
        }
    }
}
