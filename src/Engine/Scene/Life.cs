namespace Lanternwood.Engine;

/// <summary>Brings components through their life: created, enabled, started, disabled, destroyed.</summary>
internal static class Life {
    private static readonly List<Component> toStart = [];
    private static readonly List<Component> starting = [];
    private static readonly List<Thing> graves = [];

    public static void Reset() {
        toStart.Clear();
        starting.Clear();
        graves.Clear();
    }

    /// <summary>Runs the hooks that a component's state asks for now.</summary>
    public static void Refresh(Component component) {
        bool active = component.Active;
        if (active == component.HasEnabled) return;
        if (active) {
            if (!component.HasCreated) {
                component.HasCreated = true;
                Guard(component, static c => c.OnCreated());
                if (!component.Active || component.HasEnabled) return;
            }
            component.HasEnabled = true;
            Pass.Changed(component.Hooks);
            if (!component.HasStarted) toStart.Add(component);
            Guard(component, static c => c.OnEnabled());
        }
        else {
            component.HasEnabled = false;
            Pass.Changed(component.Hooks);
            Guard(component, static c => c.OnDisabled());
        }
    }

    /// <summary>Start hooks of all that is active and has not started.</summary>
    public static void StartPending() {
        if (toStart.Count == 0) return;
        starting.AddRange(toStart);
        toStart.Clear();
        // Stable: within one order number they start in the order of activation, which is tree order.
        starting.InsertionSort(static component => component.Hooks.Order);
        foreach (var component in starting) {
            if (component.HasStarted || !component.Active) continue;
            component.HasStarted = true;
            Guard(component, static c => c.OnStart());
        }
        starting.Clear();
    }

    public static void Destroy(Component component) {
        if (component.Gone) return;
        component.Gone = true;
        Refresh(component);
        Routine.StopAll(component);
        component.Node.Detach(component);
        graves.Add(component);
    }

    public static void Bury(Node node) => graves.Add(node);

    /// <summary>Destroy hooks of all that was destroyed since the last time.</summary>
    public static void RunDestroyHooks() {
        // Hooks may destroy more; that is buried in the same go.
        for (int i = 0; i < graves.Count; i++) DestroyHooks(graves[i]);
        graves.Clear();
    }

    public static void DestroyHooks(Thing thing) {
        if (thing is Component component) {
            if (!component.HasCreated) return;
            component.HasCreated = false;
            Guard(component, static c => c.OnDestroyed());
        }
        else if (thing is Node node) {
            foreach (var part in node.ComponentList.ToArray()) DestroyHooks(part);
            foreach (var child in node.Children) DestroyHooks(child);
            node.LetGo();
        }
    }

    private static void Guard(Component component, Action<Component> hook) {
        try { hook(component); }
        catch (Exception error) { Log.Exception(error, component.Node.Path); }
    }
}
