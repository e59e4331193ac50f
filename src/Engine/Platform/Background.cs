namespace Lanternwood.Engine;

/// <summary>Starts work that must not hold a frame.</summary>
public static class Background {
    /// <summary>For a game that is stepped by hand: the work is over when the call returns, so the same frames give the same game.</summary>
    public static bool IsAwaited { get; set; }
    /// <summary>For a game that is stepped by hand, with slow services: gets each piece of work, to start it some frames later.</summary>
    public static Action<Action>? Postpone { get; set; }

    public static void Run(Func<Task> work) {
        if (Postpone is { } postpone) postpone(() => Start(work));
        else Start(work);
    }

    private static void Start(Func<Task> work) {
        if (IsAwaited) Task.Run(work).Wait();
        // A thread of its own: the pool may have seconds of meshes and pictures to make first, and no save is written until a snapshot is read.
        else Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }
}
