namespace Lanternwood.Engine;

/// <summary>Triangles with a colour and baked occlusion per vertex. Front faces turn clockwise seen from the front.</summary>
public sealed class Mesh {
    /// <summary>
    /// Levels of detail, by vertex clustering: what lies in one cell of this size becomes one vertex. The last but one
    /// is for crowds alone, the last for shadows, which show neither sides nor colours.
    /// </summary>
    private static readonly float[] cells = [0, 0.06f, 0.085f, 0.2f, 0.13f], shares = [0, 0, 0.025f, 0.015f, 0.06f];

    private const int ForCrowds = 3;

    /// <summary>Larger meshes are many things in one.</summary>
    private const float MaxDiagonal = 3;

    private float? reach;
    private readonly Mesh?[] levels = new Mesh?[cells.Length];
    private readonly bool[] requested = new bool[cells.Length];

    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }
    /// <summary>Red, green, blue and occlusion, lowest byte first.</summary>
    public required uint[] Colors { get; init; }
    public required int[] Indices { get; init; }
    /// <summary>Texture coordinates, where a material needs them.</summary>
    public Vector2[]? Uvs { get; init; }
    public Vector3 Min { get; init; }
    public Vector3 Max { get; init; }

    /// <summary>How far it reaches from its origin, at most.</summary>
    public float Reach => reach ??= Vector3.Max(Vector3.Abs(Min), Vector3.Abs(Max)).Length();

    /// <summary>The renderer's own handle, made when first drawn.</summary>
    internal object? Uploaded { get; set; }

    /// <summary>It will not be drawn again.</summary>
    internal bool IsReleased { get; private set; }

    internal void Release() {
        IsReleased = true;
        foreach (var level in levels.Append(this)) {
            (level?.Uploaded as MeshBuffer)?.Unload();
            level?.Uploaded = null;
        }
    }

    /// <summary>
    /// The mesh itself (0) or a coarser version of it. Until the background has
    /// made that, the next coarser one stands in, or a finer one: no frame waits.
    /// </summary>
    internal Mesh Level(int level) {
        if (level == 0) return this;
        if (levels[level] is { } made) return made;
        if (!requested[level]) Request(level);
        if (level < ForCrowds && levels[level + 1] is { } coarser) return coarser;
        int finer = Array.FindLastIndex(levels, level, static made => made is not null);
        return finer < 0 ? this : levels[finer]!;
    }

    private void Request(int level) {
        requested[level] = true;
        Task.Run(() => Make(level));
    }

    /// <summary>Makes the levels that a quality draws, so that the first picture has them.</summary>
    internal void Prepare(Quality quality) {
        Make(quality.Meshes);
        Make(quality.ShadowMeshes);
    }

    private void Make(int level) {
        if (level > 0)
            levels[level] ??= Simplify(cells[level] + shares[level] * MathF.Min((Max - Min).Length(), MaxDiagonal), level == cells.Length - 1);
    }

    private Mesh Simplify(float cell, bool shadow) {
        // Small and simple things stay as they are.
        if (Indices.Length < 300 || Uvs is not null) return this;
        var found = new Dictionary<(int, int, int, uint), int>();
        var remap = new int[Positions.Length];
        List<Vector3> positions = [];
        List<Vector3> normals = [];
        List<Vector4> colors = [];
        List<int> counts = [], neighbours = [];
        for (int i = 0; i < remap.Length; i++) {
            Vector3 p = Positions[i] / cell;
            Vector3 n = Normals[i];
            // Eyes must not melt into the face: colours keep apart by their highest bits.
            var key = ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y), (int)MathF.Floor(p.Z), shadow ? 0 : Colors[i] & 0xC0C0C0);
            int last = found.GetValueOrDefault(key, -1);
            int at = last;
            // Nor must two sides of a thin part become one.
            while (at >= 0 && !shadow && Vector3.Dot(normals[at], n) < 0) at = neighbours[at];
            if (at < 0) {
                at = positions.Count;
                found[key] = at;
                positions.Add(default);
                normals.Add(default);
                colors.Add(default);
                counts.Add(0);
                neighbours.Add(last);
            }
            uint c = Colors[i];
            remap[i] = at;
            positions[at] += Positions[i];
            normals[at] += n;
            colors[at] += new Vector4(c & 255, c >> 8 & 255, c >> 16 & 255, c >> 24);
            counts[at]++;
        }
        var indices = new List<int>();
        for (int i = 0; i < Indices.Length; i += 3) {
            int a = remap[Indices[i]];
            int b = remap[Indices[i + 1]];
            int c = remap[Indices[i + 2]];
            if (a != b && b != c && c != a) indices.AddRange([a, b, c]);
        }
        return new Mesh {
            Positions = [.. positions.Select((p, i) => p / counts[i])],
            Normals = [.. normals.Select(Space.Normalize)],
            Colors = [.. colors.Select((c, i) => Pack(c / counts[i] / 255))],
            Indices = [.. indices],
            Min = Min,
            Max = Max,
        };
    }

    private static uint Pack(Vector4 color) => new Color(color.X, color.Y, color.Z, color.W).Packed;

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
            foreach (var normal in mesh.Normals) normals.Add(Space.Normalize(Vector3.TransformNormal(normal, turn)));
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
