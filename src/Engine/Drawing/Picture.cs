namespace Lanternwood.Engine;

/// <summary>
/// A picture by resource path: a drawing, or a frame of a few rounded layers that is crisp at every size. Its size is known at once,
/// its pixels are made when first drawn.
/// </summary>
public sealed class Picture(string name, float width, float height) {
    public string Name { get; } = name;
    /// <summary>In virtual pixels.</summary>
    public float Width { get; } = width;
    public float Height { get; } = height;

    /// <summary>Edges that keep their size when the picture is stretched: left, top, right, bottom.</summary>
    public Vector4 Edges { get; init; }
    /// <summary>Whose pixels it shows: its own, unless it is only another name.</summary>
    internal Picture Real { get => real ?? this; private init => real = value; }
    private readonly Picture? real;

    /// <summary>The same picture by another name.</summary>
    internal Picture Named(string name) => new(name, Width, Height) { Edges = Edges, Frame = Frame, Real = Real };

    /// <summary>What a frame is made of; none for drawings.</summary>
    internal FrameLayer[]? Frame { get; init; }

    /// <summary>The renderer's own handle, made when first drawn.</summary>
    internal object? Uploaded { get; set; }

    public override string ToString() => Name;
}
