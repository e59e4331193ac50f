namespace Lanternwood.Engine;

/// <summary>Used tween jobs by kind.</summary>
internal static class Pool<T> where T : TweenJob, new() {
    private static readonly Stack<T> free = new();

    public static T Take() {
        if (!free.TryPop(out var job)) job = new T();
        job.Clear();
        return job;
    }

    public static void Return(T job) => free.Push(job);
}
