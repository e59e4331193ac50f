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

    private enum News { Begin, Stay, End }

    public static void Reset() {
        known.Clear();
        touches.Clear();
    }

    public static void Find(LayerList[] lists) {
        foreach (var list in lists) {
            for (int i = 0; i < list.Count; i++) TakeWay(list, list[i]);
        }
        for (int layer = 0; layer < lists.Length; layer++) {
            var list = lists[layer];
            uint partners = Layers.Partners(layer);
            if (partners == 0) continue;
            for (int i = 0; i < list.Count; i++) {
                var seeker = list[i];
                if (seeker.Unmoving || seeker.FirstStep > Physics.Steps) continue;
                found.Clear();
                Physics.Find(list.AreaOf(seeker), partners, found);
                foreach (var other in found) {
                    if (Seeks(seeker, other)) Meet(seeker, other);
                }
                if (fresh.Count > 0) Admit(seeker);
                walls.Clear();
            }
        }
        foreach (var list in lists) {
            for (int i = 0; i < list.Count; i++) EndWay(list[i]);
        }
    }

    private static void TakeWay(LayerList list, Collider collider) {
        var center = collider.Outline.Center;
        var way = collider.Last is { } last && Vector2.DistanceSquared(center, last) <= Body.LongestMove * Body.LongestMove ? center - collider.From : default;
        if (way == collider.Way && !collider.Unlisted) return;
        collider.Way = way;
        list.Update(collider);
    }

    /// <summary>Its next way begins here, or at the wall where it turned.</summary>
    internal static void EndWay(Collider collider) {
        var center = collider.Outline.Center;
        if (collider.TurnedAt is { } wall) {
            collider.From = wall;
            collider.TurnedAt = null;
        }
        else collider.From = center;
        collider.Last = center;
    }

    /// <summary>Each pair is looked at from one side: the bullet's, then the trigger's, then the elder's.</summary>
    private static bool Seeks(Collider a, Collider b) {
        if (b.FirstStep > Physics.Steps || a.Node == b.Node) return false;
        int rankA = Rank(a);
        int rankB = Rank(b);
        return rankA < rankB || (rankA == rankB && a.Session < b.Session);

        static int Rank(Collider c) => c.Kind switch { ColliderKind.Pass => 0, ColliderKind.Trigger => 1, _ => c.Unmoving ? 3 : 2 };
    }

    private static void Meet(Collider a, Collider b) {
        ref readonly Outline shape = ref a.Outline;
        ref readonly Outline other = ref b.Outline;
        if (!shape.LevelWith(other)) return;
        bool trigger = a.Kind == ColliderKind.Trigger || b.Kind == ColliderKind.Trigger;
        bool solid = a.Kind == ColliderKind.Solid && b.Kind == ColliderKind.Solid;
        float gap = shape.Gap(other, out var normal);
        float begin = solid ? SolidBegin : 0;
        float end = trigger ? 0 : ContactEnd;
        var way = a.Way - b.Way;
        if (gap > end && way == default) return;

        if (known.TryGetValue(Touch.KeyOf(a, b), out var touch)) {
            if (gap > end) return;
            touch.LastStep = Physics.Steps;
            if (solid) {
                touch.Normal = normal;
                touch.Point = shape.Meeting(other, normal);
            }
            else if (b.Unmoving) walls.Add(touch);
            return;
        }

        var at = shape;
        float moment = 1;
        if (way != default) {
            at.Center -= way;
            if (at.Sweep(way, other, begin, out float free, out var side)) {
                moment = free;
                normal = side;
            }
            else if (gap > begin) return;
            at.Center += way * moment;
        }
        else if (gap > begin) return;

        touch = spare.TryPop(out var used) ? used : new();
        touch.A = a;
        touch.B = b;
        touch.Key = Touch.KeyOf(a, b);
        touch.FirstStep = touch.LastStep = Physics.Steps;
        touch.Moment = moment;
        touch.Place = at.Center;
        touch.Point = at.Meeting(other, normal);
        touch.Normal = normal;
        touch.Trigger = trigger;
        touch.Quiet = touch.ToldA = touch.ToldB = false;
        fresh.Add(touch);
    }

    /// <summary>
    /// Takes over what a collider met in this step, in the order of its way. A bullet that meets a wall will turn there or end,
    /// so what lay behind waits for the next step; and boxes side by side are one wall.
    /// </summary>
    private static void Admit(Collider seeker) {
        fresh.InsertionSort(static touch => touch.Moment);
        Touch? wall = null;
        foreach (var touch in fresh) {
            if (seeker.Kind == ColliderKind.Pass && touch.B.Unmoving) {
                foreach (var met in walls) {
                    if (Vector2.Dot(met.Normal, touch.Normal) > SameNormal) touch.Quiet = true;
                }
                if (wall is not null && !touch.Quiet && !IsCorner(wall, touch)) {
                    Spare(touch);
                    continue;
                }
                walls.Add(touch);
                if (!touch.Quiet && wall is null) {
                    wall = touch;
                    seeker.TurnedAt = touch.Place;
                }
            }
            else if (wall is not null && touch.Moment > wall.Moment) {
                Spare(touch);
                continue;
            }
            known.Add(touch.Key, touch);
            touches.Add(touch);
        }
        fresh.Clear();
    }

    /// <summary>For the next touch. What it held may be long gone and must not stay in memory for it.</summary>
    private static void Spare(Touch touch) {
        touch.A = touch.B = null!;
        spare.Push(touch);
    }

    /// <summary>Two walls met at once, and not the edge between two boxes of one wall.</summary>
    private static bool IsCorner(Touch wall, Touch next) =>
        next.Moment < wall.Moment + 1e-3f && Vector2.Dot(wall.Normal, next.Normal) < 0.5f;

    public static void Tell() {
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
            if (touch.ToldA && touch.HasA) Tell(touch, touch.A, touch.B, touch.Normal, News.End);
            if (touch.ToldB && touch.HasB) Tell(touch, touch.B, touch.A, -touch.Normal, News.End);
            Spare(touch);
        }
        ended.Clear();
        foreach (var touch in touches) {
            if (touch.FirstStep == Physics.Steps) TellBoth(touch, News.Begin);
        }
        foreach (var touch in touches) {
            if (touch.FirstStep != Physics.Steps) TellBoth(touch, News.Stay);
        }
    }

    private static void TellBoth(Touch touch, News news) {
        if (touch.Quiet) return;
        if (touch.HasA && touch.HasB) {
            touch.ToldA = true;
            Tell(touch, touch.A, touch.B, touch.Normal, news);
        }
        // The first side may have ended the other, or itself.
        if (touch.HasA && touch.HasB) {
            touch.ToldB = true;
            Tell(touch, touch.B, touch.A, -touch.Normal, news);
        }
    }

    private static void Tell(Touch touch, Collider to, Collider other, Vector2 normal, News news) {
        receivers.AddRange(to.Node.ComponentList);
        var contact = new Contact(other, touch.Point, new(normal.X, 0, normal.Y));
        foreach (var receiver in receivers) {
            if (!(touch.Trigger ? receiver.Hooks.Trigger : receiver.Hooks.Contact) || !receiver.Active) continue;
            if (news != News.End && !(touch.HasA && touch.HasB)) break;
            try {
                switch (news, touch.Trigger) {
                    case (News.Begin, false): receiver.OnContactBegin(contact); break;
                    case (News.Stay, false): receiver.OnContactStay(contact); break;
                    case (News.End, false): receiver.OnContactEnd(contact); break;
                    case (News.Begin, true): receiver.OnTriggerEnter(other); break;
                    case (News.Stay, true): receiver.OnTriggerStay(other); break;
                    case (News.End, true): receiver.OnTriggerExit(other); break;
                }
            }
            catch (Exception error) { Log.Exception(error, receiver.Node.Path); }
        }
        receivers.Clear();
    }
}
