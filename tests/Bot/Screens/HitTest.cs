namespace Lanternwood.Bot;

/// <summary>Whether a press would reach a widget.</summary>
internal static class HitTest {
    /// <summary>A panel lies in the middle of its mask, so the mask is pressed at the screen's left edge.</summary>
    private static readonly Vector2 maskPosition = new(4, Canvas.Height / 2);

    public static Vector2 Middle(Node widget) {
        var middle = widget.Rect is { } rect ? widget.ToWorld(new((rect.Min + rect.Max) / 2, 0)) : widget.Position;
        return new(middle.X, middle.Y);
    }

    /// <summary>Why a press would not reach it; null if it would.</summary>
    public static string? Obstacle(Node widget, out Vector2 position) {
        position = widget.Name == "mask" ? maskPosition : Middle(widget);
        if (!widget.ActiveInTree) return "is not shown";
        if (!IsOnScreen(position)) return $"is off screen at {position}";
        if (Pointer.All(position) is not [var top, ..]) return "takes no touches";
        var receiver = Receiver(widget);
        if (receiver is null) return "has nothing that handles a press";
        if (Receiver(top.Node) != receiver) return $"is covered by {top.Node.Path}";
        return receiver.Get<Control>() is { Reacts: false } ? "is locked" : null;
    }

    public static bool IsOnScreen(Vector2 position) => position is { X: >= -1 and <= Canvas.Width + 1, Y: >= -1 and <= Canvas.Height + 1 };

    /// <summary>Scrolled out of its list, or on another page.</summary>
    public static bool IsClipped(Node widget) => widget.GetAllAbove<Mask>().Exists(mask => mask.Node.Rect?.Contains(new(Middle(widget), 0)) == false);

    private static Node? Receiver(Node? node) {
        while (node is not null && !node.GetAll<Component>().Exists(static c => c.Enabled && c is (IPointerClick or IPointerDown))) node = node.Parent;
        return node;
    }
}
