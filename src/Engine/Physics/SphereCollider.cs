namespace Lanternwood.Engine;

public sealed class SphereCollider : Collider {
    private float radius = 0.5f;

    [Authored]
    public float Radius {
        get => radius;
        set {
            radius = value;
            Resized();
        }
    }

    private protected override Outline ComputeOutline(Vector3 middle, Quaternion rotation, Vector3 scale) {
        float size = radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        return new() { Center = new(middle.X, middle.Z), AxisX = Vector2.UnitX, Radius = size, Bottom = middle.Y - size, Top = middle.Y + size };
    }
}
