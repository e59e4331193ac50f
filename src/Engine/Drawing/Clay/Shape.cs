namespace Lanternwood.Engine;

/// <summary>One rounded shape of a model. Plain memory, so that a whole model can be hashed as it lies.</summary>
internal struct Shape {
    public ShapeKind Kind;
    public ShapeUse Use;
    /// <summary>Centre; for a rod or bow its first end.</summary>
    public Vector3 At;
    /// <summary>Half sizes; for a rod or bow the offset of its second end.</summary>
    public Vector3 Size;
    /// <summary>For a bow, a quadratic Bézier curve: its control point, relative to the first end.</summary>
    public Vector3 ControlPoint;
    /// <summary>Roundness of edges; thickness of a ring; for a rod or bow the radii of its ends.</summary>
    public float Round, Round2;
    /// <summary>From the room into the shape.</summary>
    public Quaternion Turn;
    /// <summary>How softly it joins what came before, in the model's units.</summary>
    public float Melt;
    /// <summary>Colour on top (or at the first end) and at the bottom (or the second end).</summary>
    public Vector3 Color, Color2;

    public readonly Vector3 ToLocal(Vector3 point) => Turn.IsIdentity ? point - At : Vector3.Transform(point - At, Turn);

    /// <summary>Approximate signed distance; negative inside.</summary>
    public readonly float Distance(Vector3 point) {
        var p = ToLocal(point);
        return Kind switch {
            ShapeKind.Ball => Ball(p, Size),
            ShapeKind.Rod => Rod(p, Math.Clamp(Vector3.Dot(p, Size) / Size.LengthSquared(), 0, 1)),
            ShapeKind.Bow => Rod(p, ClosestParameter(p)),
            ShapeKind.Box => Rounded(Vector3.Abs(p) - Size, Round),
            ShapeKind.Disc => Rounded(new Vector3(DistanceToAxis(p) - Size.X, MathF.Abs(p.Y) - Size.Y, -Size.X - Size.Y), Round),
            ShapeKind.Ring => new Vector2(DistanceToAxis(p) - Size.X, p.Y).Length() - Round,
            _ => (Vector3.Dot(Vector3.Abs(p), Vector3.One / Size) - 1) / (Vector3.One / Size).Length(),
        };
    }

    private static float DistanceToAxis(Vector3 p) => MathF.Sqrt(p.X * p.X + p.Z * p.Z);

    private static float Ball(Vector3 p, Vector3 size) {
        var q = p / size;
        float k0 = q.Length();
        float k1 = (q / size).Length();
        return k1 < 1e-6f ? -Least(size) : k0 * (k0 - 1) / k1;
    }

    private readonly float Rod(Vector3 p, float along) => (p - PointOnAxis(along)).Length() - (Round + (Round2 - Round) * along);

    private static float Rounded(Vector3 outside, float round) {
        outside += new Vector3(round);
        return Vector3.Max(outside, Vector3.Zero).Length() + MathF.Min(MathF.Max(outside.X, MathF.Max(outside.Y, outside.Z)), 0) - round;
    }

    /// <summary>The line inside a rod or bow.</summary>
    private readonly Vector3 PointOnAxis(float t) => Kind == ShapeKind.Rod ? t * Size : 2 * t * (1 - t) * ControlPoint + t * t * Size;

    /// <summary>The parameter of the bow's closest point: the best of five samples, refined by Newton's method.</summary>
    private readonly float ClosestParameter(Vector3 p) {
        float best = float.MaxValue;
        float t = 0;
        for (int i = 0; i <= 4; i++) {
            float d = (p - PointOnAxis(i * 0.25f)).LengthSquared();
            if (d < best) (best, t) = (d, i * 0.25f);
        }
        var bend = 2 * (Size - 2 * ControlPoint);
        for (int i = 0; i < 3; i++) {
            var off = PointOnAxis(t) - p;
            var tangent = 2 * ControlPoint + t * bend;
            float slope = Vector3.Dot(tangent, tangent) + Vector3.Dot(off, bend);
            if (slope > 1e-6f) t = Math.Clamp(t - Vector3.Dot(off, tangent) / slope, 0, 1);
        }
        return t;
    }

    public readonly Vector3 ColorAt(Vector3 point) {
        if (Color == Color2) return Color;
        var p = ToLocal(point);
        float t = Kind switch {
            ShapeKind.Rod => Vector3.Dot(p, Size) / Size.LengthSquared(),
            ShapeKind.Bow => ClosestParameter(p),
            _ => 0.5f - 0.5f * p.Y / Size.Y,
        };
        t = Math.Clamp(t, 0, 1);
        return Vector3.Lerp(Color, Color2, t * t * (3 - 2 * t));
    }

    /// <summary>The smallest radius of curvature: how fine a mesh must be to look round.</summary>
    public readonly float CurvatureRadius => Kind switch {
        // A flat one bends sharply at its rim.
        ShapeKind.Ball => Least(Size) * MathF.Sqrt(Least(Size) / MathF.Max(Size.X, MathF.Max(Size.Y, Size.Z))),
        ShapeKind.Rod or ShapeKind.Bow => MathF.Max(MathF.Min(Round, Round2), 0.6f * MathF.Max(Round, Round2)),
        ShapeKind.Ring => Round,
        ShapeKind.Disc => MathF.Min(MathF.Max(Round * 2, Size.Y * 0.4f), Size.X),
        ShapeKind.Box => MathF.Max(Round * 2, Least(Size) * 0.4f),
        _ => Least(Size) * 0.3f,
    };

    public readonly (Vector3 Min, Vector3 Max) Box() {
        if (Kind == ShapeKind.Rod) {
            var end = At + Size;
            return (Vector3.Min(At - new Vector3(Round), end - new Vector3(Round2)), Vector3.Max(At + new Vector3(Round), end + new Vector3(Round2)));
        }
        if (Kind == ShapeKind.Bow) {
            var thick = new Vector3(MathF.Max(Round, Round2));
            return (At + Vector3.Min(Vector3.Min(Vector3.Zero, Size), ControlPoint) - thick,
                At + Vector3.Max(Vector3.Max(Vector3.Zero, Size), ControlPoint) + thick);
        }
        var half = Kind switch {
            ShapeKind.Ring => new Vector3(Size.X + Round, Round, Size.X + Round),
            ShapeKind.Disc => new Vector3(Size.X, Size.Y, Size.X),
            _ => Size,
        };
        if (!Turn.IsIdentity) {
            var back = Quaternion.Conjugate(Turn);
            half = Vector3.Abs(Vector3.Transform(half with { Y = 0, Z = 0 }, back))
                + Vector3.Abs(Vector3.Transform(half with { X = 0, Z = 0 }, back))
                + Vector3.Abs(Vector3.Transform(half with { X = 0, Y = 0 }, back));
        }
        return (At - half, At + half);
    }

    public readonly Shape Mirrored() {
        var other = this;
        other.At.X = -At.X;
        if (Kind is ShapeKind.Rod or ShapeKind.Bow) (other.Size.X, other.ControlPoint.X) = (-Size.X, -ControlPoint.X);
        else other.Turn = new Quaternion(Turn.X, -Turn.Y, -Turn.Z, Turn.W);
        return other;
    }

    public readonly Shape Moved(Vector3 offset) => this with { At = At + offset };

    private static float Least(Vector3 v) => MathF.Min(v.X, MathF.Min(v.Y, v.Z));
}
