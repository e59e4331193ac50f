namespace Lanternwood.Engine;

/// <summary>
/// Moves bodies and tells of contacts, once a step. Everything that can be touched is listed by layer; a pose counts for
/// casts as soon as it is written.
/// </summary>
public static partial class Physics {
    private static readonly LayerList[] lists = new LayerList[32];
    private static readonly List<Body> solids = [];
    private static int lastSession;

    internal static readonly List<Body> Bodies = [];
    internal static int Steps { get; private set; }

    internal static void Reset() {
        for (int i = 0; i < lists.Length; i++) {
            // Whoever still holds a collider of the old world may end it without harm to the new one.
            for (int j = 0; j < (lists[i]?.Count ?? 0); j++) lists[i][j].Session = 0;
            lists[i] = new();
        }
        Bodies.Clear();
        Steps = 0;
        Contacts.Reset();
        NavGrid.Clear();
    }

    internal static void Join(Collider collider) {
        collider.Session = ++lastSession;
        // What is switched on inside a step has contacts from the next one on.
        collider.FirstStep = Time.InStep ? Steps + 1 : Steps;
        collider.LastCenter = null;
        collider.Displacement = default;
        collider.ListedLayer = collider.Node.Layer & 31;
        lists[collider.ListedLayer].Add(collider);
        Body.Match(collider.Node);
    }

    internal static void Leave(Collider collider) {
        if (collider.Session == 0) return;
        lists[collider.ListedLayer].Remove(collider);
        collider.Session = 0;
        Body.Match(collider.Node);
    }

    /// <summary>Its node changed layer.</summary>
    internal static void Relist(Collider collider) {
        if (collider.Session == 0) return;
        lists[collider.ListedLayer].Remove(collider);
        collider.ListedLayer = collider.Node.Layer & 31;
        lists[collider.ListedLayer].Add(collider);
    }

    internal static void Find(in Area area, uint layers, List<Collider> found) {
        for (; layers != 0; layers &= layers - 1) {
            var list = lists[BitOperations.TrailingZeroCount(layers)];
            if (list.Count > 0) list.Find(area, found);
        }
    }

    /// <summary>Before anything moves: records where new colliders start their first sweep.</summary>
    internal static void BeginStep() {
        foreach (var list in lists) {
            for (int i = 0; i < list.Count; i++) {
                if (list[i].LastCenter is null) Contacts.EndSweep(list[i]);
            }
        }
        foreach (var body in Bodies) body.Start();
    }

    internal static void Step() {
        foreach (var list in lists) list.Refresh();
        solids.Clear();
        foreach (var body in Bodies) {
            body.Move();
            if (body.Solid is not null) solids.Add(body);
        }
        for (int round = 0; round < 4 && SeparateSolids(); round++) { }
        foreach (var body in solids) body.LeaveWalls();
        foreach (var body in Bodies) body.Settle();
        Contacts.Find(lists);
        Contacts.Notify();
        Steps++;
    }

    private static bool SeparateSolids() {
        bool any = false;
        for (int i = 0; i < solids.Count; i++)
            for (int j = i + 1; j < solids.Count; j++) any |= Body.Separate(solids[i], solids[j]);
        return any;
    }
}
