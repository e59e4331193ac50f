namespace Lanternwood.Game;

/// <summary>An event by itself, for clips that call it by number.</summary>
public sealed class EventHolder : Component {
    [Authored] public EventList uEvent = new();
}
