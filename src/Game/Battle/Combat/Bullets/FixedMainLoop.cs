namespace Lanternwood.Game;

/// <summary>Calls things at whole milliseconds, counted in physics steps, so that volleys are the same at any frame rate.</summary>
[Order(-10)] // A volley bullet is told where to be before it moves.
public class FixedMainLoop : Component {
    /// <summary>What to call at each due time.</summary>
    public Dictionary<int, List<Action>> eventDic = [];
    /// <summary>Due times; the first is the next to be served, so push in order or <see cref="Refresh"/>.</summary>
    public List<int> keys = [];
    public int fixedDeltaTime, timer;
    /// <summary>At the start of every physics step.</summary>
    public Action? onFixedUpdate;
    /// <summary>Once, then forgotten.</summary>
    public Action? onDisable, onDestroy;

    protected override void OnCreated() {
        fixedDeltaTime = ((int)(Time.StepLength * 100000) + 1) / 100;
        Init();
    }

    public virtual void Init() {
        ClearAll();
        timer = 0;
    }

    public void ClearAll() {
        eventDic.Clear();
        keys.Clear();
        onFixedUpdate = null;
    }

    /// <summary>Calls something in so many milliseconds: at once for 0; a negative delay is ignored.</summary>
    public void Push(int delay, Action callback) {
        if (delay < 0) return;
        if (delay == 0) {
            callback();
            return;
        }
        int due = timer + delay;
        if (!eventDic.TryGetValue(due, out var calls)) {
            calls = [];
            eventDic[due] = calls;
            keys.Add(due);
        }
        calls.Add(callback);
    }

    /// <summary>For whoever pushed out of order.</summary>
    public void Refresh() => keys.Sort();

    protected override void OnStep() {
        onFixedUpdate?.Invoke();
        if (keys.Count > 0 && keys[0] <= timer) {
            // Taken out first: a call may clear the queue or begin it anew.
            eventDic.Remove(keys[0], out var calls);
            keys.RemoveAt(0);
            foreach (var call in calls!) call();
        }
        timer += fixedDeltaTime;
    }

    protected override void OnDisabled() => RunOnce(ref onDisable);
    protected override void OnDestroyed() => RunOnce(ref onDestroy);

    private static void RunOnce(ref Action? hook) {
        var call = hook;
        hook = null;
        call?.Invoke();
    }
}
