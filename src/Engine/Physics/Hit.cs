namespace Lanternwood.Engine;

/// <summary>Where a cast meets a collider; the normal points back out of it.</summary>
public readonly record struct Hit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance) {
    public Node Node => Collider.Node;
}
