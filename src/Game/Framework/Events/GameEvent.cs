namespace Lanternwood.Game;

/// <summary>One sending of an event, as its listeners get it.</summary>
public sealed class GameEvent(string name, object?[]? args) {
    public EventListener? NowEventListener { get; internal set; }
    public string Name { get; set; } = name;
    public object?[]? Args { get; set; } = args;
    /// <summary>Set by a listener to remove itself.</summary>
    public bool DeleteOnceCurrentEventListenerWhenTriggerListener { get; set; }
    public bool IsStopPropagated { get; set; }

    /// <summary>The listeners after this one do not hear of it.</summary>
    public void StopPropagate() => IsStopPropagated = true;
}
