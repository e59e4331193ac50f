namespace Lanternwood.Game;

/// <summary>Tells any number of others, by an event's name, that something happened.</summary>
public sealed class EventSender {
    private static readonly Lock _instanceLock = new();
    private static EventSender? _defaultInstance;

    private readonly Dictionary<string, SortedList<int, List<EventListener>>> eventMap = [];
    private bool isGuarded;

    /// <summary>The one that the whole game uses.</summary>
    public static EventSender DefaultInstance {
        get {
            if (_defaultInstance is null) {
                lock (_instanceLock) _defaultInstance ??= new();
            }
            return _defaultInstance;
        }
    }

    public void Add(EventListener eventListener) {
        eventMap.TryAdd(eventListener.eventName, []);
        var orders = eventMap[eventListener.eventName];
        orders.TryAdd(eventListener.order, []);
        var listeners = orders[eventListener.order];
        // A callback keeps its destroyed holder in memory, and with it a whole scene, if its event is never sent.
        listeners.RemoveAll(static listener => !listener.IsAlive);
        listeners.Add(eventListener);
    }

    /// <summary>Calls the listeners by order, the newest first within one order. What a listener throws reaches the caller.</summary>
    public void Send(string eventName, object?[]? eventArgs = null) {
        if (!eventMap.TryGetValue(eventName, out var orders)) return;
        var e = new GameEvent(eventName, eventArgs);
        // Listeners may be added and removed during the calls, so these loops run over copies.
        foreach (var listeners in orders.Values.ToArray()) {
            var now = listeners.ToArray();
            for (int i = now.Length - 1; i >= 0; i--) {
                var listener = now[i];
                if (!listener.isEnabled || !listeners.Contains(listener)) continue;
                e.NowEventListener = listener;
                if (!Call(listener, e)) {
                    int place = listeners.LastIndexOf(listener);
                    if (place >= 0) listeners.RemoveAt(place);
                    e.DeleteOnceCurrentEventListenerWhenTriggerListener = false;
                }
                if (e.IsStopPropagated) return;
            }
        }
    }

    /// <summary>For work that must not stop half done: while it runs, what a listener throws is logged and does not reach the sender.</summary>
    public void RunGuarded(Action work) {
        bool wasGuarded = isGuarded;
        isGuarded = true;
        try { work(); }
        finally { isGuarded = wasGuarded; }
    }

    public void Remove(string eventName) => eventMap.Remove(eventName);

    public void Remove(EventListener eventListener) {
        foreach (var listeners in AllLists(null)) listeners.Remove(eventListener);
    }

    /// <summary>Only the first registration of this listener, and only if it belongs to this holder.</summary>
    public void Remove(object? targetHolder, EventListener eventListener) {
        foreach (var listeners in AllLists(null)) {
            if (IsHeldBy(eventListener, targetHolder) && listeners.Remove(eventListener)) return;
        }
    }

    /// <summary>All listeners of a holder, or all without one, for one event or for every event.</summary>
    public void Remove(object? targetHolder, string? eventName) {
        foreach (var listeners in AllLists(eventName)) listeners.RemoveAll(l => IsHeldBy(l, targetHolder));
    }

    public void Clear() => eventMap.Clear();

    private bool Call(EventListener listener, GameEvent e) {
        try { return listener.Invoke(e); }
        catch (Exception error) when (isGuarded) {
            Log.Exception(error, e.Name);
            return !e.DeleteOnceCurrentEventListenerWhenTriggerListener;
        }
    }

    private IEnumerable<List<EventListener>> AllLists(string? eventName) =>
        eventMap.Where(e => eventName is null || e.Key == eventName).SelectMany(static e => e.Value.Values);

    private static bool IsHeldBy(EventListener listener, object? holder) =>
        holder is null or Thing { Gone: true } ? !listener.HasHolder : listener.Holder == holder;
}
