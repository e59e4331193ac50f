namespace Lanternwood.Engine;

/// <summary>The scenes by build index, the one that runs, and the switch between them at the end of a frame.</summary>
public static class Scenes {
    private static readonly Dictionary<string, Template> defined = [];
    private static SceneLoad? requested;

    /// <summary>Nodes without a parent, in order.</summary>
    public static ChildList Roots { get; private set; } = new();
    public static string Active { get; private set; } = "";
    public static List<string> Build { get; } = [];

    /// <summary>After all created hooks of the new scene, before its start hooks.</summary>
    public static event Action<string>? Loaded;
    /// <summary>Before the old scene's nodes are destroyed.</summary>
    public static event Action<string>? Leaving;

    /// <summary>A scene made by code or text instead of its file below resources/Scene.</summary>
    public static void Define(string name, Template template) => defined[name] = template;

    /// <summary>Asks for a scene, in place of the running one or beside it; it comes at the end of this frame.</summary>
    public static void Load(string name, bool adds = false) => requested = new SceneLoad(name) { Allowed = true, Adds = adds };

    public static void Load(int buildIndex) => Load(Build[buildIndex]);

    /// <summary>Reads a scene ahead while this one runs on. Nothing of it exists before <see cref="SceneLoad.Allowed"/>.</summary>
    public static SceneLoad LoadHeld(string name) {
        var load = new SceneLoad(name);
        load.ReadAhead(() => Find(name));
        requested = load;
        return load;
    }

    internal static void AddRoot(Node node) => Roots.Insert(Roots.Count, node);

    internal static void Reset() {
        // References kept from before the reset must read as destroyed.
        foreach (var root in Roots) root.MarkGone();
        Roots = new();
        defined.Clear();
        Build.Clear();
        Active = "";
        requested = null;
        Loaded = Leaving = null;
        Pass.Reset();
    }

    internal static void SwitchIfAsked() {
        if (requested is not { Allowed: true } load) return;
        load.WaitUntilRead();
        requested = null;
        if (Find(load.Name) is not { } template) {
            Log.Error($"there is no scene '{load.Name}'");
            return;
        }
        if (!load.Adds) Leave(load.Name);
        Node.PlaceAll(template.MakeParts());
        Loaded.Raise(load.Name, load.Name);
    }

    private static void Leave(string next) {
        Leaving.Raise(next, next);
        foreach (var root in Roots) KeepSurvivors(root);
        foreach (var root in Roots) {
            if (!root.Survives) root.Destroy();
        }
        Lifecycle.RunDestroyHooks();
        Templates.DropChanges();
        Pictures.ForgetPortraits();
        Active = next;
    }

    private static void KeepSurvivors(Node node) {
        foreach (var child in node.Children) {
            if (child.Survives && !node.Survives) child.SetParent(null);
            else KeepSurvivors(child);
        }
    }

    private static Template? Find(string name) => defined.GetValueOrDefault(name) ?? Templates.Load("Scene/" + name);

    /// <summary>Destroys everything: surviving nodes last, in reverse order of creation.</summary>
    internal static void DestroyAll() {
        foreach (var root in Roots) {
            if (!root.Survives) root.Destroy();
        }
        Lifecycle.RunDestroyHooks();
        for (int i = Roots.Count - 1; i >= 0; i--) {
            if (i < Roots.Count) Roots[i].DestroyNow();
        }
        Lifecycle.RunDestroyHooks();
    }
}
