namespace Lanternwood.Engine;

/// <summary>All meshes of one picture, gathered by mesh and shader so that each kind is drawn by one call.</summary>
internal sealed unsafe class MeshBatches {
    private sealed class Batch(Mesh mesh, string kind, Material? material, bool shadow, bool outline) {
        public readonly Mesh Mesh = mesh;
        public readonly string Kind = kind;
        /// <summary>Only where the shader reads named parameters.</summary>
        public readonly Material? Material = material;
        public readonly bool Shadow = shadow, Outline = outline;
        public Instance[] Items = new Instance[4];
        public int Count, First;

        public bool Takes(string kind, Material? material, bool shadow, bool outline) =>
            Kind == kind && Material == material && Shadow == shadow && Outline == outline;
    }

    // The card may still read the last picture's instances while we write the next.
    private const int BufferCount = 3;
    /// <summary>So many of one mesh, or more than so many in all, are a crowd.</summary>
    private const int Crowd = 100, LargestPicture = 600;
    /// <summary>Only bosses are enlarged so much. The faults of a coarse mesh grow with them.</summary>
    private const float Large = 2.2f, Largest = 3;

    private readonly Dictionary<Mesh, List<Batch>> known = [];
    private readonly List<Batch> used = [], owned = [];
    private readonly uint[] buffers = new uint[BufferCount];
    private Instance[] all = new Instance[1024];
    private int capacity, current;

    public int Instances { get; private set; }
    public int Calls { get; private set; }
    public int Triangles { get; private set; }
    /// <summary>Whether anything shows through what stands before it.</summary>
    public bool HasThrough => used.Exists(static batch => batch.Kind == "through");

    public void Clear() {
        // What has a material of its own goes when that is no longer seen.
        for (int i = owned.Count - 1; i >= 0; i--) {
            if (owned[i].Count > 0) continue;
            known.GetValueOrDefault(owned[i].Mesh)?.Remove(owned[i]);
            owned.RemoveAt(i);
        }
        foreach (var batch in used) batch.Count = 0;
        used.Clear();
        Instances = Calls = Triangles = 0;
    }

    public void Add(in PlacedMesh thing) => Add(BatchOf(thing), thing.Instance);

    /// <summary>Whether there is a crowd of its like already.</summary>
    public bool HasCrowdOf(in PlacedMesh thing) => BatchOf(thing).Count >= Crowd;

    /// <summary>Once more, for the pass that lets it show through.</summary>
    public void AddThrough(in PlacedMesh thing) => Add(Find(thing.Mesh, "through", null, shadow: false, outline: false), thing.Instance);

    /// <summary>For the shadow pass alone.</summary>
    public void AddShadow(in PlacedMesh thing) => Add(Find(thing.Mesh, "shadow", null, shadow: true, outline: false), thing.Instance);

    private void Add(Batch batch, in Instance instance) {
        if (batch.Count == 0) used.Add(batch);
        if (batch.Count == batch.Items.Length) Array.Resize(ref batch.Items, batch.Count * 2);
        batch.Items[batch.Count++] = instance;
        Instances++;
    }

    private Batch BatchOf(in PlacedMesh thing) {
        // Clay and glow differ only by a number, so they share a shader and a call.
        bool plain = thing.Material.Kind is "clay" or "glow";
        return Find(thing.Mesh, plain ? "clay" : thing.Material.Kind, plain ? null : thing.Material, thing.CastsShadow, thing.Outlined);
    }

    private Batch Find(Mesh mesh, string kind, Material? material, bool shadow, bool outline) {
        if (!known.TryGetValue(mesh, out var batches)) {
            ForgetReleased();
            batches = [];
            known[mesh] = batches;
        }
        foreach (var batch in batches) {
            if (batch.Takes(kind, material, shadow, outline)) return batch;
        }
        var fresh = new Batch(mesh, kind, material, shadow, outline);
        batches.Add(fresh);
        if (material is not null) owned.Add(fresh);
        return fresh;
    }

