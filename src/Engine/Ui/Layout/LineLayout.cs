namespace Lanternwood.Engine;

/// <summary>Children in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup {
    [Authored] public float Spacing;
    /// <summary>Children share the whole length evenly.</summary>
    [Authored] public bool Share;
    /// <summary>Children are as broad as the line.</summary>
    [Authored] public bool Stretch;

    protected abstract bool Down { get; }

    /// <summary>How wide each child of a column is going to be, if the column says so. Words then have their final height at once.</summary>
    private float? Column(float width) => Down && Stretch && float.IsFinite(width) ? width - Padded.X : null;

    public override Vector2 PreferredSize(float width) {
        var items = Items();
        float length = MathF.Max(0, items.Count - 1) * Spacing;
        float breadth = 0;
        foreach (var child in items) {
            var size = Layout.SizeOf(child, Column(width));
            length += Down ? size.Y : size.X;
            breadth = MathF.Max(breadth, Down ? size.X : size.Y);
        }
        return (Down ? new Vector2(breadth, length) : new(length, breadth)) + Padded;
    }

    protected internal override void Arrange(Rect rect) {
        var items = Items();
        if (items.Count == 0) return;
        var room = rect.Size - Padded;
        float each = ((Down ? room.Y : room.X) - (items.Count - 1) * Spacing) / items.Count;
        foreach (var child in items) {
            var size = Layout.SizeOf(child, Column(rect.Size.X));
            if (Share) size = Down ? size with { Y = each } : size with { X = each };
            if (Stretch && !Down) size.Y = room.Y;
            child.Rect!.Size = size;
        }
        var wanted = PreferredSize(rect.Size.X) - Padded;
        // From the upper left, as far as the children leave room.
        var free = Align.Share();
        float at = Down ? (room.Y - wanted.Y) * (1 - free.Y) : (room.X - wanted.X) * free.X;
        foreach (var child in items) {
            var size = child.Rect!.Size;
            Put(child, rect, size, Down ? (room.X - size.X) * free.X : at, Down ? at : (room.Y - size.Y) * (1 - free.Y));
            at += (Down ? size.Y : size.X) + Spacing;
        }
    }
}
