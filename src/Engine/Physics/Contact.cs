namespace Lanternwood.Engine;

/// <summary>A touch of two colliders as one side is told of it: the normal points towards the receiver.</summary>
public readonly record struct Contact(Collider Other, Vector3 Point, Vector3 Normal) {
    public Node Node => Other.Node;
}
