namespace Lanternwood.Game;

/// <summary>Someone who waits for an event. It falls away with its holder; without one it stays until it is removed.</summary>
public sealed class EventListener(object? holder, string eventName, EventCallback onEventCallback, int order = 0) {
    private readonly WeakHolder weakObjectHolder = new(holder);

    /// <summary>Smaller ones are called first.</summary>
    public readonly int order = order;
    public readonly string eventName = eventName;
    public bool isEnabled = true;

    public bool IsAlive => !weakObjectHolder.IsGone;
    public bool HasHolder => !weakObjectHolder.IsNobody;
    public object? Holder => weakObjectHolder.Target;

    /// <summary>False when the listener is to be removed.</summary>
    public bool Invoke(GameEvent e) {
        if (!IsAlive) return false;
        onEventCallback(e);
        return !e.DeleteOnceCurrentEventListenerWhenTriggerListener;
    }
}
