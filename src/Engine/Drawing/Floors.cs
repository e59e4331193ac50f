using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>
/// Grass, paths and shores take long to work out and never move: each floor is painted once, from above, and again only when it changes.
/// </summary>
internal sealed class Floors {
    private const int Largest = 4096;
    /// <summary>Of the camera's width, so that it may sway a little.</summary>
    private const float Margin = 1.15f;

    private sealed class Painting {
        public required Material Material;
        public Target? Target;
        public int Signature;
        public Vector2 From, Size;
        public bool Seen;
        public bool IsWet => Material["water"] > 0;
    }

    private readonly List<Material> materials = [];
    private readonly List<Painting> paintings = [];

    /// <summary>Paints what is new or has changed.</summary>
    /// <param name="density">Picture points per unit.</param>
    public void Paint(MeshBatches meshes, ShaderProgram shader, Camera camera, float density) {
        foreach (var painting in paintings) painting.Seen = false;
        meshes.Find("ground", materials);
        foreach (var material in materials) {
            var painting = Of(material);
            painting.Seen = true;
            // Only what the camera can see at the sides, but the whole length of the room.
            float middle = MathF.Round(camera.Node.Position.X / 2) * 2;
            float across = camera.Size * 2 * Camera.ScreenWidth / Camera.ScreenHeight * Margin + 2;
            var size = new Vector2(MathF.Min(across, material["width"]), material["length"]);
            var from = new Vector2(middle - size.X / 2, meshes.Place(material).Z - size.Y / 2);
            float points = MathF.Min(density, Largest / MathF.Max(size.X, size.Y));
            int signature = HashCode.Combine(Signature(material), from, size, points);
            if (painting.Target is not null && painting.Signature == signature) continue;
            painting.Signature = signature;
            painting.From = from;
            painting.Size = size;
            int width = Math.Max((int)(size.X * points), 1);
            int height = Math.Max((int)(size.Y * points), 1);
            if (painting.Target?.Width != width || painting.Target.Height != height) {
                painting.Target?.Unload();
                painting.Target = new(width, height, depth: false);
            }
            painting.Target.Begin();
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
        for (int i = paintings.Count - 1; i >= 0; i--) {
            if (paintings[i].Seen) continue;
            paintings[i].Target?.Unload();
            paintings.RemoveAt(i);
        }
    }

    /// <summary>Whether there is a floor with water, or one without.</summary>
    public bool Any(bool wet) {
        foreach (var painting in paintings) {
            if (painting.IsWet == wet) return true;
        }
        return false;
    }

    public void Draw(MeshBatches meshes, ShaderProgram shader, bool wet) {
        foreach (var painting in paintings) {
            if (painting.IsWet != wet) continue;
            shader.Texture("painting", 2, painting.Target!.Texture);
            shader.Set("paintingArea", new Color(painting.From.X, painting.From.Y, 1 / painting.Size.X, 1 / painting.Size.Y));
            meshes.Draw(painting.Material, shader);
        }
    }

    public void Unload() {
        foreach (var painting in paintings) painting.Target?.Unload();
        paintings.Clear();
    }

    private Painting Of(Material material) {
        foreach (var painting in paintings) {
            if (painting.Material == material) return painting;
        }
        var fresh = new Painting { Material = material };
        paintings.Add(fresh);
        return fresh;
    }

    private static int Signature(Material material) {
        var hash = new HashCode();
        foreach (var (_, value) in material.Numbers) hash.Add(value);
        foreach (var (_, value) in material.Colors) hash.Add(value);
        return hash.ToHashCode();
    }
}
