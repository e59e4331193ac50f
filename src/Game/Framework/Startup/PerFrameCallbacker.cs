using System.Collections;
using System.Runtime.InteropServices;

namespace Lanternwood.Game;

/// <summary>
/// The dispatcher, on one node for the whole run. At the end of every frame it does the framework's work: named
/// callbacks, actions from other threads, delayed calls, the played time and the save index.
/// </summary>
public sealed class PerFrameCallbacker : Component {
    private const string NodeName = "PerFrameCallbackerInstance";
    public const string PlatformEventDelims = "|2i!d/p3";
    private const float SecondsBetweenPurges = 10, SecondsBetweenSaves = 15;

    [Flags]
    private enum Pause { None, Background = 1, Game = 2 }

    private sealed class PerFrameCallbackerArgs(Action callback, object? observer) {
        public readonly Action callback = callback;
        public readonly WeakHolder weakObject = new(observer);
        public bool isAlive = true;
    }

    private struct DelayCallbackerArgs(object? holder, float delay, Action? callback, bool isAffectOnTimeScale) {
        public float leftLifeDuration = delay;
        public readonly WeakHolder weakObject = new(holder);
        public readonly Action? callback = callback;
        public readonly bool isAffectOnTimeScale = isAffectOnTimeScale;
        public bool isFirstUpdate = true;
    }

    private static readonly Dictionary<string, PerFrameCallbackerArgs> perFrameCallbacks = [];
    private static readonly List<KeyValuePair<string, PerFrameCallbackerArgs>> callbacksOfThisPass = [];
    private static readonly List<DelayCallbackerArgs> delayCallbacks = [];
    private static readonly Dictionary<(int Component, string Name), Routine> scheduleMap = [];
    private static readonly Lock threadLock = new(), instanceLock = new();
    private static List<Action> threadSyncCallbacks = [], threadSyncRunning = [];

    private static readonly VekStopwatch stopwatch = new();
    private static readonly AutoSaveValue<double> totalPlayedTime = new("P_P-T", 0);
    private static PerFrameCallbacker? instance;
    private static Pause isStopWatchPause;
    private static float refreshScheduleMapTimer, stopwatchRefreshTimer, perFrameDeltaTime;
    private static long lastStopwatchElapse;

    /// <summary>First thing in every pass.</summary>
    public static event Action? PerFrameEvent;
    /// <summary>True when the game goes to the background, false when it is back.</summary>
    public static event Action<bool>? OnApplicationPauseEvent;
    public static event Action? OnApplicationExitEvent;

    public static PerFrameCallbacker Instance {
        get {
            if (instance.Alive()) return instance;
            lock (instanceLock) {
                if (!instance.Alive()) instance = new Node(NodeName) { Survives = true }.Add<PerFrameCallbacker>();
                return instance;
            }
        }
    }

    /// <summary>The frame time by the run's own clock; while the game has stopped that clock, the engine's.</summary>
    public static float PerFrameDeltaTime => isStopWatchPause == Pause.Game ? Time.RealDelta : perFrameDeltaTime;
    public static float ThisGameElapsed => stopwatch.ElapsedMilliseconds / 1000f;
    /// <summary>Seconds played over all runs.</summary>
    public static double TotalPlayedTime => totalPlayedTime.Value;

    public static void AddPerFrameCallback(string name, Action callback, object? observer = null) =>
        perFrameCallbacks.Add(name, new PerFrameCallbackerArgs(callback, observer));

    /// <summary>Not at once: the entry is still there until the end of the next pass, but no longer called.</summary>
    public static void RemovePerFrameCallback(string name, bool immediate = false) {
        if (!perFrameCallbacks.TryGetValue(name, out var entry)) return;
        entry.isAlive = false;
        if (immediate) perFrameCallbacks.Remove(name);
    }

    /// <summary>For any thread: the action runs on the main thread in the next pass.</summary>
    public static void RunOnMainThread(Action action) {
        lock (threadLock) threadSyncCallbacks.Add(action);
    }

    /// <summary>Runs the callback once after the delay, never in the pass that first sees it, and not if its holder is gone by then.</summary>
    public static void DelayCall(object? holder, float delay, Action? callback, bool isAffectOnTimeScale = false) =>
        delayCallbacks.Add(new(holder, delay, callback, isAffectOnTimeScale));

    /// <summary>Runs the action now and then once a frame until it answers false. One schedule of a name on a component.</summary>
    public static void Schedule(Component component, string scheduleName, Func<object?[]?, bool> action, params object?[]? args) {
        Unschedule(component, scheduleName);
        var routine = component.Run(Steps(action, args));
        // The first step has run, and may have started another schedule of this name.
        if (!routine.Running) return;
        Unschedule(component, scheduleName);
        scheduleMap[(component.Id, scheduleName)] = routine;

        static IEnumerator Steps(Func<object?[]?, bool> action, object?[]? args) {
            while (action(args)) yield return null;
        }
    }

    public static bool IsScheduled(Component component, string scheduleName) =>
        scheduleMap.TryGetValue((component.Id, scheduleName), out var routine) && routine.Running;

    public static void Unschedule(Component component, string scheduleName) {
        if (scheduleMap.Remove((component.Id, scheduleName), out var routine)) routine.Stop();
    }

    public static void UnscheduleAll(Component component) {
        foreach (var (key, routine) in scheduleMap) {
            if (key.Component != component.Id) continue;
            routine.Stop();
            scheduleMap.Remove(key);
        }
    }

