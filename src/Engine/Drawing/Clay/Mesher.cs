using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>Surface nets: one vertex for each grid cell that the surface crosses, projected onto the surface.</summary>
internal static class Mesher {
    /// <summary>Raise it when meshes come out differently, so that kept ones are made anew.</summary>
    public const int Version = 1;

    private const int Block = 4;
    /// <summary>How deep in other clay a vertex must lie to be left out. Coarse meshes stay a little off the true surface.</summary>
    private const float Buried = 0.01f;
    private static readonly (int A, int B)[] edges = [(0, 1), (2, 3), (4, 5), (6, 7), (0, 2), (1, 3), (4, 6), (5, 7), (0, 4), (1, 5), (2, 6), (3, 7)];

    /// <summary>One mesh for each part, in the part's own space.</summary>
    public static Mesh[] Make(IReadOnlyList<ModelPart> parts) {
        var jobs = new List<(int Part, Lump Lump)>();
        for (int i = 0; i < parts.Count; i++) {
            foreach (var lump in parts[i].Lumps) jobs.Add((i, lump));
        }
        var pieces = new Piece[jobs.Count];
        Parallel.For(0, jobs.Count, i => {
            var (part, lump) = jobs[i];
            var near = jobs.Where(j => j.Lump != lump && j.Lump.Reaches(lump, 0.25f)).ToList();
            pieces[i] = Surface(lump, [.. near.Where(j => j.Part == part).Select(j => j.Lump)],
                [.. near.Where(j => j.Part != part).Select(j => j.Lump)]);
        });
        return [.. parts.Select((part, i) => Join(pieces.Where((_, j) => jobs[j].Part == i), part.Joint))];
    }

    private sealed class Piece {
        public readonly List<Vector3> Positions = [], Normals = [];
        public readonly List<uint> Colors = [];
        public readonly List<int> Indices = [];
    }

    private static Mesh Join(IEnumerable<Piece> pieces, Vector3 joint) {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<uint>();
        var indices = new List<int>();
        foreach (var piece in pieces) {
            // Vertices that only buried triangles had are left behind.
            var places = new int[piece.Positions.Count];
            foreach (int i in piece.Indices) {
                if (places[i] == 0) {
                    positions.Add(piece.Positions[i] - joint);
                    normals.Add(piece.Normals[i]);
                    colors.Add(piece.Colors[i]);
                    places[i] = positions.Count;
                }
                indices.Add(places[i] - 1);
            }
        }
        return new Mesh {
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            Indices = [.. indices],
            Min = positions.Aggregate(Vector3.Zero, Vector3.Min),
            Max = positions.Aggregate(Vector3.Zero, Vector3.Max),
        };
    }

