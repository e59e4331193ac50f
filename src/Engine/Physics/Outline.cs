namespace Lanternwood.Engine;

/// <summary>
/// What physics sees of a collider. Play is flat and its things stand upright, so each counts as a column: seen from above
/// a rectangle with rounded corners (a disc, a lying capsule and a box are all such), from a bottom to a top.
/// </summary>
internal struct Outline {
    // A ray that grazes the top of a column still meets it: bullets fly at the very height of a barrier.
    private const float Rim = 0.001f;

    /// <summary>x and z of the middle.</summary>
    public Vector2 Center;
    /// <summary>The direction of <c>HalfSize.X</c>; <c>HalfSize.Y</c> lies across it.</summary>
    public Vector2 AxisX;
    /// <summary>Half the sides of the rectangle, its rounding not counted.</summary>
    public Vector2 HalfSize;
    public float Radius, Bottom, Top;

    public readonly Vector2 AxisY => new(-AxisX.Y, AxisX.X);
    public readonly bool Round => HalfSize == Vector2.Zero;

    /// <summary>How far the outline reaches from its middle in a direction.</summary>
    public readonly float Reach(Vector2 direction) => Core(direction) + Radius;
    private readonly float Core(Vector2 direction) =>
        MathF.Abs(Vector2.Dot(AxisX, direction)) * HalfSize.X + MathF.Abs(Vector2.Dot(AxisY, direction)) * HalfSize.Y;

    public readonly bool OverlapsInHeight(in Outline other) => Bottom <= other.Top && other.Bottom <= Top;

    /// <summary>Signed distance from a point to the outline, negative inside; the normal points to the point.</summary>
    public readonly float SignedDistance(Vector2 point, out Vector2 normal) {
        var offset = point - Center;
        var across = AxisY;
        float x = Vector2.Dot(offset, AxisX);
        float y = Vector2.Dot(offset, across);
        float outX = MathF.Abs(x) - HalfSize.X;
        float outY = MathF.Abs(y) - HalfSize.Y;
        if (outX <= 0 && outY <= 0) {
            if (outX >= outY) normal = x < 0 ? -AxisX : AxisX;
            else normal = y < 0 ? -across : across;
            return MathF.Max(outX, outY) - Radius;
        }
        outX = MathF.Max(outX, 0);
        outY = MathF.Max(outY, 0);
        float length = MathF.Sqrt(outX * outX + outY * outY);
        normal = (AxisX * MathF.CopySign(outX, x) + across * MathF.CopySign(outY, y)) / length;
        return length - Radius;
    }

    /// <summary>Signed distance of two outlines seen from above (separating axes); the normal points from the other to this.</summary>
    public readonly float SignedDistance(in Outline other, out Vector2 normal) {
        if (Round) return other.SignedDistance(Center, out normal) - Radius;
        if (other.Round) {
            float toPoint = SignedDistance(other.Center, out normal) - other.Radius;
            normal = -normal;
            return toPoint;
        }
        var offset = Center - other.Center;
        float best = float.MinValue;
        normal = default;
        for (int i = 0; i < 4; i++) {
            var side = i switch { 0 => other.AxisX, 1 => other.AxisY, 2 => AxisX, _ => AxisY };
            float apart = Vector2.Dot(offset, side);
            float gap = MathF.Abs(apart) - Core(side) - other.Core(side);
            if (gap <= best) continue;
            best = gap;
            normal = apart < 0 ? -side : side;
        }
        if (best > 0) {
            // Two rectangles apart are nearest at a corner of one of them.
            best = float.MaxValue;
            for (int i = 0; i < 4; i++) {
                float gap = other.SignedDistance(Corner(i), out var side) + other.Radius;
                if (gap < best) {
                    best = gap;
                    normal = side;
                }
                gap = SignedDistance(other.Corner(i), out side) + Radius;
                if (gap < best) {
                    best = gap;
                    normal = -side;
                }
            }
        }
        return best - Radius - other.Radius;
    }

    private readonly Vector2 Corner(int i) =>
        Center + AxisX * ((i & 1) == 0 ? HalfSize.X : -HalfSize.X) + AxisY * ((i & 2) == 0 ? HalfSize.Y : -HalfSize.Y);

    /// <summary>
    /// Conservative advancement: moves this outline until it is within <paramref name="margin"/> of the other.
    /// Moving away from it or along it is never a hit.
    /// </summary>
    /// <param name="free">The share of the displacement before the hit, 0 to 1.</param>
    public readonly bool Sweep(Vector2 displacement, in Outline other, float margin, out float free, out Vector2 normal) {
        var moving = this;
        float least = displacement.Length() * 1e-5f;
        free = 0;
        // The normal's plane keeps both apart, so the way up to that plane is always free.
        for (int i = 0; i < 32; i++) {
            float gap = moving.SignedDistance(other, out normal) - margin;
            float approach = -Vector2.Dot(displacement, normal);
            if (approach <= least) return false;
            if (gap <= 2e-5f) return true;
            free += gap / approach;
            if (free >= 1) return false;
            moving.Center = Center + displacement * free;
        }
        normal = Space.Normalize(moving.Center - other.Center);
        return true;
    }

