namespace Lanternwood.Engine;

/// <summary>Finds what touches after all moves of a step, and tells both sides: ends first, then begins, then stays.</summary>
internal static class Contacts {
    private const float SolidBegin = 0.01f, ContactEnd = 0.05f;
    private const float SameNormal = 0.99985f;

    private static readonly Dictionary<long, Touch> known = [];
    private static readonly List<Touch> touches = [], fresh = [], walls = [], ended = [];
    private static readonly Stack<Touch> spare = new();
    private static readonly List<Collider> found = [];
    private static readonly List<Component> receivers = [];

    private enum Phase { Begin, Stay, End }

    public static void Reset() {
        known.Clear();
        touches.Clear();
    }

    public static void Find(LayerList[] lists) {
        foreach (var list in lists) {
            for (int i = 0; i < list.Count; i++) BeginSweep(list, list[i]);
        }
        for (int layer = 0; layer < lists.Length; layer++) {
            var list = lists[layer];
            uint partners = Layers.Partners(layer);
            if (partners == 0) continue;
            for (int i = 0; i < list.Count; i++) {
                var seeker = list[i];
                if (seeker.IsStatic || seeker.FirstStep > Physics.Steps) continue;
                found.Clear();
                Physics.Find(list.AreaOf(seeker), partners, found);
                foreach (var other in found) {
                    if (OwnsPair(seeker, other)) TestPair(seeker, other);
                }
                if (fresh.Count > 0) Admit(seeker);
                walls.Clear();
            }
        }
        foreach (var list in lists) {
            for (int i = 0; i < list.Count; i++) EndSweep(list[i]);
        }
    }

    private static void BeginSweep(LayerList list, Collider collider) {
        var center = collider.Outline.Center;
        var displacement = collider.LastCenter is { } last && Vector2.DistanceSquared(center, last) <= Body.LongestMove * Body.LongestMove
            ? center - collider.SweepStart
            : default;
        if (displacement == collider.Displacement && !collider.BoundsStale) return;
        collider.Displacement = displacement;
        list.Update(collider);
    }

    /// <summary>Its next sweep begins here, or at the wall where it turned.</summary>
    internal static void EndSweep(Collider collider) {
        var center = collider.Outline.Center;
        if (collider.TurnedAt is { } wall) {
            collider.SweepStart = wall;
            collider.TurnedAt = null;
        }
        else collider.SweepStart = center;
        collider.LastCenter = center;
    }

    /// <summary>Each pair is tested once, by the bullet if there is one, else by the trigger, else by the older collider.</summary>
    private static bool OwnsPair(Collider a, Collider b) {
        if (b.FirstStep > Physics.Steps || a.Node == b.Node) return false;
        int rankA = Rank(a);
        int rankB = Rank(b);
        return rankA < rankB || (rankA == rankB && a.Session < b.Session);

        static int Rank(Collider c) => c.Kind switch { ColliderKind.Pass => 0, ColliderKind.Trigger => 1, _ => c.IsStatic ? 3 : 2 };
    }

    private static void TestPair(Collider a, Collider b) {
        ref readonly Outline shape = ref a.Outline;
        ref readonly Outline other = ref b.Outline;
        if (!shape.OverlapsInHeight(other)) return;
        bool trigger = a.Kind == ColliderKind.Trigger || b.Kind == ColliderKind.Trigger;
        bool solid = a.Kind == ColliderKind.Solid && b.Kind == ColliderKind.Solid;
        float gap = shape.SignedDistance(other, out var normal);
        float begin = solid ? SolidBegin : 0;
        float end = trigger ? 0 : ContactEnd;
        var displacement = a.Displacement - b.Displacement;
        if (gap > end && displacement == default) return;

        if (known.TryGetValue(Touch.KeyOf(a, b), out var touch)) {
            if (gap > end) return;
            touch.LastStep = Physics.Steps;
            if (solid) {
                touch.Normal = normal;
                touch.Point = shape.ContactPoint(other, normal);
            }
            else if (b.IsStatic) walls.Add(touch);
            return;
        }

        var at = shape;
        float timeOfImpact = 1;
        if (displacement != default) {
            at.Center -= displacement;
            if (at.Sweep(displacement, other, begin, out float free, out var side)) {
                timeOfImpact = free;
                normal = side;
            }
            else if (gap > begin) return;
            at.Center += displacement * timeOfImpact;
        }
        else if (gap > begin) return;

        touch = spare.TryPop(out var used) ? used : new();
        touch.A = a;
        touch.B = b;
        touch.Key = Touch.KeyOf(a, b);
        touch.FirstStep = touch.LastStep = Physics.Steps;
        touch.TimeOfImpact = timeOfImpact;
        touch.Place = at.Center;
        touch.Point = at.ContactPoint(other, normal);
        touch.Normal = normal;
        touch.Trigger = trigger;
        touch.Quiet = touch.ToldA = touch.ToldB = false;
        fresh.Add(touch);
    }

