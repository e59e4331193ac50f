namespace Lanternwood.Engine;

/// <summary>All tweens that run, in the order in which they were made.</summary>
public static class Tweens {
    private static readonly List<TweenJob> running = [];

    public static int Count {
        get {
            int count = 0;
            foreach (var job in running) {
                if (!job.Over && !job.InSequence) count++;
            }
            return count;
        }
    }

    /// <summary>Ends all tweens of a target; only their kill callbacks run. An object and its component are different targets.</summary>
    public static void Kill(object target) {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
            if (!running[i].InSequence && ReferenceEquals(running[i].Target, target)) running[i].Kill();
    }

    public static void KillAll() {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++) {
            if (!running[i].InSequence) running[i].Kill();
        }
    }

    /// <summary>Lets the tweens that a target has now run faster or slower.</summary>
    public static void SetSpeed(object target, float speed) {
        foreach (var job in running) {
            if (!job.InSequence && ReferenceEquals(job.Target, target)) job.Speed = speed;
        }
    }

    internal static T? Find<T>(Predicate<T> fits) where T : TweenJob {
        foreach (var job in running) {
            if (!job.Over && job is T found && fits(found)) return found;
        }
        return null;
    }

    internal static void Add(TweenJob job) => running.Add(job);

    internal static void Reset() => running.Clear();

    internal static void Step() => Pass(static job => job.Clock == TweenClock.Step ? Time.StepLengthExact : -1);

    internal static void Frame() => Pass(static job => job.Clock switch {
        TweenClock.Game => Time.Paused ? -1 : Time.Delta,
        TweenClock.Real => Time.RealDelta,
        _ => -1,
    });

    private static void Pass(Func<TweenJob, double> delta) {
        // What callbacks make joins from the next pass on.
        int count = running.Count;
        for (int i = 0; i < count; i++) {
            var job = running[i];
            if (job.Over || job.InSequence || job.Paused) continue;
            double passed = delta(job);
            if (passed >= 0) job.Advance(passed);
        }
        int kept = 0;
        for (int i = 0; i < running.Count; i++) {
            var job = running[i];
            if (job.Over && !job.InSequence) job.Free();
            else if (!job.InSequence) running[kept++] = job;
        }
        running.RemoveRange(kept, running.Count - kept);
    }
}
