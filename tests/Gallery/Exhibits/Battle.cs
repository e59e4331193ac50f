using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The look of play: a hero among enemies and bullets, with all that floats above and around them.</summary>
public sealed class Battle : Exhibit {
    private static readonly Vector3 hero = new(0, 0, 6);
    private static readonly (string Model, float X, float Z, float Life)[] enemies = [
        ("Slime", -6, 14, .3f), ("Slime", -1, 17.2f, 1), ("Slime", 5, 13, .85f), ("Slime", 7, 19.4f, .55f), ("Slime", -7.6f, 20, 1),
        ("Shroom", -7.5f, 27, 1), ("Shroom", 7.6f, 24.6f, .7f), ("Wolf", 2.4f, 21.8f, .95f), ("Wolf", -2.6f, 24.6f, .8f), ("Bat", 3, 28, 1),
    ];

    public override float Moment => 0.3f;

    public override void Build() {
        var camera = View(new(0, 0, 15));
        Make("Chapter/1/ground", default);
        Room();
        var girl = Figure("Model/Hero/RedHood", hero, -31);
        Bar(girl, 5.3f, 0.8f, "820");
        foreach (var (model, x, z, life) in enemies) Bar(Figure("Model/Enemy/" + model, new(x, 0, z), MathF.Atan2(-x, hero.Z - z) * Space.ToDegrees), model switch { "Slime" => 2.9f, "Bat" => 4.9f, "Wolf" => 4.3f, _ => 4.2f }, life, "");
        Bullets();
        Number(new(-3.6f, 2.6f, 22.4f), "-128", 88, "#FFD23E");
        Number(new(-6, 2.6f, 16f), "-64", 62, "white");
        Effect("Explosion", new(7.6f, 0.5f, 24.6f), 0.1f);
        Effect("HitSpark", new(-6, 1, 14), 0.07f);
        Template.FromText("""
            <Canvas name="Canvas">
              <Use template="Ui/Joystick"/>
              <Use template="Ui/IconButton" anchor="top left" pivot="top left" x="18" y="-20" w="72" h="72" picture="UIFrame/ButtonNight"><Inside node="icon" picture="UIIcon/Pause"/></Use>
              <Use template="Ui/Bar" anchor="top" pivot="top" x="-8" y="-36" w="340" h="36" value="0.62"><Inside node="fill" picture="UIFrame/BarGold"/><Inside node="label" size="27" value="Lv.4"/></Use>
              <Use template="Ui/Pill" anchor="top right" pivot="top right" x="-16" y="-32"><Inside node="icon" picture="UIIcon/Coin"/><Inside node="label" value="346"/><Inside node="more" active="false"/></Use>
            </Canvas>
            """).Make();

        void Bar(Node fighter, float height, float life, string number) {
            var bar = Templates.Load("Ui/HealthBar")!.Make(fighter);
            bar.Rotation = camera.Node.Rotation;
            bar.Position = fighter.Position + new Vector3(0, height, 0);
            foreach (var image in bar.GetAllBelow<Image>()) if (image.Node.Name is "fill" or "trail") image.Amount = life;
            if (number.Length == 0) return;
            bar.LocalScale *= 1.25f;
            bar.GetAllBelow<Image>().Find(i => i.Node.Name == "fill")!.Picture = Pictures.Load("UIFrame/BarGreen");
            var text = new Node("number", bar) { Rect = new() { AnchoredPosition = new(0, 20), SizeDelta = new(120, 30) } };
            text.Add<Text>(t => { t.Value = number; t.Size = 27; });
        }

        void Number(Vector3 at, string words, int size, string color) {
            var number = Templates.Load("Ui/DamageNumber")!.Make();
            number.Rotation = camera.Node.Rotation;
            number.Position = at;
            var text = number.GetBelow<Text>()!;
            (text.Value, text.Size, text.Color) = (words, size, Color.Parse(color));
        }
    }

    private static void Room() {
        foreach (var (model, x, z, size) in new[] { ("Rock", -4f, 9.4f, 1f), ("Boulders", 4, 16.4f, 1), ("Rock", 6, 16.4f, .95f), ("Boulders", -6, 18.7f, 1), ("Bush", 8, 9.4f, 1), ("Stump", -8, 9.6f, 1) })
            Figure("Model/Room/" + model, new(x, 0, z), x * 40).LocalScale = new(size);
        var dice = new Rng(5);
        for (int i = 0; i < 17; i++)
            foreach (int side in new[] { -1, 1 }) {
                string model = dice.Chance(0.65f) ? "Tree" : dice.Chance(0.6f) ? "Pine" : "Bush";
                Figure("Model/Room/" + model, new(side * dice.Range(11.9f, 12.9f), 0, i * 2.7f - 5 + dice.Range(-.5f, .5f)), dice.Range(0, 360)).LocalScale = new(dice.Range(.9f, 1.2f));
            }
    }

    private static void Bullets() {
        for (int i = 0; i < 5; i++) Shot("Model/Bullet/Axe", new(-0.9f * i * .75f, 1, 8.2f + i * 1.5f), -31, true);
        foreach (var (x, z, count, far) in new[] { (7.6f, 24.6f, 14, 3.6f), (-7.5f, 27f, 12, 2.8f), (3f, 28f, 9, 2.2f) })
            for (int i = 0; i < count; i++) {
                float around = MathF.Tau * i / count;
                Shot("Model/Bullet/Spore", new(x + MathF.Sin(around) * far, 0.9f, z + MathF.Cos(around) * far), around * Space.ToDegrees, false);
            }
    }

    private static void Shot(string model, Vector3 at, float yaw, bool trail) {
        var shot = Figure(model, at, yaw);
        if (trail) shot.Add<Fly>();
    }

    private static void Effect(string name, Vector3 at, float age) => new Node(name) { Position = at }.Add<Repeat>(l => { l.Path = "Effect/" + name; l.Wait = 0.3f - age; });

    private static Node Figure(string model, Vector3 at, float yaw) {
        var node = new Node(model) { Position = at, LocalEuler = new(0, yaw, 0) };
        node.Add<ModelView>(v => v.Model = Models.Load(model));
        return node;
    }

    /// <summary>Comes from behind, so that its trail is there when the picture is taken.</summary>
    private sealed class Fly : Component {
        private const float Speed = 14;
        private float left = 0.3f;

        protected override void OnStart() {
            Node.Position -= Node.Forward * Speed * left;
            Node.Add<Trail>(t => { t.StartWidth = 0.5f; t.Lifetime = 0.16f; t.StartColor = Color.Parse("#FFE9A8B0"); t.EndColor = Color.Parse("#FFB04000"); });
        }

        protected override void OnFrame() {
            if (left > 0) Node.Position += Node.Forward * Speed * MathF.Min(Time.Delta, left);
            left -= Time.Delta;
        }
    }
}
