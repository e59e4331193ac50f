namespace Lanternwood.Engine;

/// <summary>
/// Rays and swept balls. A collider the cast starts in (or right on the surface of) is left out, so that a bounce leaves its
/// wall; with <c>inside</c> it is hit at distance 0. Triggers are hit too; the layer matrix does not matter.
/// </summary>
public static partial class Physics {
    // As far as "unlimited" has to reach.
    private const float Farthest = 10_000, Surface = 0.001f;

    private static readonly List<Collider> candidates = [];
    private static readonly List<Hit> onRay = [];

    public static bool Ray(Vector3 from, Vector3 direction, float length, uint layers, out Hit hit, bool inside = false) =>
        Ball(from, 0, direction, length, layers, out hit, inside);

    /// <summary>All hits, near to far, each collider once.</summary>
    public static void RayAll(Vector3 from, Vector3 direction, float length, uint layers, List<Hit> hits, bool inside = false) =>
        BallAll(from, 0, direction, length, layers, hits, inside);

    /// <summary>The first hit of a ball that flies along; the distance is how far its centre travels.</summary>
    public static bool Ball(Vector3 from, float radius, Vector3 direction, float length, uint layers, out Hit hit, bool inside = false) {
        direction = Space.Normalize(direction);
        length = Math.Clamp(length, 0, Farthest);
        GatherCandidates(from, direction * length, radius, layers);
        hit = default;
        float nearest = float.MaxValue;
        foreach (var collider in candidates) {
            if (!Intersects(collider, from, direction, length, radius, inside, out var found) || found.Distance >= nearest) continue;
            nearest = found.Distance;
            hit = found;
        }
        return nearest < float.MaxValue;
    }

    public static void BallAll(Vector3 from, float radius, Vector3 direction, float length, uint layers, List<Hit> hits, bool inside = false) {
        hits.Clear();
        direction = Space.Normalize(direction);
        length = Math.Clamp(length, 0, Farthest);
        GatherCandidates(from, direction * length, radius, layers);
        foreach (var collider in candidates)
            if (Intersects(collider, from, direction, length, radius, inside, out var hit)) InsertByDistance(hits, hit);
    }

    /// <summary>
    /// All colliders met by a fan of rays, in the order found. The rays lie level around <paramref name="facing"/>, from
    /// -<paramref name="halfAngle"/> to +<paramref name="halfAngle"/> degrees in a number of equal gaps.
    /// </summary>
    public static void Fan(Vector3 from, Quaternion facing, float halfAngle, int gaps,
        float length, uint layers, List<Collider> found, bool inside = true) {
        found.Clear();
        length = Math.Clamp(length, 0, Farthest);
        // What the whole fan can reach is looked for once; what one ray found the next ones leave out.
        GatherCandidates(from, default, length, layers);
        int left = candidates.Count;
        for (int i = 0; i <= gaps && left > 0; i++) {
            var direction = Vector3.Transform(Vector3.UnitZ, Space.Yaw(gaps == 0 ? -halfAngle : 2 * halfAngle / gaps * i - halfAngle) * facing);
            for (int j = 0; j < left; j++) {
                if (!Intersects(candidates[j], from, direction, length, 0, inside, out var hit)) continue;
                InsertByDistance(onRay, hit);
                candidates[j--] = candidates[--left];
            }
            foreach (var hit in onRay) found.Add(hit.Collider);
            onRay.Clear();
        }
    }

    /// <summary>Gathers what a cast may meet, as everything stands now.</summary>
    private static void GatherCandidates(Vector3 from, Vector3 displacement, float radius, uint layers) {
        candidates.Clear();
        for (uint rest = layers; rest != 0; rest &= rest - 1) lists[BitOperations.TrailingZeroCount(rest)].Refresh();
        var start = new Vector2(from.X, from.Z);
        Find(Area.Between(start, start + new Vector2(displacement.X, displacement.Z)).Grow(radius), layers, candidates);
    }

    private static bool Intersects(Collider collider, Vector3 from, Vector3 direction, float length, float radius, bool inside, out Hit hit) {
        hit = default;
        ref readonly var outline = ref collider.Outline;
        if (!outline.Raycast(from, direction, radius, out float distance, out var normal) || distance > length) return false;
        if (distance <= 0) {
            if (inside) hit = new(collider, from, -direction, 0);
            return inside;
        }
        if (!inside && outline.SignedDistance(new Vector2(from.X, from.Z), out _) <= radius + Surface &&
            from.Y - radius <= outline.Top && from.Y + radius >= outline.Bottom) return false;
        hit = new(collider, from + direction * distance - normal * radius, normal, distance);
        return true;
    }

    private static void InsertByDistance(List<Hit> hits, Hit hit) {
        int place = hits.Count;
        while (place > 0 && hits[place - 1].Distance > hit.Distance) place--;
        hits.Insert(place, hit);
    }
}
