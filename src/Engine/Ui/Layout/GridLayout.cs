namespace Lanternwood.Engine;

/// <summary>Children in cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup {
    [Authored] public Vector2 Cell = new(100);
    [Authored] public Vector2 Spacing;
    /// <summary>0: as many as fit.</summary>
    [Authored] public int Columns;

    private int ColumnsIn(float width) {
        if (Columns > 0) return Columns;
        if (float.IsInfinity(width)) return int.MaxValue;
        return Math.Max(1, (int)((width - Padded.X + Spacing.X + 0.01f) / (Cell.X + Spacing.X)));
    }

    public override Vector2 PreferredSize(float width) {
        int count = Items().Count;
        int columns = Math.Max(1, Math.Min(ColumnsIn(width), count));
        int rows = (count + columns - 1) / columns;
        return new Vector2(columns, rows) * (Cell + Spacing) - (count == 0 ? new(Cell.X, 0) : Spacing) + Padded;
    }

    protected internal override void Arrange(Rect rect) {
        var items = Items();
        int columns = ColumnsIn(rect.Size.X);
        var room = rect.Size - Padded;
        var free = Align.Share();
        int rows = (items.Count + columns - 1) / columns;
        float top = (room.Y - rows * (Cell.Y + Spacing.Y) + Spacing.Y) * (1 - free.Y);
        for (int i = 0; i < items.Count; i++) {
            int row = i / columns;
            int inRow = Math.Min(columns, items.Count - row * columns);
            float left = (room.X - inRow * (Cell.X + Spacing.X) + Spacing.X) * free.X;
            items[i].Rect!.Size = Cell;
            Put(items[i], rect, Cell, left + i % columns * (Cell.X + Spacing.X), top + row * (Cell.Y + Spacing.Y));
        }
    }
}
