namespace Lanternwood.Engine;

public sealed class BoxCollider : Collider {
    private Vector3 size = Vector3.One;

    [Authored]
    public Vector3 Size {
        get => size;
        set {
            size = value;
            Resized();
        }
    }

    private protected override Outline ComputeOutline(Vector3 middle, Quaternion rotation, Vector3 scale) {
        var half = Vector3.Abs(size * scale) / 2;
        Vector3 x = Vector3.Transform(Vector3.UnitX, rotation);
        Vector3 y = Vector3.Transform(Vector3.UnitY, rotation);
        Vector3 z = Vector3.Transform(Vector3.UnitZ, rotation);
        // A tilted box counts as the upright one around it, turned like its flattest side.
        var flattest = MathF.Abs(x.Y) <= MathF.Abs(y.Y) && MathF.Abs(x.Y) <= MathF.Abs(z.Y) ? x : MathF.Abs(y.Y) <= MathF.Abs(z.Y) ? y : z;
        Vector2 along = Vector2.Normalize(new(flattest.X, flattest.Z));
        Vector2 across = new(-along.Y, along.X);
        x *= half.X;
        y *= half.Y;
        z *= half.Z;
        float height = MathF.Abs(x.Y) + MathF.Abs(y.Y) + MathF.Abs(z.Y);
        return new() {
            Center = new(middle.X, middle.Z),
            AxisX = along,
            HalfSize = new(Width(along), Width(across)),
            Bottom = middle.Y - height,
            Top = middle.Y + height,
        };

        float Width(Vector2 axis) =>
            MathF.Abs(x.X * axis.X + x.Z * axis.Y) + MathF.Abs(y.X * axis.X + y.Z * axis.Y) + MathF.Abs(z.X * axis.X + z.Z * axis.Y);
    }
}
