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
    /// <summary>The direction of <c>Half.X</c>; <c>Half.Y</c> lies across it.</summary>
    public Vector2 Along;
    /// <summary>Half the sides of the rectangle, its rounding not counted.</summary>
    public Vector2 Half;
    public float Radius, Bottom, Top;

    public readonly Vector2 Across => new(-Along.Y, Along.X);
    public readonly bool Round => Half == Vector2.Zero;

    /// <summary>How far the outline reaches from its middle in a direction.</summary>
    public readonly float Reach(Vector2 way) => Core(way) + Radius;
    private readonly float Core(Vector2 way) =>
        MathF.Abs(Vector2.Dot(Along, way)) * Half.X + MathF.Abs(Vector2.Dot(Across, way)) * Half.Y;

    public readonly bool LevelWith(in Outline other) => Bottom <= other.Top && other.Bottom <= Top;

    /// <summary>Space between a point and the outline, negative inside; the normal points to the point.</summary>
    public readonly float Gap(Vector2 point, out Vector2 normal) {
        var way = point - Center;
        var across = Across;
        float x = Vector2.Dot(way, Along);
        float y = Vector2.Dot(way, across);
        float outX = MathF.Abs(x) - Half.X;
        float outY = MathF.Abs(y) - Half.Y;
        if (outX <= 0 && outY <= 0) {
            normal = outX >= outY ? x < 0 ? -Along : Along : y < 0 ? -across : across;
            return MathF.Max(outX, outY) - Radius;
        }
        outX = MathF.Max(outX, 0);
        outY = MathF.Max(outY, 0);
        float length = MathF.Sqrt(outX * outX + outY * outY);
        normal = (Along * MathF.CopySign(outX, x) + across * MathF.CopySign(outY, y)) / length;
        return length - Radius;
    }

    /// <summary>Space between two outlines seen from above, negative when they overlap; the normal points from the other to this.</summary>
    public readonly float Gap(in Outline other, out Vector2 normal) {
        if (Round) return other.Gap(Center, out normal) - Radius;
        if (other.Round) {
            float toPoint = Gap(other.Center, out normal) - other.Radius;
            normal = -normal;
            return toPoint;
        }
        var way = Center - other.Center;
        float best = float.MinValue;
        normal = default;
        for (int i = 0; i < 4; i++) {
            var side = i switch { 0 => other.Along, 1 => other.Across, 2 => Along, _ => Across };
            float apart = Vector2.Dot(way, side);
            float gap = MathF.Abs(apart) - Core(side) - other.Core(side);
            if (gap <= best) continue;
            best = gap;
            normal = apart < 0 ? -side : side;
        }
        if (best > 0) {
            // Two rectangles apart are nearest at a corner of one of them.
            best = float.MaxValue;
            for (int i = 0; i < 4; i++) {
                float gap = other.Gap(Corner(i), out var side) + other.Radius;
                if (gap < best) {
                    best = gap;
                    normal = side;
                }
                gap = Gap(other.Corner(i), out side) + Radius;
                if (gap < best) {
                    best = gap;
                    normal = -side;
                }
            }
        }
        return best - Radius - other.Radius;
    }

    private readonly Vector2 Corner(int i) => Center + Along * ((i & 1) == 0 ? Half.X : -Half.X) + Across * ((i & 2) == 0 ? Half.Y : -Half.Y);

    /// <summary>
    /// Moves this outline until it is as near to the other as <paramref name="margin"/>. Moving away or along is free.
    /// </summary>
    /// <param name="free">How much of the way is free, 0 to 1.</param>
    public readonly bool Sweep(Vector2 way, in Outline other, float margin, out float free, out Vector2 normal) {
        var moving = this;
        float least = way.Length() * 1e-5f;
        free = 0;
        // The normal's plane keeps both apart, so the way up to that plane is always free.
        for (int i = 0; i < 32; i++) {
            float gap = moving.Gap(other, out normal) - margin;
            float approach = -Vector2.Dot(way, normal);
            if (approach <= least) return false;
            if (gap <= 2e-5f) return true;
            free += gap / approach;
            if (free >= 1) return false;
            moving.Center = Center + way * free;
        }
        normal = Space.Normalize(moving.Center - other.Center);
        return true;
    }

    /// <summary>A point where two touching outlines meet.</summary>
    public readonly Vector3 Meeting(in Outline other, Vector2 normal) {
        // Taken at the middle of the smaller one's side.
        var point = Half.LengthSquared() <= other.Half.LengthSquared() ? Center - normal * Reach(normal) : other.Center + normal * other.Reach(normal);
        return new(point.X, (MathF.Max(Bottom, other.Bottom) + MathF.Min(Top, other.Top)) / 2, point.Y);
    }

    /// <summary>Where a ray (or a ball of a radius, by its middle) enters; below 0 when it starts inside.</summary>
    public readonly bool Cross(Vector3 from, Vector3 way, float ball, out float enter, out Vector3 normal) {
        normal = default;
        if (!Between(from.Y, way.Y, Bottom - ball - Rim, Top + ball + Rim, out float enterLevel, out float leaveLevel)) {
            enter = 0;
            return false;
        }
        Vector2 apart = new Vector2(from.X, from.Z) - Center;
        Vector2 flat = new(way.X, way.Z);
        Vector2 across = Across;
        Vector2 start = new(Vector2.Dot(apart, Along), Vector2.Dot(apart, across));
        Vector2 go = new(Vector2.Dot(flat, Along), Vector2.Dot(flat, across));
        float round = Radius + ball;
        float leave = float.MinValue;
        enter = float.MaxValue;
        if (!Round) {
            CrossRectangle(start, go, Half + new Vector2(round, 0), ref enter, ref leave);
            if (round > 0) CrossRectangle(start, go, Half + new Vector2(0, round), ref enter, ref leave);
        }
        if (round > 0) {
            CrossDisc(start - Half, go, round, ref enter, ref leave);
            if (!Round) {
                CrossDisc(start + Half, go, round, ref enter, ref leave);
                CrossDisc(start - new Vector2(Half.X, -Half.Y), go, round, ref enter, ref leave);
                CrossDisc(start - new Vector2(-Half.X, Half.Y), go, round, ref enter, ref leave);
            }
        }
        bool fromAbove = enterLevel > enter;
        enter = MathF.Max(enter, enterLevel);
        leave = MathF.Min(leave, leaveLevel);
        if (enter > leave || leave < 0) return false;
        if (fromAbove) normal = new(0, way.Y < 0 ? 1 : -1, 0);
        else {
            var at = from + way * enter;
            Gap(new Vector2(at.X, at.Z), out var side);
            normal = new(side.X, 0, side.Y);
        }
        return true;
    }

    /// <summary>The stretch of a ray on which one coordinate lies between two values.</summary>
    private static bool Between(float from, float way, float low, float high, out float enter, out float leave) {
        if (MathF.Abs(way) < 1e-9f) {
            enter = float.MinValue;
            leave = float.MaxValue;
            return from >= low && from <= high;
        }
        enter = (low - from) / way;
        leave = (high - from) / way;
        if (enter > leave) (enter, leave) = (leave, enter);
        return true;
    }

    private static void CrossRectangle(Vector2 from, Vector2 way, Vector2 half, ref float enter, ref float leave) {
        if (!Between(from.X, way.X, -half.X, half.X, out float enterX, out float leaveX)) return;
        if (!Between(from.Y, way.Y, -half.Y, half.Y, out float enterY, out float leaveY)) return;
        Join(MathF.Max(enterX, enterY), MathF.Min(leaveX, leaveY), ref enter, ref leave);
    }

    private static void CrossDisc(Vector2 from, Vector2 way, float radius, ref float enter, ref float leave) {
        float square = way.LengthSquared();
        float outside = from.LengthSquared() - radius * radius;
        if (square < 1e-12f) {
            if (outside <= 0) Join(float.MinValue, float.MaxValue, ref enter, ref leave);
            return;
        }
        // Taken from the point nearest to the disc's middle, so that far starts stay exact.
        float middle = -Vector2.Dot(from, way) / square;
        float root = (radius * radius - (from + way * middle).LengthSquared()) / square;
        if (root < 0) return;
        root = MathF.Sqrt(root);
        Join(middle - root, middle + root, ref enter, ref leave);
    }

    private static void Join(float from, float to, ref float enter, ref float leave) {
        if (from > to) return;
        enter = MathF.Min(enter, from);
        leave = MathF.Max(leave, to);
    }
}
