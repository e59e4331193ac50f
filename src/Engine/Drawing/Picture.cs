namespace Lanternwood.Engine;

/// <summary>
/// A picture by resource path: a drawing, a model, a frame of a few rounded layers that is crisp at every size, or several pictures upon each
/// other. Its size is known at once, its pixels are made when first drawn.
/// </summary>
public sealed class Picture(string name, float width, float height) {
    public string Name { get; } = name;
    /// <summary>In virtual pixels.</summary>
    public float Width { get; } = width;
    public float Height { get; } = height;

    /// <summary>Edges that keep their size when the picture is stretched: left, top, right, bottom.</summary>
    public Vector4 Edges { get; init; }
    /// <summary>A blur is drawn in few pixels, however large it is shown: how many for each of its own.</summary>
    internal float MaxScale { get; init; } = float.PositiveInfinity;
    /// <summary>Nothing shows through it, so what it covers need not be drawn.</summary>
    internal bool IsOpaque { get; init; }
    /// <summary>Other pictures that this one is made of, each with its size as a share of the whole and its offset from the middle.</summary>
    internal (Picture Picture, float Size, Vector2 Shift)[]? Parts { get; init; }
    /// <summary>What a frame is made of; none for drawings.</summary>
    internal FrameLayer[]? Frame { get; init; }

    /// <summary>Of a portrait: the model, and the part it shows if not all.</summary>
    internal (Model Model, ModelPart? Part)? Portrait { get; init; }

    /// <summary>Of pictures made while the game runs: row by row from the top, red in the lowest byte.</summary>
    internal uint[]? Pixels { get; private init; }

    /// <summary>The renderer's own handle, made when first drawn.</summary>
    internal object? Uploaded { get; set; }

    /// <summary>A picture made while the game runs: row by row from the top, red in the lowest byte of a pixel.</summary>
    public static Picture Of(string name, int width, int height, uint[] pixels) =>
        pixels.Length == width * height
            ? new(name, width, height) { Pixels = pixels }
            : throw new ArgumentException($"{name} needs {width * height} pixels");

    public override string ToString() => Name;
}
