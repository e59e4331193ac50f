namespace Lanternwood.Engine;

/// <summary>A picture, a frame, or a plain rectangle.</summary>
public sealed class Image : Graphic, ISized {
    [Authored] public Picture? Picture;
    [Authored] public Fill Fill;
    /// <summary>The share that is seen, 0 to 1.</summary>
    [Authored] public float Amount { get => amount; set => amount = Math.Clamp(value, 0, 1); }
    /// <summary>Filled from the right, from the top, or against the clock.</summary>
    [Authored] public bool Backwards;
    /// <summary>The largest picture of its own shape that fits, instead of a stretched one; without a picture nothing.</summary>
    [Authored] public bool KeepShape;

    private float amount = 1;

    public Vector2 PreferredSize(float width) => Picture is null ? Vector2.Zero : new(Picture.Width, Picture.Height);

    protected internal override void Paint(Painter painter) {
        if (Node.Rect is not { } rect || (Fill != Fill.Whole && Amount <= 0)) return;
        Vector2 min = rect.Min;
        Vector2 max = rect.Max;
        if (KeepShape) {
            if (Picture is null) return;
            Vector2 size = max - min;
            Vector2 middle = (min + max) / 2;
            var half = new Vector2(Picture.Width, Picture.Height) * MathF.Min(size.X / Picture.Width, size.Y / Picture.Height) / 2;
            min = middle - half;
            max = middle + half;
        }
        painter.Picture(Picture, min, max, Color, Fill, Amount, Backwards);
    }
}