    private void ForgetReleased() {
        foreach (var mesh in known.Keys) {
            if (mesh.IsReleased) known.Remove(mesh);
        }
    }

    /// <summary>Hands all instances to the card in one go.</summary>
    public void Upload() {
        if (all.Length < Instances) Array.Resize(ref all, Math.Max(Instances, all.Length * 2));
        int first = 0;
        foreach (var batch in used) {
            batch.First = first;
            batch.Items.AsSpan(0, batch.Count).CopyTo(all.AsSpan(first));
            first += batch.Count;
        }
        if (capacity < all.Length) {
            capacity = all.Length;
            for (int i = 0; i < BufferCount; i++) {
                Gl.Delete(Gl.DeleteBuffers, buffers[i]);
                buffers[i] = Gl.EmptyBuffer(capacity * sizeof(Instance));
            }
        }
        current = (current + 1) % BufferCount;
        Gl.Write<Instance>(buffers[current], all.AsSpan(0, Instances));
    }

    public void DrawShadows(int level) {
        foreach (var batch in used) {
            // The coarse shape of a boss would throw its shadow on his own face.
            if (batch.Shadow) Draw(batch, ScaleOf(batch) > Largest ? 1 : level);
        }
    }

    public void DrawOutlines(int level) {
        foreach (var batch in used) {
            if (batch.Outline) Draw(batch, LevelFor(batch, level));
        }
    }

    /// <summary>Everything of one kind that needs no parameters of its own.</summary>
    public void Draw(string kind, int level) {
        foreach (var batch in used) {
            if (batch.Kind == kind && batch.Material is null) Draw(batch, LevelFor(batch, level));
        }
    }

    /// <summary>A crowd takes the next coarser level of detail, a boss a fine one.</summary>
    private int LevelFor(Batch batch, int level) {
        if (level == 0) return 0;
        if (ScaleOf(batch) is > Large and var scale) return scale > Largest ? 0 : 1;
        return batch.Count >= Crowd || Instances > LargestPicture ? level + 1 : level;
    }

    private static float ScaleOf(Batch batch) {
        var first = batch.Items[0];
        return new Vector3(first.RowX.X, first.RowY.X, first.RowZ.X).Length();
    }

    /// <summary>The materials of one kind that have parameters of their own.</summary>
    public void Find(string kind, List<Material> found) {
        found.Clear();
        foreach (var batch in used) {
            if (batch.Kind == kind && batch.Material is { } material && !found.Contains(material)) found.Add(material);
        }
    }

    /// <summary>Where the first mesh of such a material is.</summary>
    public Vector3 Place(Material material) {
        foreach (var batch in used) {
            if (batch.Material == material) return new(batch.Items[0].RowX.W, batch.Items[0].RowY.W, batch.Items[0].RowZ.W);
        }
        return default;
    }

    /// <summary>Everything of one such material.</summary>
    public void Draw(Material material, ShaderProgram shader) {
        foreach (var (name, value) in Material.Global.Numbers) shader.Set(name, value);
        foreach (var (name, value) in Material.Global.Colors) shader.Set(name, value);
        foreach (var (name, value) in material.Numbers) shader.Set(name, value);
        foreach (var (name, value) in material.Colors) shader.Set(name, value);
        if (material.Matrices is { } matrices) {
            foreach (var (name, value) in matrices) shader.Set(name, value);
        }
        foreach (var batch in used) {
            if (batch.Material == material) Draw(batch, 0);
        }
    }

    private void Draw(Batch batch, int level) {
        var mesh = MeshBuffer.Of(batch.Mesh.Level(level));
        mesh.Draw(buffers[current], batch.First, batch.Count);
        Calls++;
        Triangles += mesh.Triangles * batch.Count;
    }

    public void Unload() {
        capacity = 0;
        foreach (uint buffer in buffers) Gl.Delete(Gl.DeleteBuffers, buffer);
        // In the next window others may have these names.
        Array.Clear(buffers);
        known.Clear();
        owned.Clear();
    }
}
