using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>A figure of clay parts. Its build is known at once; its meshes are made in the background when first asked for.</summary>
public sealed class Model {
    private readonly Lock making = new();
    private volatile Mesh[]? meshes;
    private Task? task;

    internal Model(string path) => Path = path;

    public string Path { get; }
    public IReadOnlyList<ModelPart> Parts { get; internal set; } = [];
    /// <summary>Size of one of its units in the room.</summary>
    public float Scale { get; internal set; } = 1;
    /// <summary>Degrees it leans back from the camera, so that its face is seen from above.</summary>
    public float Lean { get; internal set; }
    /// <summary>The box around its build, in its own units.</summary>
    public Vector3 Min { get; internal set; }
    public Vector3 Max { get; internal set; }

    /// <summary>One for each of its shapes.</summary>
    public IEnumerable<Color> Colors => Parts.SelectMany(static part => part.Lumps).SelectMany(static lump => lump.Shapes)
        .Where(static shape => shape.Use != ShapeUse.Cut).Select(static shape => new Color(shape.Color.X, shape.Color.Y, shape.Color.Z));

    internal Mesh[]? Meshes {
        get {
            if (meshes is null) Prepare();
            return meshes;
        }
    }

    /// <summary>Has its meshes made ahead of the first picture. Done when the task is.</summary>
    public Task Prepare() {
        lock (making) return task ??= Task.Run(Make);
    }

    /// <summary>Frees its meshes, also on the graphics card; they are made again when next asked for. For the thread that draws.</summary>
    public void Release() {
        lock (making) {
            if (meshes is not { } made) return;
            foreach (var mesh in made) mesh.Release();
            meshes = null;
            task = null;
        }
    }

    private void Make() {
        try {
            byte[] kept = Cache.Get(Path, Source(), () => Mesher.Write(Mesher.Make(Parts)));
            var made = Mesher.Read(kept, Parts.Count);
            foreach (var mesh in made) mesh.Prepare(Renderer.Quality);
            meshes = made;
        }
        catch (Exception error) { Log.Exception(error, Path); }
    }

    /// <summary>All that its meshes and portraits depend on.</summary>
    internal byte[] Source() {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Mesher.Version);
        foreach (var part in Parts) {
            var turn = part.Turn;
            writer.Write(part.Name);
            writer.Write(part.Joint.X);
            writer.Write(part.Joint.Y);
            writer.Write(part.Joint.Z);
            writer.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<Quaternion>(in turn)));
            writer.Write(part.Material);
            foreach (var lump in part.Lumps) {
                writer.Write(lump.Cell);
                writer.Write(MemoryMarshal.AsBytes(lump.Shapes.AsSpan()));
            }
        }
        return stream.ToArray();
    }

    public override string ToString() => Path;
}
