using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>
/// Grass, paths and shores are costly and never move: each floor is baked into a texture, and again only when it changes.
/// </summary>
internal sealed class Floors {
    private const int Largest = 4096;
    /// <summary>Of the camera's width, so that it may sway a little.</summary>
    private const float Margin = 1.15f;
    /// <summary>How much of the ground the camera can see before the field and behind it.</summary>
    private const float Before = 14, Behind = 34;

    private sealed class BakedFloor {
        public required Material Material;
        public Target? Target;
        public int Signature;
        public Vector2 From, Size;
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
            int signature = HashCode.Combine(HashOf(material), from, size, points);
            if (floor.Target is not null && floor.Signature == signature) continue;
            hasBaked = true;
            floor.Signature = signature;
            floor.From = from;
            floor.Size = size;
            int width = Math.Max((int)(size.X * points), 1);
            int height = Math.Max((int)(size.Y * points), 1);
            if (floor.Target is null) (floor.Target, spare) = (spare, null);
            if (floor.Target?.Width != width || floor.Target.Height < height) {
                floor.Target?.Unload();
                floor.Target = new(width, height, depth: false);
            }
            floor.Share = (float)height / floor.Target.Height;
            floor.Target.Begin();
            Rlgl.Viewport(0, 0, width, height);
            Rlgl.DisableBackfaceCulling();
            shader.Use();
            // Straight down: x to the right, z up.
            shader.Set("viewProjection", new Matrix4x4(
                2 / size.X, 0, 0, 0,
                0, 0, 0, 0,
                0, 2 / size.Y, 0, 0,
                -2 * from.X / size.X - 1, -2 * from.Y / size.Y - 1, 0, 1));
            Rlgl.DisableDepthTest();
            meshes.Draw(material, shader);
            Rlgl.EnableDepthTest();
            Rlgl.EnableBackfaceCulling();
        }
        spare?.Unload();
        return hasBaked;
    }

    public bool Any => baked.Count > 0;

    /// <summary>Whether there is a floor with water, or one without.</summary>
    public bool Has(bool wet) {
        foreach (var floor in baked) {
            if (floor.IsWet == wet) return true;
        }
        return false;
    }

    /// <summary>Changes whenever one is baked anew.</summary>
    public int Signature {
        get {
            var hash = new HashCode();
            foreach (var floor in baked) hash.Add(floor.Signature);
            return hash.ToHashCode();
        }
    }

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

    private static int HashOf(Material material) {
        var hash = new HashCode();
        foreach (var (_, value) in material.Numbers) hash.Add(value);
        foreach (var (_, value) in material.Colors) hash.Add(value);
        return hash.ToHashCode();
    }
}
