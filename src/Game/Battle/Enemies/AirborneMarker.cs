namespace Lanternwood.Game;

/// <summary>Shows where an enemy that has flown up will come down.</summary>
public sealed class AirborneMarker : Component, ISteady {
    private const float LeastHeight = 1, MarkHeight = 0.35f;

    [Authored] public Node mark = null!;

    Vector3 ISteady.Shift(Vector3 carried) => carried.Flat();

    protected override void OnLate() {
        mark.Active = Node.Position.Y > LeastHeight;
        if (!mark.Active) return;
        mark.Position = Node.Position.Flat(MarkHeight);
        // Its enemy looks down at the hero.
        mark.Rotation = Quaternion.Identity;
    }
}
