namespace Lanternwood.Engine;

internal enum ShapeKind { Ball, Rod, Box, Disc, Ring, Gem }

/// <summary>Solid clay, a piece taken away, or only colour on what is there.</summary>
internal enum ShapeUse { Add, Cut, Paint }

/// <summary>One rounded shape of a model. Plain memory, so that a whole model can be hashed as it lies.</summary>
internal struct Shape {
    public ShapeKind Kind;
    public ShapeUse Use;
    /// <summary>Centre; for a rod its first end.</summary>
    public Vector3 At;
    /// <summary>Half sizes; for a rod the way to its second end.</summary>
    public Vector3 Size;
    /// <summary>Roundness of edges; thickness of a ring; for a rod the radii of its ends.</summary>
    public float Round, Round2;
    /// <summary>From the room into the shape.</summary>
    public Quaternion Turn;
    /// <summary>How softly it joins what came before, in the model's units.</summary>
    public float Melt;
    /// <summary>Colour on top (or at the first end) and at the bottom (or the second end).</summary>
    public Vector3 Color, Color2;

    public readonly Vector3 Into(Vector3 point) => Turn.IsIdentity ? point - At : Vector3.Transform(point - At, Turn);

    /// <summary>About how far a point lies outside; negative inside.</summary>
    public readonly float Distance(Vector3 point) {
        var p = Into(point);
        switch (Kind) {
            case ShapeKind.Ball: {
                    var q = p / Size;
                    float k0 = q.Length(), k1 = (q / Size).Length();
                    return k1 < 1e-6f ? -Least(Size) : k0 * (k0 - 1) / k1;
                }
            case ShapeKind.Rod: {
                    float along = Math.Clamp(Vector3.Dot(p, Size) / Size.LengthSquared(), 0, 1);
                    return (p - Size * along).Length() - (Round + (Round2 - Round) * along);
                }
            case ShapeKind.Box: {
                    var q = Vector3.Abs(p) - Size + new Vector3(Round);
                    return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - Round;
                }
            case ShapeKind.Disc: {
                    float x = MathF.Sqrt(p.X * p.X + p.Z * p.Z) - Size.X + Round, y = MathF.Abs(p.Y) - Size.Y + Round;
                    return new Vector2(MathF.Max(x, 0), MathF.Max(y, 0)).Length() + MathF.Min(MathF.Max(x, y), 0) - Round;
                }
            case ShapeKind.Ring: {
                    float out_ = MathF.Sqrt(p.X * p.X + p.Z * p.Z) - Size.X;
                    return MathF.Sqrt(out_ * out_ + p.Y * p.Y) - Round;
                }
            default: {
                    var q = Vector3.Abs(p) / Size;
                    return (q.X + q.Y + q.Z - 1) / (Vector3.One / Size).Length();
                }
        }
    }

    public readonly Vector3 ColorAt(Vector3 point) {
        if (Color == Color2) return Color;
        var p = Into(point);
        float t = Kind == ShapeKind.Rod ? Vector3.Dot(p, Size) / Size.LengthSquared() : 0.5f - 0.5f * p.Y / (Kind == ShapeKind.Ring ? Round : Size.Y);
        t = Math.Clamp(t, 0, 1);
        return Vector3.Lerp(Color, Color2, t * t * (3 - 2 * t));
    }

    /// <summary>The smallest bend of its surface: how fine a mesh must be to look round.</summary>
    public readonly float Bend => Kind switch {
        ShapeKind.Ball => Least(Size),
        ShapeKind.Rod => MathF.Max(MathF.Min(Round, Round2), 0.3f * MathF.Max(Round, Round2)),
        ShapeKind.Ring => Round,
        ShapeKind.Disc => MathF.Min(MathF.Max(Round * 1.5f, Size.Y * 0.3f), Size.X),
        ShapeKind.Box => MathF.Max(Round * 1.5f, Least(Size) * 0.3f),
        _ => Least(Size) * 0.3f,
    };

    public readonly (Vector3 Min, Vector3 Max) Box() {
        if (Kind == ShapeKind.Rod) {
            var end = At + Size;
            return (Vector3.Min(At - new Vector3(Round), end - new Vector3(Round2)), Vector3.Max(At + new Vector3(Round), end + new Vector3(Round2)));
        }
        var half = Kind switch {
            ShapeKind.Ring => new Vector3(Size.X + Round, Round, Size.X + Round),
            ShapeKind.Disc => new Vector3(Size.X, Size.Y, Size.X),
            _ => Size,
        };
        if (!Turn.IsIdentity) {
            var back = Quaternion.Conjugate(Turn);
            half = Vector3.Abs(Vector3.Transform(half with { Y = 0, Z = 0 }, back)) + Vector3.Abs(Vector3.Transform(half with { X = 0, Z = 0 }, back)) +
                Vector3.Abs(Vector3.Transform(half with { X = 0, Y = 0 }, back));
        }
        return (At - half, At + half);
    }

    public readonly Shape Mirrored() {
        var other = this;
        other.At.X = -At.X;
        if (Kind == ShapeKind.Rod) other.Size.X = -Size.X;
        else other.Turn = new Quaternion(Turn.X, -Turn.Y, -Turn.Z, Turn.W);
        return other;
    }

    public readonly Shape Moved(Vector3 way) => this with { At = At + way };

    private static float Least(Vector3 v) => MathF.Min(v.X, MathF.Min(v.Y, v.Z));
}
