using System.Collections;

namespace Lanternwood.Engine;

/// <summary>A coroutine: one step of an iterator each frame.</summary>
public sealed class Routine {
    private static readonly List<Routine> running = [];
    private readonly Component owner;
    private readonly IEnumerator steps;
    private readonly int startFrame = Time.Frame;

    private Routine(Component owner, IEnumerator steps) {
        this.owner = owner;
        this.steps = steps;
    }

    public bool Running { get; private set; } = true;

    internal static Routine Begin(Component owner, IEnumerator steps) {
        var routine = new Routine(owner, steps);
        if (!owner.Gone && owner.Node.ActiveInTree) running.Add(routine);
        else routine.Running = false;
        routine.Step();
        return routine;
    }

    public void Stop() => Running = false;

    internal static void StopAll(Component owner) {
        foreach (var routine in running) {
            if (routine.owner == owner) routine.Running = false;
        }
    }

    internal static void Reset() => running.Clear();

    internal static void StepAll() {
        int count = running.Count;
        for (int i = 0; i < count; i++) {
            if (running[i].startFrame != Time.Frame) running[i].Step();
        }
        running.RemoveAll(static r => !r.Running);
    }

    private void Step() {
        if (!Running) return;
        try { Running = steps.MoveNext() && Running; }
        catch (Exception error) {
            Running = false;
            Log.Exception(error, owner.Node.Path);
        }
    }
}
