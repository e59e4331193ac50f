using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The look of play: a hero among enemies and bullets.</summary>
public sealed class Battle : Exhibit {
    private const float Back = 180;

    public override void Build() {
        View(new(0, 0, 15));
        new Node("Ground").Add<Ground>();
        Figure("Model/Hero/RedHood", new(0, 0, 6), 20);
        foreach (var (x, z) in new[] { (-6f, 14f), (-1f, 17f), (5f, 13f), (7f, 19f), (-8f, 21f) }) Figure("Model/Enemy/Slime", new(x, 0, z), Facing(x, z));
        Figure("Model/Enemy/Shroom", new(-7.5f, 0, 27), Back);
        Figure("Model/Enemy/Shroom", new(8, 0, 25), Back);
        Figure("Model/Enemy/Wolf", new(2.5f, 0, 23), Facing(2.5f, 23));
        Figure("Model/Enemy/Wolf", new(-2.5f, 0, 28), Facing(-2.5f, 28));
        Figure("Model/Enemy/Bat", new(5, 0.6f, 29), Facing(5, 29));
    }

    /// <summary>Towards the hero.</summary>
    private static float Facing(float x, float z) => MathF.Atan2(-x, 6 - z) * Space.ToDegrees;

    private static Node Figure(string model, Vector3 at, float yaw) {
        var node = new Node(model) { Position = at, LocalEuler = new(0, yaw, 0) };
        node.Add<ModelView>(v => v.Model = Models.Load(model));
        return node;
    }
}