    private static Piece Surface(Lump lump, Lump[] same, Lump[] others) {
        if (Array.TrueForAll(lump.Shapes, static s => s.Kind == ShapeKind.Gem && s.Use == ShapeUse.Add && s.Melt == 0))
            return Facets(lump, same, others);
        float cell = lump.Cell;
        var low = lump.Min - new Vector3(cell * 1.5f);
        var span = (lump.Max - lump.Min) / cell + new Vector3(4);
        int nx = (int)span.X + 1;
        int ny = (int)span.Y + 1;
        int nz = (int)span.Z + 1;
        var field = SampleField(lump, low, nx, ny, nz);
        int At(int x, int y, int z) => x + nx * (y + ny * z);

        var piece = new Piece();
        var vertex = new int[field.Length];
        var buried = new List<bool>();
        Span<float> s = stackalloc float[8];
        for (int z = 0; z < nz - 1; z++) {
            for (int y = 0; y < ny - 1; y++) {
                for (int x = 0; x < nx - 1; x++) {
                    int inside = 0;
                    for (int k = 0; k < 8; k++) {
                        s[k] = field[At(x + (k & 1), y + (k >> 1 & 1), z + (k >> 2))];
                        if (s[k] < 0) inside++;
                    }
                    if (inside is 0 or 8) continue;
                    var sum = Vector3.Zero;
                    int crossed = 0;
                    foreach (var (a, b) in edges) {
                        if (s[a] < 0 == s[b] < 0) continue;
                        sum += Vector3.Lerp(Place(a), Place(b), s[a] / (s[a] - s[b]));
                        crossed++;
                    }
                    var p = low + (new Vector3(x, y, z) + sum / crossed) * cell;
                    var n = Normal(lump, p, cell * 0.4f);
                    p -= n * Math.Clamp(lump.Distance(p), -cell, cell);
                    n = Normal(lump, p, cell * 0.4f);
                    vertex[At(x, y, z)] = piece.Positions.Count;
                    piece.Positions.Add(p);
                    piece.Normals.Add(n);
                    piece.Colors.Add(Pack(lump.ColorAt(p), AmbientOcclusion(p, n, lump, same, others)));
                    buried.Add(Nearest(same, p, 0) < -Buried);
                }
            }
        }
        for (int z = 1; z < nz - 1; z++) {
            for (int y = 1; y < ny - 1; y++) {
                for (int x = 1; x < nx - 1; x++) {
                    bool here = field[At(x, y, z)] < 0;
                    if (here != field[At(x + 1, y, z)] < 0) Quad(At(x, y - 1, z - 1), At(x, y, z - 1), At(x, y, z), At(x, y - 1, z), here);
                    if (here != field[At(x, y + 1, z)] < 0) Quad(At(x - 1, y, z - 1), At(x - 1, y, z), At(x, y, z), At(x, y, z - 1), here);
                    if (here != field[At(x, y, z + 1)] < 0) Quad(At(x - 1, y - 1, z), At(x, y - 1, z), At(x, y, z), At(x - 1, y, z), here);
                }
            }
        }
        return piece;

        static Vector3 Place(int k) => new(k & 1, k >> 1 & 1, k >> 2);

        void Quad(int a, int b, int c, int d, bool front) {
            (a, b, c, d) = (vertex[a], vertex[b], vertex[c], vertex[d]);
            if (buried[a] && buried[b] && buried[c] && buried[d]) return;
            if (!front) (b, d) = (d, b);
            // The shorter diagonal follows the surface better.
            if ((piece.Positions[a] - piece.Positions[c]).LengthSquared() > (piece.Positions[b] - piece.Positions[d]).LengthSquared())
                (a, b, c, d) = (b, c, d, a);
            piece.Indices.AddRange([a, b, c, a, c, d]);
        }
    }

    /// <summary>Gems alone are eight flat triangles each, sharper than any grid.</summary>
    private static Piece Facets(Lump lump, Lump[] same, Lump[] others) {
        var piece = new Piece();
        Span<Vector3> face = stackalloc Vector3[3];
        foreach (var gem in lump.Shapes) {
            var back = Quaternion.Conjugate(gem.Turn);
            for (int i = 0; i < 8; i++) {
                var side = new Vector3((i & 1) == 0 ? 1 : -1, (i & 2) == 0 ? 1 : -1, (i & 4) == 0 ? 1 : -1) * gem.Size;
                face[0] = Vector3.Transform(side with { Y = 0, Z = 0 }, back);
                face[1] = Vector3.Transform(side with { X = 0, Z = 0 }, back);
                face[2] = Vector3.Transform(side with { X = 0, Y = 0 }, back);
                var n = Vector3.Normalize(Vector3.Cross(face[1] - face[0], face[2] - face[0]));
                if (Vector3.Dot(n, face[0]) < 0) {
                    n = -n;
                    (face[1], face[2]) = (face[2], face[1]);
                }
                foreach (var vertex in face) {
                    piece.Indices.Add(piece.Positions.Count);
                    piece.Positions.Add(gem.At + vertex);
                    piece.Normals.Add(n);
                    piece.Colors.Add(Pack(gem.ColorAt(gem.At + vertex), AmbientOcclusion(gem.At + vertex * 0.9f + n * 0.01f, n, lump, same, others)));
                }
            }
        }
        return piece;
    }