    /// <summary>
    /// Registers what a collider met in this step, by time of impact. A bullet that meets a wall will turn there or end,
    /// so what lay behind waits for the next step; and boxes side by side are one wall.
    /// </summary>
    private static void Admit(Collider seeker) {
        fresh.InsertionSort(static touch => touch.TimeOfImpact);
        Touch? wall = null;
        foreach (var touch in fresh) {
            if (seeker.Kind == ColliderKind.Pass && touch.B.IsStatic) {
                foreach (var met in walls) {
                    if (Vector2.Dot(met.Normal, touch.Normal) > SameNormal) touch.Quiet = true;
                }
                if (wall is not null && !touch.Quiet && !IsCorner(wall, touch)) {
                    Recycle(touch);
                    continue;
                }
                walls.Add(touch);
                if (!touch.Quiet && wall is null) {
                    wall = touch;
                    seeker.TurnedAt = touch.Place;
                }
            }
            else if (wall is not null && touch.TimeOfImpact > wall.TimeOfImpact) {
                Recycle(touch);
                continue;
            }
            known.Add(touch.Key, touch);
            touches.Add(touch);
        }
        fresh.Clear();
    }

    /// <summary>Returns a touch to the pool, without keeping its colliders alive.</summary>
    private static void Recycle(Touch touch) {
        touch.A = touch.B = null!;
        spare.Push(touch);
    }

    /// <summary>Two walls met at once, and not the edge between two boxes of one wall.</summary>
    private static bool IsCorner(Touch wall, Touch next) =>
        next.TimeOfImpact < wall.TimeOfImpact + 1e-3f && Vector2.Dot(wall.Normal, next.Normal) < 0.5f;

    public static void Notify() {
        int kept = 0;
        for (int i = 0; i < touches.Count; i++) {
            var touch = touches[i];
            if (touch.LastStep == Physics.Steps) touches[kept++] = touch;
            else {
                ended.Add(touch);
                known.Remove(touch.Key);
            }
        }
        touches.RemoveRange(kept, touches.Count - kept);
        foreach (var touch in ended) {
            if (touch.ToldA && touch.HasA) Notify(touch, touch.A, touch.B, touch.Normal, Phase.End);
            if (touch.ToldB && touch.HasB) Notify(touch, touch.B, touch.A, -touch.Normal, Phase.End);
            Recycle(touch);
        }
        ended.Clear();
        foreach (var touch in touches) {
            if (touch.FirstStep == Physics.Steps) NotifyBoth(touch, Phase.Begin);
        }
        foreach (var touch in touches) {
            if (touch.FirstStep != Physics.Steps) NotifyBoth(touch, Phase.Stay);
        }
    }

    private static void NotifyBoth(Touch touch, Phase phase) {
        if (touch.Quiet) return;
        if (touch.HasA && touch.HasB) {
            touch.ToldA = true;
            Notify(touch, touch.A, touch.B, touch.Normal, phase);
        }
        // The first side may have ended the other, or itself.
        if (touch.HasA && touch.HasB) {
            touch.ToldB = true;
            Notify(touch, touch.B, touch.A, -touch.Normal, phase);
        }
    }

    private static void Notify(Touch touch, Collider to, Collider other, Vector2 normal, Phase phase) {
        receivers.AddRange(to.Node.ComponentList);
        var contact = new Contact(other, touch.Point, new(normal.X, 0, normal.Y));
        foreach (var receiver in receivers) {
            if (!(touch.Trigger ? receiver.Hooks.Trigger : receiver.Hooks.Contact) || !receiver.Active) continue;
            if (phase != Phase.End && !(touch.HasA && touch.HasB)) break;
            try {
                switch (phase, touch.Trigger) {
                    case (Phase.Begin, false): receiver.OnContactBegin(contact); break;
                    case (Phase.Stay, false): receiver.OnContactStay(contact); break;
                    case (Phase.End, false): receiver.OnContactEnd(contact); break;
                    case (Phase.Begin, true): receiver.OnTriggerEnter(other); break;
                    case (Phase.Stay, true): receiver.OnTriggerStay(other); break;
                    case (Phase.End, true): receiver.OnTriggerExit(other); break;
                }
            }
            catch (Exception error) { Log.Exception(error, receiver.Node.Path); }
        }
        receivers.Clear();
    }
}