    /// <summary>A point where two touching outlines meet.</summary>
    public readonly Vector3 ContactPoint(in Outline other, Vector2 normal) {
        // Taken at the middle of the smaller one's side.
        var point = HalfSize.LengthSquared() <= other.HalfSize.LengthSquared()
            ? Center - normal * Reach(normal)
            : other.Center + normal * other.Reach(normal);
        return new(point.X, (MathF.Max(Bottom, other.Bottom) + MathF.Min(Top, other.Top)) / 2, point.Y);
    }

    /// <summary>Where a ray (or a ball of a radius, by its middle) enters; below 0 when it starts inside.</summary>
    public readonly bool Raycast(Vector3 from, Vector3 direction, float ball, out float enter, out Vector3 normal) {
        normal = default;
        if (!IntersectSlab(from.Y, direction.Y, Bottom - ball - Rim, Top + ball + Rim, out float enterLevel, out float leaveLevel)) {
            enter = 0;
            return false;
        }
        Vector2 apart = new Vector2(from.X, from.Z) - Center;
        Vector2 flat = new(direction.X, direction.Z);
        Vector2 across = AxisY;
        Vector2 start = new(Vector2.Dot(apart, AxisX), Vector2.Dot(apart, across));
        Vector2 localDirection = new(Vector2.Dot(flat, AxisX), Vector2.Dot(flat, across));
        float round = Radius + ball;
        float leave = float.MinValue;
        enter = float.MaxValue;
        if (!Round) {
            IntersectRectangle(start, localDirection, HalfSize + new Vector2(round, 0), ref enter, ref leave);
            if (round > 0) IntersectRectangle(start, localDirection, HalfSize + new Vector2(0, round), ref enter, ref leave);
        }
        if (round > 0) {
            IntersectDisc(start - HalfSize, localDirection, round, ref enter, ref leave);
            if (!Round) {
                IntersectDisc(start + HalfSize, localDirection, round, ref enter, ref leave);
                IntersectDisc(start - new Vector2(HalfSize.X, -HalfSize.Y), localDirection, round, ref enter, ref leave);
                IntersectDisc(start - new Vector2(-HalfSize.X, HalfSize.Y), localDirection, round, ref enter, ref leave);
            }
        }
        bool fromAbove = enterLevel > enter;
        enter = MathF.Max(enter, enterLevel);
        leave = MathF.Min(leave, leaveLevel);
        if (enter > leave || leave < 0) return false;
        if (fromAbove) normal = new(0, direction.Y < 0 ? 1 : -1, 0);
        else {
            var at = from + direction * enter;
            SignedDistance(new Vector2(at.X, at.Z), out var side);
            normal = new(side.X, 0, side.Y);
        }
        return true;
    }

    /// <summary>Slab test: the interval of a ray in which one coordinate lies between two values.</summary>
    private static bool IntersectSlab(float from, float direction, float low, float high, out float enter, out float leave) {
        if (MathF.Abs(direction) < 1e-9f) {
            enter = float.MinValue;
            leave = float.MaxValue;
            return from >= low && from <= high;
        }
        enter = (low - from) / direction;
        leave = (high - from) / direction;
        if (enter > leave) (enter, leave) = (leave, enter);
        return true;
    }

    private static void IntersectRectangle(Vector2 from, Vector2 direction, Vector2 half, ref float enter, ref float leave) {
        if (!IntersectSlab(from.X, direction.X, -half.X, half.X, out float enterX, out float leaveX)) return;
        if (!IntersectSlab(from.Y, direction.Y, -half.Y, half.Y, out float enterY, out float leaveY)) return;
        WidenInterval(MathF.Max(enterX, enterY), MathF.Min(leaveX, leaveY), ref enter, ref leave);
    }

    private static void IntersectDisc(Vector2 from, Vector2 direction, float radius, ref float enter, ref float leave) {
        float square = direction.LengthSquared();
        float outside = from.LengthSquared() - radius * radius;
        if (square < 1e-12f) {
            if (outside <= 0) WidenInterval(float.MinValue, float.MaxValue, ref enter, ref leave);
            return;
        }
        // Taken from the point nearest to the disc's middle, so that far starts stay exact.
        float middle = -Vector2.Dot(from, direction) / square;
        float root = (radius * radius - (from + direction * middle).LengthSquared()) / square;
        if (root < 0) return;
        root = MathF.Sqrt(root);
        WidenInterval(middle - root, middle + root, ref enter, ref leave);
    }

    private static void WidenInterval(float from, float to, ref float enter, ref float leave) {
        if (from > to) return;
        enter = MathF.Min(enter, from);
        leave = MathF.Max(leave, to);
    }
}