    public static void TotalPlayedTimeBoost(double boostTime) {
        totalPlayedTime.Value += boostTime;
        SaveTotalPlayedTime();
    }

    public static void SaveTotalPlayedTime() => totalPlayedTime.Save();

    public static void ReloadNeededSave() => totalPlayedTime.Reload(0);

    /// <summary>Stops the clock that counts the played time, for instance while the player logs in.</summary>
    public void SetGameStopWatchPause(bool isPause) => SetPause(Pause.Game, isPause);

    /// <summary>A text from the native side: an event's name, then its arguments, each behind a separator.</summary>
    [Operation]
    public void OnPlatformMessage(string message) {
        var parts = message.Split(PlatformEventDelims);
        this.SendEvent(parts[0], parts[1..]);
    }

    protected override void OnStart() {
        UpdateStopwatch();
        // It changes every frame, so it is written now and then only.
        totalPlayedTime.isAutoSave = false;
        Loop.Ending += Pass;
        Loop.Paused += OnPaused;
    }

    protected override void OnDestroyed() {
        Loop.Ending -= Pass;
        Loop.Paused -= OnPaused;
        Raise(OnApplicationExitEvent);
    }

    private static void OnPaused(bool isPause) {
        Log.Message(isPause ? "App Pause" : "App Resume");
        SetPause(Pause.Background, isPause);
        if (OnApplicationPauseEvent is { } handlers)
            foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(() => handler(isPause));
        // No pass comes before the game is back, if it ever is.
        DataCoder.CheckDirtyToSaveKeys();
    }

    private static void SetPause(Pause bit, bool on) {
        isStopWatchPause = on ? isStopWatchPause | bit : isStopWatchPause & ~bit;
        UpdateStopwatch();
    }

    private static void UpdateStopwatch() {
        if (isStopWatchPause == Pause.None) stopwatch.Start();
        else stopwatch.Stop();
    }

    private static void Pass() {
        float delta = PerFrameDeltaTime;
        Raise(PerFrameEvent);
        RunNamedCallbacks();
        RunQueuedActions();
        RunDelayedCalls(delta);
        PurgeSchedules(delta);
        CountPlayedTime();
        DataCoder.CheckDirtyToSaveKeys();
    }

    // One handler that fails must not keep the others, or the saving behind them, from running.
    private static void Raise(Action? handlers) {
        if (handlers is null) return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Guard(handler);
    }

    private static void Guard(Action action) {
        try { action(); }
        catch (Exception error) { Log.Exception(error); }
    }

    private static void RunNamedCallbacks() {
        if (perFrameCallbacks.Count == 0) return;
        foreach (var entry in perFrameCallbacks) callbacksOfThisPass.Add(entry);
        foreach (var (name, entry) in callbacksOfThisPass) {
            if (entry.weakObject.IsGone) entry.isAlive = false;
            if (entry.isAlive) Guard(entry.callback);
            if (!entry.isAlive && perFrameCallbacks.TryGetValue(name, out var now) && now == entry) perFrameCallbacks.Remove(name);
        }
        callbacksOfThisPass.Clear();
    }

    private static void RunQueuedActions() {
        if (threadSyncCallbacks.Count == 0) return;
        lock (threadLock) (threadSyncCallbacks, threadSyncRunning) = (threadSyncRunning, threadSyncCallbacks);
        foreach (var action in threadSyncRunning) Guard(action);
        threadSyncRunning.Clear();
    }

    // From the newest to the oldest: calls that are added meanwhile lie behind and wait for the next pass.
    private static void RunDelayedCalls(float delta) {
        float scaledDelta = delta * Time.Scale;
        for (int i = delayCallbacks.Count - 1; i >= 0; i--) {
            ref var call = ref CollectionsMarshal.AsSpan(delayCallbacks)[i];
            if (!call.weakObject.IsGone) {
                call.leftLifeDuration -= call.isAffectOnTimeScale ? scaledDelta : delta;
                if (call.isFirstUpdate) {
                    call.isFirstUpdate = false;
                    continue;
                }
                if (call.leftLifeDuration > 0) continue;
                if (call.callback is { } callback) Guard(callback);
            }
            delayCallbacks.RemoveAt(i);
        }
    }

    private static void PurgeSchedules(float delta) {
        if (scheduleMap.Count == 0) return;
        refreshScheduleMapTimer += delta;
        if (refreshScheduleMapTimer < SecondsBetweenPurges) return;
        refreshScheduleMapTimer = 0;
        foreach (var (key, routine) in scheduleMap) {
            if (!routine.Running) scheduleMap.Remove(key);
        }
    }

    private static void CountPlayedTime() {
        long elapsed = stopwatch.ElapsedMilliseconds;
        perFrameDeltaTime = (elapsed - lastStopwatchElapse) / 1000f;
        lastStopwatchElapse = elapsed;
        // Time that is not saved does not count: the cloud would take the save for newer than it is, and bring it back at every start.
        if (!DataCoder.enableSave) return;
        totalPlayedTime.Value += perFrameDeltaTime;
        stopwatchRefreshTimer += perFrameDeltaTime;
        if (stopwatchRefreshTimer <= SecondsBetweenSaves) return;
        stopwatchRefreshTimer = 0;
        SaveTotalPlayedTime();
    }
}
