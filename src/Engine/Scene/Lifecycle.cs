namespace Lanternwood.Engine;

/// <summary>Runs the components' lifecycle hooks: created, enabled, started, disabled, destroyed.</summary>
internal static class Lifecycle {
    private static readonly List<Component> toStart = [];
    private static readonly List<Component> starting = [];
    private static readonly List<Thing> destroyed = [];

    public static void Reset() {
        toStart.Clear();
        starting.Clear();
        destroyed.Clear();
    }

    /// <summary>Runs the hooks that a component's state asks for now.</summary>
    public static void Refresh(Component component) {
        bool active = component.Active;
        if (active == component.HasEnabled) return;
        if (active) {
            if (!component.HasCreated) {
                component.HasCreated = true;
                RunHook(component, static c => c.OnCreated());
                if (!component.Active || component.HasEnabled) return;
            }
            component.HasEnabled = true;
            Pass.Changed(component.Hooks);
            if (!component.HasStarted) toStart.Add(component);
            RunHook(component, static c => c.OnEnabled());
        }
        else {
            component.HasEnabled = false;
            Pass.Changed(component.Hooks);
            RunHook(component, static c => c.OnDisabled());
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
            RunHook(component, static c => c.OnStart());
        }
        starting.Clear();
    }

    public static void Destroy(Component component) {
        if (component.Gone) return;
        component.Gone = true;
        Refresh(component);
        Routine.StopAll(component);
        component.Node.Detach(component);
        destroyed.Add(component);
    }

    public static void QueueDestroyHooks(Node node) => destroyed.Add(node);

    /// <summary>Destroy hooks of all that was destroyed since the last time.</summary>
    public static void RunDestroyHooks() {
        // Hooks may destroy more; the loop reaches those too.
        for (int i = 0; i < destroyed.Count; i++) DestroyHooks(destroyed[i]);
        destroyed.Clear();
    }

    public static void DestroyHooks(Thing thing) {
        if (thing is Component component) {
            if (!component.HasCreated) return;
            component.HasCreated = false;
            RunHook(component, static c => c.OnDestroyed());
        }
        else if (thing is Node node) {
            foreach (var part in node.ComponentList.ToArray()) DestroyHooks(part);
            foreach (var child in node.Children) DestroyHooks(child);
            node.ClearParent();
        }
    }

    private static void RunHook(Component component, Action<Component> hook) {
        try { hook(component); }
        catch (Exception error) { Log.Exception(error, component.Node.Path); }
    }
}
