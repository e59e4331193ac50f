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

    /// <summary>One mesh out of many, each put where its matrix says.</summary>
    public static Mesh Merge(IEnumerable<(Mesh Mesh, Matrix4x4 Place)> parts) {
        var all = parts.ToList();
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<uint>();
        var indices = new List<int>();
        var uvs = all.TrueForAll(static p => p.Mesh.Uvs is not null) ? new List<Vector2>() : null;
        foreach (var (mesh, place) in all) {
            int first = positions.Count;
            Matrix4x4.Invert(place, out var inverse);
            var turn = Matrix4x4.Transpose(inverse);
            bool mirrored = place.GetDeterminant() < 0;
            foreach (var position in mesh.Positions) positions.Add(Vector3.Transform(position, place));
            foreach (var normal in mesh.Normals) normals.Add(Space.Normal(Vector3.TransformNormal(normal, turn)));
            colors.AddRange(mesh.Colors);
            uvs?.AddRange(mesh.Uvs!);
            for (int i = 0; i < mesh.Indices.Length; i += 3) {
                indices.Add(first + mesh.Indices[i]);
                indices.Add(first + mesh.Indices[i + (mirrored ? 2 : 1)]);
                indices.Add(first + mesh.Indices[i + (mirrored ? 1 : 2)]);
            }
        }
        return new() {
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            Indices = [.. indices],
            Uvs = uvs?.ToArray(),
            Min = positions.Aggregate(new Vector3(float.MaxValue), Vector3.Min),
            Max = positions.Aggregate(new Vector3(float.MinValue), Vector3.Max),
        };
    }
}
