namespace Lanternwood.Engine;

/// <summary>A rectangle on the floor, along the axes.</summary>
internal readonly record struct Area(Vector2 Low, Vector2 High) {
    public Area Grow(float by) => new(Low - new Vector2(by), High + new Vector2(by));

    public static Area Between(Vector2 a, Vector2 b) => new(Vector2.Min(a, b), Vector2.Max(a, b));
}
