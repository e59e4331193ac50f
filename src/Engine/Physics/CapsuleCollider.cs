namespace Lanternwood.Engine;

public sealed class CapsuleCollider : Collider {
    public enum Axis { X, Y, Z }

    private float radius = 0.5f, height = 2;
    private Axis axis = Axis.Y;

    [Authored]
    public float Radius {
        get => radius;
        set {
            radius = value;
            Resized();
        }
    }

    /// <summary>From end to end, both roundings included.</summary>
    [Authored]
    public float Height {
        get => height;
        set {
            height = value;
            Resized();
        }
    }

    /// <summary>The node's own axis it lies along.</summary>
    [Authored]
    public Axis Direction {
        get => axis;
        set {
            axis = value;
            Resized();
        }
    }

    private protected override Outline ComputeOutline(Vector3 middle, Quaternion rotation, Vector3 scale) {
        var (localAxis, length, width) = axis switch {
            Axis.X => (Vector3.UnitX, scale.X, MathF.Max(scale.Y, scale.Z)),
            Axis.Y => (Vector3.UnitY, scale.Y, MathF.Max(scale.X, scale.Z)),
            _ => (Vector3.UnitZ, scale.Z, MathF.Max(scale.X, scale.Y)),
        };
        float scaledRadius = radius * width;
        var end = Vector3.Transform(localAxis, rotation) * MathF.Max(height * length / 2 - scaledRadius, 0);
        var flat = new Vector2(end.X, end.Z);
        float half = flat.Length();
        float tall = MathF.Abs(end.Y) + scaledRadius;
        bool stands = half < 1e-4f;
        return new() {
            Center = new(middle.X, middle.Z),
            AxisX = stands ? Vector2.UnitX : flat / half,
            HalfSize = new(stands ? 0 : half, 0),
            Radius = scaledRadius,
            Bottom = middle.Y - tall,
            Top = middle.Y + tall,
        };
    }
}
