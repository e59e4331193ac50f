namespace Lanternwood.Engine;

/// <summary>Triangles with a colour and baked occlusion per corner. Front faces turn clockwise seen from the front.</summary>
public sealed class Mesh {
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }
    /// <summary>Red, green, blue and occlusion, lowest byte first.</summary>
    public required uint[] Colors { get; init; }
    public required int[] Indices { get; init; }
    /// <summary>Texture places, where a material needs them.</summary>
    public Vector2[]? Uvs { get; init; }
    public Vector3 Min { get; init; }
    public Vector3 Max { get; init; }

    /// <summary>The renderer's own handle, made when first drawn.</summary>
    internal object? Uploaded { get; set; }
}
