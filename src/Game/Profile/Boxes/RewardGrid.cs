namespace Lanternwood.Game;

/// <summary>Lays out any number of reward cards in a fixed space.</summary>
internal static class RewardGrid {
    /// <summary>Up to so many columns and rows the cards have their full size; more of them get smaller.</summary>
    public static void Fit(Node grid, int count, int columns, int rows) {
        int used = columns;
        while (used * (used * rows / columns) < count) used++;
        grid.Get<GridLayout>()!.Columns = Math.Clamp(count, 1, used);
        grid.LocalScale = new((float)columns / used);
    }
}
