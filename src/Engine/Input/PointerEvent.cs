namespace Lanternwood.Engine;

/// <summary>The state of the pointer, passed to handlers. The object is reused: copy what you keep.</summary>
public sealed class PointerEvent {
    /// <summary>In virtual pixels from the bottom left.</summary>
    public Vector2 Position { get; internal set; }
    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }
    /// <summary>The topmost graphic under the press.</summary>
    public Node? Pressed { get; internal set; }
    public bool Dragging { get; internal set; }
}
