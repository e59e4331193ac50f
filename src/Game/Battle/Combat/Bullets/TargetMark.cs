namespace Lanternwood.Game;

/// <summary>Lies on the floor where a thrown thing will come down.</summary>
public sealed class TargetMark : Component, ISteady {
    private const float Height = 0.08f;
    private BulletBase? bullet;

    Vector3 ISteady.Shift(Vector3 carried) => default;

    protected override void OnCreated() => bullet = Node.GetAbove<BulletBase>(inactive: true);

    protected override void OnLate() {
        if (bullet is null) return;
        Node.Position = bullet.target.Flat(Height);
        Node.Rotation = Quaternion.Identity;
    }
}
