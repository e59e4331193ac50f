namespace Lanternwood.Engine;

/// <summary>What the pointer does, told to the handlers. One object serves all; copy what must last.</summary>
public sealed class PointerEvent {
    /// <summary>In virtual pixels from the bottom left.</summary>
    public Vector2 Position { get; internal set; }
    /// <summary>Way since the last frame.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }
    /// <summary>The topmost graphic under the press.</summary>
    public Node? Pressed { get; internal set; }
    /// <summary>The topmost graphic under the pointer now.</summary>
    public Node? Over { get; internal set; }
    public bool Dragging { get; internal set; }
}
