namespace Lanternwood.Engine;

/// <summary>What rows, columns and grids have in common: they place their active children, in order.</summary>
public abstract class LayoutGroup : LayoutPart, ISized {
    private readonly List<Node> items = [];

    /// <summary>Left, top, right, bottom.</summary>
    [Authored] public Vector4 Padding;
    [Authored] public Align Align = Align.UpperLeft;

    protected List<Node> Items() {
        items.Clear();
        for (int i = 0; i < Node.Children.Count; i++) {
            var child = Node.Children[i];
            if (child.Active && child.Rect is not null && child.Get<LayoutFree>() is null) items.Add(child);
        }
        return items;
    }

    protected Vector2 Padded => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    public abstract Vector2 PreferredSize(float width);

    /// <summary>Puts a child's upper left corner somewhere, seen from the upper left of the padded rectangle.</summary>
    protected void Put(Node child, Rect rect, Vector2 size, float right, float down) {
        var corner = new Vector2(rect.Min.X + Padding.X + right, rect.Max.Y - Padding.Y - down);
        child.LocalPosition = new(corner.X + child.Rect!.Pivot.X * size.X, corner.Y - (1 - child.Rect.Pivot.Y) * size.Y, child.LocalPosition.Z);
    }
}
