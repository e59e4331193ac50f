namespace Lanternwood.Game;

/// <summary>One of the places around a bar where a number can stand, so that numbers do not cover each other.</summary>
public sealed class HpTextArea(int x, int y) {
    private const float xGap = 15;
    private const float yGap = 13;
    private const float xRate = 12;
    private const float yRate = 12;

    public readonly int x = x, y = y;

    /// <summary>A point somewhere in it. The middle place is exact.</summary>
    public Vector2 GetOffset() => x == 0 && y == 0 ? Vector2.Zero : new(Somewhere((xRate + xGap) * x, xRate), Somewhere((yRate + yGap) * y, yRate));

    private static float Somewhere(float middle, float width) => Rng.Looks.Range(middle - width / 2, middle + width / 2);
}
