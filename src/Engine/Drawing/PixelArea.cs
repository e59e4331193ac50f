namespace Lanternwood.Engine;

/// <summary>
/// A part of the plane on which a camera sees the world, in pixels from where it sees the world's origin. What is drawn on whole pixels of this
/// plane does not shimmer while the camera glides.
/// </summary>
internal readonly record struct PixelArea(Vector2 Corner, Vector2 Size) {
    /// <summary>What a picture of a size shows.</summary>
    public static PixelArea Of(in Matrix4x4 viewProjection, Vector2 size) =>
        new((new Vector2(viewProjection.M41, viewProjection.M42) + Vector2.One) * size / -2, size);

    public Vector2 End => Corner + Size;
    /// <summary>The whole pixels that cover it.</summary>
    public PixelArea Whole => new(new(MathF.Floor(Corner.X), MathF.Floor(Corner.Y)), Size + Vector2.One);

    public bool Contains(PixelArea other) => Vector2.Min(Corner, other.Corner) == Corner && Vector2.Max(End, other.End) == End;

    /// <summary>Turns the view of this area into that of another one.</summary>
    public Matrix4x4 Crop(in Matrix4x4 viewProjection, PixelArea other) {
        var scale = Size / other.Size;
        var shift = (Size + 2 * (Corner - other.Corner)) / other.Size - Vector2.One;
        return viewProjection * new Matrix4x4(scale.X, 0, 0, 0, 0, scale.Y, 0, 0, 0, 0, 1, 0, shift.X, shift.Y, 0, 1);
    }
}
