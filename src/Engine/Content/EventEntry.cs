namespace Lanternwood.Engine;

/// <summary>A call written in content: target, operation and a fixed argument.</summary>
[Record]
public sealed class EventEntry {
    /// <summary>Null: the nearest component above the list's owner that knows the operation.</summary>
    [Authored] public Component? Target;
    [Authored] public string Operation = "";
    /// <summary>Null: the event's own argument is passed on.</summary>
    [Authored] public string? Argument;
}
