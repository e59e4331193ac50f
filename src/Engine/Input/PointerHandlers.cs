namespace Lanternwood.Engine;

/// <summary>What the pointer does, told to the handlers. One object serves all; copy what must last.</summary>
public sealed class PointerEvent {
    /// <summary>In virtual pixels from the bottom left.</summary>
    public Vector2 Place { get; internal set; }
    /// <summary>Way since the last frame.</summary>
    public Vector2 Move { get; internal set; }
    public Vector2 PressPlace { get; internal set; }
    /// <summary>The topmost graphic under the press.</summary>
    public Node? Pressed { get; internal set; }
    /// <summary>The topmost graphic under the pointer now.</summary>
    public Node? Over { get; internal set; }
    public bool Dragging { get; internal set; }
}

public interface IPointerDown { void OnPointerDown(PointerEvent e); }
/// <summary>Goes to whoever got the press, wherever the pointer is by now.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
/// <summary>The pointer left the widget.</summary>
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
/// <summary>Pressed and let go over the same widget, without a drag.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent e); }
public interface IDragBegin { void OnDragBegin(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IDragEnd { void OnDragEnd(PointerEvent e); }
public interface IWheel { void OnWheel(float turn); }
