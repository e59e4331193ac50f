using System.Numerics;

namespace Lanternwood.Engine.Tests;

/// <summary>An empty floor to put walls and movers on. Layer 0 meets itself, 1 meets only 0, 2 meets nothing.</summary>
public abstract class Room : World {
    protected Room() {
        Layers.SetMeet(0, 0, true);
        Layers.SetMeet(0, 1, true);
    }

    protected static BoxCollider Wall(float x, float z, float width, float depth, float yaw = 0, int layer = 0) {
        var node = new Node("wall") { Position = new(x, 0, z), Euler = new(0, yaw, 0), Layer = layer, Tag = "Wall" };
        return node.Add<BoxCollider>(box => box.Size = new(width, 4, depth));
    }

    /// <summary>A fighter: a standing capsule of radius 0.5 with a body.</summary>
    protected static Feeler Fighter(float x, float z, float mass = 1, int layer = 0) {
        var node = new Node("fighter") { Position = new(x, 0, z), Layer = layer };
        node.Add<CapsuleCollider>(c => { c.Height = 2.4f; c.Center = new(0, 1.2f, 0); });
        node.Add<Body>(b => b.Mass = mass);
        return node.Add<Feeler>();
    }

    protected static Feeler Bullet(float x, float z, Vector3 way, float speed = 20, float radius = 0.2f) {
        var node = new Node("bullet") { Position = new(x, 1, z), Forward = way };
        node.Add<SphereCollider>(s => { s.Radius = radius; s.Kind = ColliderKind.Pass; });
        node.Add<Body>();
        return node.Add<Feeler>(w => w.Walk = () => node.Position += node.Forward * speed * Time.Delta);
    }

    protected static Feeler Area(float x, float z, float radius) {
        var node = new Node("area") { Position = new(x, 0, z) };
        node.Add<SphereCollider>(s => { s.Radius = radius; s.Kind = ColliderKind.Trigger; });
        return node.Add<Feeler>();
    }

    protected static void Steps(int count) { for (int i = 0; i < count; i++) Loop.Frame(Time.StepLength); }
}

/// <summary>Moves its node before each step and keeps what it is told, as "begin wall" or "enter area".</summary>
public sealed class Feeler : Component {
    public readonly List<string> Told = [];
    public Action? Walk;
    public Action<Contact>? Begin;
    public Action? Stay;

    protected override void OnStep() => Walk?.Invoke();
    protected override void OnContactBegin(in Contact contact) { Told.Add("begin " + contact.Node); Begin?.Invoke(contact); }
    protected override void OnContactEnd(in Contact contact) => Told.Add("end " + contact.Node);
    protected override void OnTriggerEnter(Collider other) { Told.Add("enter " + other.Node); Stay?.Invoke(); }
    protected override void OnTriggerStay(Collider other) => Stay?.Invoke();
    protected override void OnTriggerExit(Collider other) => Told.Add("exit " + other.Node);
}
