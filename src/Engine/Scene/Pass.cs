namespace Lanternwood.Engine;

/// <summary>
/// All active components that have one hook, in order: type order number, then tree order, then place on the node.
/// What is activated while the pass runs joins from the next pass on.
/// </summary>
internal sealed class Pass(Func<Hooks, bool> has, Action<Component> run) {
    private static readonly List<Pass> all = [];
    private readonly List<Component> members = [];
    private readonly SortedDictionary<int, List<Component>> ordered = [];
    private bool stale = true;

    public static readonly Pass
        Step = Add(new(h => h.Step, c => c.OnStep())),
        Frame = Add(new(h => h.Frame, c => c.OnFrame())),
        Late = Add(new(h => h.Late, c => c.OnLate()));

    private static Pass Add(Pass pass) {
        all.Add(pass);
        return pass;
    }

    /// <summary>The tree or an active state changed in a way that concerns this component.</summary>
    public static void Changed(Hooks hooks) {
        foreach (var pass in all) {
            if (!pass.stale && pass.Has(hooks)) pass.stale = true;
        }
    }

    public static void ChangedAll() {
        foreach (var pass in all) pass.stale = true;
    }

    public static void Reset() {
        foreach (var pass in all) {
            pass.members.Clear();
            pass.ordered.Clear();
            pass.stale = true;
        }
    }

    private bool Has(Hooks hooks) => has(hooks);

    public void Run() {
        if (stale) Rebuild();
        for (int i = 0; i < members.Count; i++) {
            var member = members[i];
            if (!member.Active || !member.HasStarted) continue;
            try { run(member); }
            catch (Exception error) { Log.Exception(error, member.Node.Path); }
        }
    }

    private void Rebuild() {
        stale = false;
        foreach (var list in ordered.Values) list.Clear();
        foreach (var root in Scenes.Roots) Collect(root);
        members.Clear();
        foreach (var list in ordered.Values) members.AddRange(list);
    }

    private void Collect(Node node) {
        if (!node.ActiveInTree || node.HookedBelow == 0) return;
        foreach (var component in node.ComponentList) {
            if (!component.Enabled || component.Gone || !has(component.Hooks)) continue;
            if (!ordered.TryGetValue(component.Hooks.Order, out var list)) {
                list = [];
                ordered[component.Hooks.Order] = list;
            }
            list.Add(component);
        }
        for (int i = 0; i < node.Children.Count; i++) Collect(node.Children[i]);
    }
}
