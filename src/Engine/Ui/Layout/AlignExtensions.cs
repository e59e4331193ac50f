namespace Lanternwood.Engine;

public static class AlignExtensions {
    /// <summary>As shares of the rectangle, from its lower left.</summary>
    public static Vector2 Share(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
