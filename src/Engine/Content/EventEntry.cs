namespace Lanternwood.Engine;

/// <summary>A call that content wrote down: whom, what, and a fixed argument.</summary>
[Record]
public sealed class EventEntry {
    /// <summary>Whom to call. None: the nearest component above the list's owner that knows the operation.</summary>
    [Authored] public Component? Target;
    [Authored] public string Operation = "";
    /// <summary>None: the event's own argument is passed on.</summary>
    [Authored] public string? Argument;
}
