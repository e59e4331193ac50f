namespace Lanternwood.Engine;

/// <summary>
/// Grass, paths and shores are costly and never move: each floor is baked into a texture, and again only when it changes. If only
/// something that stood or shone there has gone, the part around it is enough.
/// </summary>
internal sealed unsafe class Floors {
    private const int Largest = 4096;
    /// <summary>Of the camera's width, so that it may sway a little.</summary>
    private const float Margin = 1.15f;
    /// <summary>How much of the ground the camera can see before the field and behind it.</summary>
    private const float Before = 14, Behind = 34;

    private sealed class BakedFloor {
        public required Material Material;
        public Target? Target;
        public int Signature, SpotSignature;
        /// <summary>See <see cref="Ground.SpotsOf"/>.</summary>
        public List<Area> Spots = [];
        public Vector2 From, Size;
        /// <summary>Pixels that it takes of its target.</summary>
        public int Width, Height;
        /// <summary>Of the target's height: it may have been made for a longer floor.</summary>
        public float Share;
        public bool IsWet => Material["water"] > 0;
    }

    private readonly List<Material> materials = [];
    private readonly List<BakedFloor> baked = [];

    /// <summary>Bakes the floors that are new or have changed.</summary>
    /// <param name="density">Texels per unit.</param>
    /// <returns>Whether there were any.</returns>
    public bool Bake(MeshBatches meshes, ShaderProgram shader, Camera camera, float density) {
        meshes.Find("ground", materials);
        bool hasBaked = false;
        // To make a target takes some 10 ms, so the next room's floor uses that of the last if it can.
        Target? spare = null;
        for (int i = baked.Count - 1; i >= 0; i--) {
            if (materials.Contains(baked[i].Material)) continue;
            spare?.Unload();
            spare = baked[i].Target;
            baked.RemoveAt(i);
        }
        foreach (var material in materials) {
            var floor = Of(material);
            // Only what the camera can see at the sides and the ends, but the whole length of the field.
            float middle = MathF.Round(camera.Node.Position.X / 2) * 2;
            float across = camera.Size * 2 * Camera.ScreenWidth / Camera.ScreenHeight * Margin + 2;
            float start = meshes.Place(material).Z - material["length"] / 2;
            float end = MathF.Min(start + material["length"], material["far"] + Behind);
            start = MathF.Max(start, material["near"] - Before);
            var size = new Vector2(MathF.Min(across, material["width"]), end - start);
            var from = new Vector2(middle - size.X / 2, start);
            float points = MathF.Min(density, Largest / MathF.Max(size.X, size.Y));
            var (look, spots) = HashOf(material);
            int signature = HashCode.Combine(look, from, size, points);
            bool isBaked = floor.Target is not null && floor.Signature == signature;
            if (isBaked && floor.SpotSignature == spots) continue;
            var before = floor.Spots;
            floor.Spots = Ground.SpotsOf(material);
            floor.SpotSignature = spots;
            if (isBaked) {
                foreach (var spot in before.Except(floor.Spots).Concat(floor.Spots.Except(before))) Paint(floor, spot, meshes, shader);
                continue;
            }
            hasBaked = true;
            floor.Signature = signature;
            floor.From = from;
            floor.Size = size;
            floor.Width = Math.Max((int)(size.X * points), 1);
            floor.Height = Math.Max((int)(size.Y * points), 1);
            if (floor.Target is null) (floor.Target, spare) = (spare, null);
            if (floor.Target?.Width != floor.Width || floor.Target.Height < floor.Height) {
                floor.Target?.Unload();
                floor.Target = new(floor.Width, floor.Height, depth: false);
            }
            floor.Share = (float)floor.Height / floor.Target.Height;
            Paint(floor, new(from, from + size), meshes, shader);
        }
        spare?.Unload();
        return hasBaked;
    }

