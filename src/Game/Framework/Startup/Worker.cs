namespace Lanternwood.Game;

public static class Worker {
    /// <summary>Does the work on another thread and hands its result to the main thread: the type's default if it threw.</summary>
    public static void Run<T>(Func<T> work, Action<T?> onDone) {
        _ = PerFrameCallbacker.Instance;
        Background.Run(() => {
            T? result = default;
            try { result = work(); }
            catch (Exception error) { PerFrameCallbacker.RunOnMainThread(() => Log.Exception(error)); }
            PerFrameCallbacker.RunOnMainThread(() => onDone(result));
            return Task.CompletedTask;
        });
    }
}
