namespace Lanternwood.Engine;

/// <summary>All animators at work, and the controllers they share.</summary>
public static class Animators {
    internal const string Extension = ".anim";

    private static readonly Dictionary<string, AnimatorController?> controllers = new(StringComparer.OrdinalIgnoreCase);
    private static readonly List<Animator> active = [];

    /// <summary>A controller by resource path; none, silently, if there is no such file.</summary>
    public static AnimatorController? Load(string path) {
        lock (controllers) {
            if (controllers.TryGetValue(path, out var known)) return known;
            controllers[path] = Resources.Text(path, Extension) is { } text ? AnimatorController.FromText(text, path) : null;
            return controllers[path];
        }
    }

    internal static void Add(Animator animator) {
        if (animator.Listed) return;
        animator.Listed = true;
        active.Add(animator);
    }

    internal static void Reset() {
        lock (controllers) controllers.Clear();
        active.Clear();
        Fields.Asset(Load);
    }

    internal static void Tick() {
        ForEach(static animator => animator.Tick());
        int kept = 0;
        for (int i = 0; i < active.Count; i++) {
            if (active[i].Active) active[kept++] = active[i];
            else active[i].Listed = false;
        }
        active.RemoveRange(kept, active.Count - kept);
    }

    /// <summary>What a clip brings in would else flash up at its full size, one frame before it comes.</summary>
    internal static void ShowFirstPoses() => ForEach(static animator => animator.ShowFirstPose());

    private static void ForEach(Action<Animator> action) {
        int count = active.Count;
        for (int i = 0; i < count; i++) {
            var animator = active[i];
            if (!animator.Active) continue;
            try { action(animator); }
            catch (Exception error) { Log.Exception(error, animator.Node.Path); }
        }
    }
}