    private static void Paint(BakedFloor floor, in Area part, MeshBatches meshes, ShaderProgram shader) {
        var (from, size) = (floor.From, floor.Size);
        var pixels = new Vector2(floor.Width, floor.Height) / size;
        var low = Vector2.Clamp((part.Low - from) * pixels, Vector2.Zero, size * pixels);
        var high = Vector2.Clamp((part.High - from) * pixels, Vector2.Zero, size * pixels);
        floor.Target!.Begin();
        Gl.Viewport(0, 0, floor.Width, floor.Height);
        Gl.Enable(Gl.ScissorTest);
        Gl.Scissor((int)low.X, (int)low.Y, (int)MathF.Ceiling(high.X) - (int)low.X, (int)MathF.Ceiling(high.Y) - (int)low.Y);
        Gl.Disable(Gl.Culling);
        shader.Use();
        // Straight down: x to the right, z up.
        shader.Set("viewProjection", new Matrix4x4(
            2 / size.X, 0, 0, 0,
            0, 0, 0, 0,
            0, 2 / size.Y, 0, 0,
            -2 * from.X / size.X - 1, -2 * from.Y / size.Y - 1, 0, 1));
        Gl.Disable(Gl.DepthTest);
        meshes.Draw(floor.Material, shader);
        Gl.Enable(Gl.DepthTest);
        Gl.Enable(Gl.Culling);
        Gl.Disable(Gl.ScissorTest);
    }

    public bool Any => baked.Count > 0;

    /// <summary>Whether there is a floor with water, or one without.</summary>
    public bool Has(bool wet) {
        foreach (var floor in baked) {
            if (floor.IsWet == wet) return true;
        }
        return false;
    }

    /// <summary>Changes whenever one is baked anew as a whole.</summary>
    public int Signature {
        get {
            var hash = new HashCode();
            foreach (var floor in baked) hash.Add(floor.Signature);
            return hash.ToHashCode();
        }
    }

    /// <summary>Changes whenever a part of one is baked anew.</summary>
    public int SpotSignature {
        get {
            var hash = new HashCode();
            foreach (var floor in baked) hash.Add(floor.SpotSignature);
            return hash.ToHashCode();
        }
    }

    /// <summary>Where things stand or shine.</summary>
    public IEnumerable<Area> Spots => baked.SelectMany(static floor => floor.Spots);

    /// <summary>The two corners in the world between which all of them lie.</summary>
    public (Vector2 Low, Vector2 High) Corners {
        get {
            Vector2 low = new(float.MaxValue);
            Vector2 high = new(float.MinValue);
            foreach (var floor in baked) {
                low = Vector2.Min(low, floor.From);
                high = Vector2.Max(high, floor.From + floor.Size);
            }
            return (low, high);
        }
    }

    public void Draw(MeshBatches meshes, ShaderProgram shader, bool wet) {
        foreach (var floor in baked) {
            if (floor.IsWet != wet) continue;
            shader.Texture("painting", 2, floor.Target!.Texture);
            shader.Set("paintingArea", new Color(floor.From.X, floor.From.Y, 1 / floor.Size.X, floor.Share / floor.Size.Y));
            meshes.Draw(floor.Material, shader);
        }
    }

    public void Unload() {
        foreach (var floor in baked) floor.Target?.Unload();
        baked.Clear();
    }

    private BakedFloor Of(Material material) {
        foreach (var floor in baked) {
            if (floor.Material == material) return floor;
        }
        var fresh = new BakedFloor { Material = material };
        baked.Add(fresh);
        return fresh;
    }

    /// <summary>Of its spots, and of everything else.</summary>
    private static (int Look, int Spots) HashOf(Material material) {
        var look = new HashCode();
        var spots = new HashCode();
        foreach (var (name, value) in material.Numbers) (Ground.IsOfSpots(name) ? ref spots : ref look).Add(value);
        foreach (var (name, value) in material.Colors) (Ground.IsOfSpots(name) ? ref spots : ref look).Add(value);
        return (look.ToHashCode(), spots.ToHashCode());
    }
}
