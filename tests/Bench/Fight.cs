using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>A crowded fight: walls, 200 obstacles, 40 fighters walking after the hero, 600 bullets that bounce.</summary>
public sealed class Fight : IBench {
    private const float Depth = 2.34f;
    private const int Rows = 40;

    public void Run() {
        TestGame.SetUpBattle();
        var room = new Node("room");
        foreach (var (x, z, width, length) in ((float, float, float, float)[])[(-21, 45, 20, 140), (21, 45, 20, 140), (0, -12, 46, 20), (0, 104, 46, 20)])
            Box(room, x, z, width, length, BattleLayers.Default);
        bool[] blocked = new bool[11 * Rows];
        for (int i = 0; i < 200; i++) {
            int cell = Rng.Game.Below(0, blocked.Length);
            if (blocked[cell] || cell < 11) { i--; continue; }
            blocked[cell] = true;
            Box(room, cell % 11 * 2 - 10, cell / 11 * Depth, 2, Depth, i % 4 == 0 ? BattleLayers.Water : BattleLayers.Brrier);
        }
        NavGrid.Build(11, Rows, new(-10, 0), new(2, Depth), (column, row) => !blocked[row * 11 + column]);

        var hero = Fighter(room, 0, BattleLayers.Player, blocked);
        for (int i = 0; i < 39; i++) {
            var agent = Fighter(room, 11 + i * 10, BattleLayers.Enemy, blocked).Add<Agent>();
            agent.Acceleration = 10000;
            agent.Node.Add<Hunter>().Prey = hero;
        }
        var bullets = new Node("bullets");
        for (int i = 0; i < 600; i++) {
            var node = new Node("bullet", bullets) {
                Position = new(Rng.Game.Range(-10, 10), 1, Rng.Game.Range(0, 90)),
                Euler = new(0, Rng.Game.Range(0, 360), 0),
                Layer = i % 2 == 0 ? BattleLayers.BulletEnemy : BattleLayers.BulletPlayer,
            };
            node.Add<SphereCollider>(s => { s.Radius = 0.2f; s.Kind = ColliderKind.Pass; });
            node.Add<Body>();
            node.Add<Flight>();
        }
        IBench.Measure("600 bullets, 40 fighters, 200 obstacles: a step", () => Loop.Frame(Time.StepLength));
        foreach (var flight in Node.AllInScene<Flight>()) flight.Node.Get<Body>()!.Enabled = flight.Node.Get<SphereCollider>()!.Enabled = false;
        IBench.Measure("the same, bullets touching nothing", () => Loop.Frame(Time.StepLength));

        var found = new List<Collider>();
        IBench.Measure("a fan of 271 rays",
            () => Physics.Fan(hero.Position.Flat(1), hero.Rotation, 180, 270, 8, Layers.Mask("Enemy", "Fly", "Brrier", "Water"), found));
    }

    private static void Box(Node room, float x, float z, float width, float length, int layer) {
        var node = new Node("box", room) { Position = new(x, 0, z), Layer = layer };
        node.Add<BoxCollider>(b => b.Size = new(width, 2, length));
    }

    private static Node Fighter(Node room, int cell, int layer, bool[] blocked) {
        while (blocked[cell]) cell++;
        var node = new Node("fighter", room) { Position = new(cell % 11 * 2 - 10, 0, cell / 11 * Depth), Layer = layer };
        node.Add<CapsuleCollider>(c => { c.Height = 2.4f; c.Center = new(0, 1.2f, 0); });
        node.Add<Body>();
        return node;
    }

    private sealed class Hunter : Component {
        public Node Prey = null!;
        protected override void OnStep() => Get<Agent>()!.Destination = Prey.Position;
    }

    private sealed class Flight : Component {
        protected override void OnStep() {
            Node.Position += Node.Forward * (20 * Time.Delta);
            if (MathF.Abs(Node.Position.X) > 14 || Node.Position.Z is < -10 or > 105) Node.Position = new(0, 1, 45);
        }
        protected override void OnContactBegin(in Contact contact) {
            if (contact.Other.Body is null) Node.Forward = Space.Reflect(Node.Forward, contact.Normal);
        }
    }
}