    /// <summary>The distances on the grid. Blocks far from the surface get one value for all: only the sign counts there.</summary>
    private static float[] SampleField(Lump lump, Vector3 low, int nx, int ny, int nz) {
        float cell = lump.Cell;
        float far = cell * Block * 1.6f;
        var field = new float[nx * ny * nz];
        for (int bz = 0; bz < nz; bz += Block) {
            for (int by = 0; by < ny; by += Block) {
                for (int bx = 0; bx < nx; bx += Block) {
                    float middle = lump.Distance(low + (new Vector3(bx, by, bz) + new Vector3((Block - 1) * 0.5f)) * cell);
                    bool near = MathF.Abs(middle) < far;
                    for (int z = bz; z < Math.Min(bz + Block, nz); z++) {
                        for (int y = by; y < Math.Min(by + Block, ny); y++) {
                            for (int x = bx; x < Math.Min(bx + Block, nx); x++)
                                field[x + nx * (y + ny * z)] = near ? lump.Distance(low + new Vector3(x, y, z) * cell) : middle;
                        }
                    }
                }
            }
        }
        return field;
    }

    private static Vector3 Normal(Lump lump, Vector3 p, float h) {
        Vector3 a = new(1, -1, -1);
        Vector3 b = new(-1, -1, 1);
        Vector3 c = new(-1, 1, -1);
        Vector3 d = Vector3.One;
        var n = a * lump.Distance(p + a * h) + b * lump.Distance(p + b * h) + c * lump.Distance(p + c * h) + d * lump.Distance(p + d * h);
        return n == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(n);
    }

    /// <summary>How much of the sky reaches a point: 1 in the open, less where clay stands close in front of it.</summary>
    private static float AmbientOcclusion(Vector3 p, Vector3 n, Lump lump, Lump[] same, Lump[] others) {
        float shade = 0, weight = 1;
        for (int k = 1; k <= 4; k++) {
            float reach = 0.055f * k;
            var q = p + n * reach;
            float free = Nearest(same, q, MathF.Min(lump.Distance(q), reach));
            // Other parts move away and back, so they shade less.
            free = MathF.Min(free, MathF.Max(Nearest(others, q, reach), 0) + reach * 0.3f);
            shade += MathF.Max(reach - MathF.Max(free, 0), 0) * weight;
            weight *= 0.72f;
        }
        return Math.Clamp(1 - 1.9f * shade, 0.25f, 1);
    }

    /// <summary>The distance to the nearest lump, if that is less than <paramref name="most"/>.</summary>
    private static float Nearest(Lump[] lumps, Vector3 p, float most) {
        foreach (var lump in lumps)
            if (lump.DistanceToBox(p) <= MathF.Max(most, 0)) most = MathF.Min(most, lump.Distance(p));
        return most;
    }

    private static uint Pack(Vector3 color, float light) => Byte(color.X) | Byte(color.Y) << 8 | Byte(color.Z) << 16 | Byte(light) << 24;
    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);

    public static byte[] Write(Mesh[] meshes) {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        foreach (var mesh in meshes) {
            writer.Write(mesh.Positions.Length);
            writer.Write(mesh.Indices.Length);
            writer.Write(MemoryMarshal.AsBytes(mesh.Positions.AsSpan()));
            writer.Write(MemoryMarshal.AsBytes(mesh.Normals.AsSpan()));
            writer.Write(MemoryMarshal.AsBytes(mesh.Colors.AsSpan()));
            writer.Write(MemoryMarshal.AsBytes(mesh.Indices.AsSpan()));
        }
        return stream.ToArray();
    }

    public static Mesh[] Read(byte[] bytes, int count) {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var meshes = new Mesh[count];
        for (int i = 0; i < count; i++) {
            int vertexCount = reader.ReadInt32();
            int indices = reader.ReadInt32();
            var positions = Array<Vector3>(vertexCount);
            meshes[i] = new Mesh {
                Positions = positions,
                Normals = Array<Vector3>(vertexCount),
                Colors = Array<uint>(vertexCount),
                Indices = Array<int>(indices),
                Min = positions.Aggregate(Vector3.Zero, Vector3.Min),
                Max = positions.Aggregate(Vector3.Zero, Vector3.Max),
            };
        }
        return meshes;

        T[] Array<T>(int length) where T : unmanaged {
            var array = new T[length];
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(array.AsSpan()));
            return array;
        }
    }
}
