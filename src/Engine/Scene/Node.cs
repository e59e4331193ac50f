namespace Lanternwood.Engine;

/// <summary>A scene object: a name, a place in the tree, a pose, and components that make it do something.</summary>
public sealed partial class Node : Thing {
    internal readonly List<Component> ComponentList = [];
    private bool active = true;
    private int layer;

    /// <summary>An empty node. It is active at once, except below an inactive parent.</summary>
    public Node(string name = "Node", Node? parent = null) : this(name, parent, unplaced: false) { }

    /// <summary>A node that stays inactive until <see cref="Place"/>, so that a whole tree can be built before any hook runs.</summary>
    internal static Node Unplaced(string name) => new(name, parent: null, unplaced: true);

    private Node(string name, Node? parent, bool unplaced) {
        Name = name;
        if (unplaced) return;
        if (parent.Alive()) {
            Parent = parent;
            parent.Children.Insert(parent.Children.Count, this);
        }
        else Scenes.AddRoot(this);
        ActiveInTree = Parent is null || Parent.ActiveInTree;
    }

    [Authored] public string Name { get; set; }
    [Authored] public string Tag { get; set; } = "";
    /// <summary>Collision layer, see <see cref="Layers"/>. Not passed on to children.</summary>
    [Authored]
    public int Layer {
        get => layer;
        set {
            if (layer == value) return;
            layer = value;
            foreach (var component in ComponentList) {
                if (component is Collider collider) Physics.Relist(collider);
            }
        }
    }
    public Node? Parent { get; private set; }
    public ChildList Children { get; } = new();
    public IReadOnlyList<Component> Components => ComponentList;

    /// <summary>The template this was made from, if any.</summary>
    public string Source { get; internal set; } = "";

    /// <summary>The node's own switch.</summary>
    [Authored]
    public bool Active {
        get => active;
        set {
            if (active == value || Gone) return;
            active = value;
            RefreshActive();
        }
    }

    /// <summary>Active itself, and so is everything above it.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>Stays when the scene changes.</summary>
    [Authored] public bool Survives { get; set; }

    /// <summary>Components with a step, frame or late hook here and below; passes skip trees that have none.</summary>
    internal int HookedBelow { get; private set; }

    public string Path => Parent is null ? Name : Parent.Path + "/" + Name;

    [Authored]
    public int SiblingIndex {
        get => (Parent?.Children ?? Scenes.Roots).IndexOf(this);
        set {
            if (Gone) return;
            var list = Parent?.Children ?? Scenes.Roots;
            if (list.IndexOf(this) < 0) return;
            list.Remove(this);
            list.Insert(Math.Clamp(value, 0, list.Count), this);
            Pass.ChangedAll();
        }
    }

    public T Add<T>(Action<T>? setUp = null) where T : Component, new() {
        var component = new T();
        Attach(component, () => setUp?.Invoke(component));
        return component;
    }

    public Component Add(Type type) {
        var component = (Component)Activator.CreateInstance(type)!;
        Attach(component, null);
        return component;
    }

    private void Attach(Component component, Action? setUp) {
        component.Node = this;
        ComponentList.Add(component);
        var hooks = component.Hooks;
        if (hooks.Step || hooks.Frame || hooks.Late) CountHooked(1);
        setUp?.Invoke();
        if (!Gone) Lifecycle.Refresh(component);
    }

    internal void Detach(Component component) {
        if (!ComponentList.Remove(component)) return;
        var hooks = component.Hooks;
        if (hooks.Step || hooks.Frame || hooks.Late) CountHooked(-1);
    }

    private void CountHooked(int change) {
        if (change == 0) return;
        for (var node = this; node is not null; node = node.Parent) node.HookedBelow += change;
    }

    /// <summary>
    /// Moves below another parent (none: to the scene's top). Keeping the world pose is the default; keeping the local one
    /// is for widgets and pooled objects.
    /// </summary>
    public void SetParent(Node? parent, bool keepWorld = true) {
        if (Gone || (parent is not null && parent.Gone) || parent == Parent) return;
        for (var above = parent; above is not null; above = above.Parent) {
            if (above == this) return;
        }
        var pose = keepWorld ? WorldPose : default;
        (Parent?.Children ?? Scenes.Roots).Remove(this);
        Parent?.CountHooked(-HookedBelow);
        Parent = parent;
        Parent?.CountHooked(HookedBelow);
        if (parent is null) Scenes.AddRoot(this);
        else parent.Children.Insert(parent.Children.Count, this);
        MarkMoved();
        if (keepWorld) WorldPose = pose;
        if (HookedBelow != 0) Pass.ChangedAll();
        RefreshActive();
    }

    /// <summary>Ends the building of an unplaced tree: it joins the scene and its hooks run.</summary>
    internal void Place(Node? parent) {
        if (parent.Alive()) {
            Parent = parent;
            parent.Children.Insert(parent.Children.Count, this);
            parent.CountHooked(HookedBelow);
        }
        else Scenes.AddRoot(this);
        MarkMoved();
        RefreshActive();
    }

    /// <summary>For building: puts an unplaced child under an unplaced parent without any hook.</summary>
    internal void Adopt(Node child) {
        child.Parent = this;
        Children.Insert(Children.Count, child);
        CountHooked(child.HookedBelow);
    }

    internal void RefreshActive() {
        if (ActiveInTree == ShouldBeActive) return;
        var changed = Changes.Take();
        PropagateActive(changed.List);
        changed.Sort();
        foreach (var component in changed.List) {
            Lifecycle.Refresh(component);
            if (!ActiveInTree) Routine.StopAll(component);
        }
        Changes.Return(changed);
    }

    private bool ShouldBeActive => active && !Gone && (Parent?.ActiveInTree ?? Scenes.Roots.IndexOf(this) >= 0);

    private void PropagateActive(List<Component> changed) {
        if (ActiveInTree == ShouldBeActive) return;
        ActiveInTree = !ActiveInTree;
        changed.AddRange(ComponentList);
        for (int i = 0; i < Children.Count; i++) Children[i].PropagateActive(changed);
    }

    /// <summary>Gone at once for everyone; its destroy hooks run at the end of the frame.</summary>
    public void Destroy() => End(hooksNow: false);

    /// <summary>Gone, and its destroy hooks run before this returns.</summary>
    public void DestroyNow() => End(hooksNow: true);

    private void End(bool hooksNow) {
        if (Gone) return;
        MarkGone();
        (Parent?.Children ?? Scenes.Roots).Remove(this);
        RefreshActive();
        Parent?.CountHooked(-HookedBelow);
        if (hooksNow) Lifecycle.DestroyHooks(this);
        else Lifecycle.QueueDestroyHooks(this);
    }

    internal void MarkGone() {
        Gone = true;
        for (int i = 0; i < Children.Count; i++) Children[i].MarkGone();
        foreach (var component in ComponentList) component.Gone = true;
    }

    /// <summary>After its destroy hooks, so that a stale reference to it does not keep the whole tree from being collected.</summary>
    internal void ClearParent() {
        if (worldStale) UpdateWorld();
        Parent = null;
    }

    public override string ToString() => Name;

    /// <summary>Reused lists for activation, which can nest.</summary>
    private sealed class Changes {
        private static readonly Stack<Changes> free = new();
        public readonly List<Component> List = [];

        public static Changes Take() => free.TryPop(out var list) ? list : new();
        public static void Return(Changes changes) {
            changes.List.Clear();
            free.Push(changes);
        }

        /// <summary>By order number; nearly always nothing to do.</summary>
        public void Sort() => List.InsertionSort(static component => component.Hooks.Order);
    }
}
