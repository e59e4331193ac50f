namespace Lanternwood.Engine;

/// <summary>A picture by resource path. Its size is known at once, its pixels are made when first drawn.</summary>
public sealed class Picture(string name, float width, float height) {
    public string Name { get; } = name;
    /// <summary>In virtual pixels.</summary>
    public float Width { get; } = width;
    public float Height { get; } = height;

    /// <summary>The renderer's own handle, made when first drawn.</summary>
    internal object? Uploaded { get; set; }
}
