namespace Lanternwood.Game;

/// <summary>Keeps what the game makes often, by name, and hands it out again: bullets, effects, numbers, drops, list rows.</summary>
public sealed class ObjectPool {
    private static readonly Dictionary<int, Tween> recycleTimers = [];

    private readonly Dictionary<string, List<Node>> pool = [];
    private readonly Dictionary<string, Template> templates = [];

    public static ObjectPool? instance { get; private set; }
    public static ObjectPool GetInstance() => instance!;

    /// <summary>One pool for the whole run: a second call changes nothing.</summary>
    public static void Init() {
        if (instance is not null) return;
        instance = new();
        StaticGroup<PrefabInfo>.Reload();
    }

    /// <summary>An active object at a place relative to its parent, the one handed back longest ago or a new one. None without a template.</summary>
    public Node? GetObj(string objName, Vector3 pos, Quaternion rotate, Node? parent = null) {
        var obj = TakeKept(objName);
        if (obj is null) {
            if (GetPrefab(objName) is not { } template) return Missing(objName);
            return template.Make(parent, made => {
                made.Name = objName;
                made.LocalPosition = pos;
                made.LocalRotation = rotate;
                made.Active = true;
            });
        }
        obj.SetParent(parent, keepWorld: false);
        obj.LocalPosition = pos;
        obj.LocalRotation = rotate;
        foreach (var trail in obj.GetAllBelow<Trail>(true)) trail.Clear();
        obj.Active = true;
        return obj;
    }

    public Node? GetObj(string objName) =>
        GetPrefab(objName) is { } template ? GetObj(objName, template.Tree.LocalPosition, template.Tree.LocalRotation) : Missing(objName);

    /// <summary>Puts an object away under its name. It stays where it is, inactive.</summary>
    public void RecycleObj(Node obj) {
        CancelAutoRecycle(obj);
        obj.Active = false;
        if (!pool.TryGetValue(obj.Name, out var kept)) pool[obj.Name] = kept = [];
        if (!kept.Contains(obj)) kept.Add(obj);
    }

    /// <summary>Notes the timer that will put an object away.</summary>
    internal static void SetAutoRecycle(Node obj, Tween timer) => recycleTimers[obj.Id] = timer.OnKill(() => recycleTimers.Remove(obj.Id));

    /// <summary>For an object that was handed back early: its timer must not take it from its next user.</summary>
    internal static void CancelAutoRecycle(Node obj) {
        if (recycleTimers.TryGetValue(obj.Id, out var timer)) timer.Kill();
    }

    /// <summary>Drops destroyed objects: each would keep its whole scene or room in memory.</summary>
    public void DropGone() {
        foreach (var kept in pool.Values) kept.RemoveAll(static o => !o.Alive());
    }

    public Template? GetPrefab(string objName) {
        if (templates.TryGetValue(objName, out var known)) return known;
        if (GetPathByName(objName) is not { } path || Templates.Load(path) is not { } template) return null;
        return templates[objName] = template;
    }

    public string? GetPathByName(string name) {
        foreach (var row in StaticGroup<PrefabInfo>.Infos.Values) {
            if (row.name == name) return row.path;
        }
        return null;
    }

    /// <summary>What is kept under a name; none if nothing ever was.</summary>
    public List<Node>? GetObjects(string name) => pool.GetValueOrDefault(name);

    private Node? TakeKept(string objName) {
        if (!pool.TryGetValue(objName, out var kept)) return null;
        // Some were destroyed with their scene.
        kept.RemoveAll(static o => !o.Alive());
        if (kept.Count == 0) return null;
        var obj = kept[0];
        kept.RemoveAt(0);
        return obj;
    }

    private static Node? Missing(string objName) {
        Log.Error("找不到" + objName);
        return null;
    }
}
