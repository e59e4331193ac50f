namespace Lanternwood.Engine;

/// <summary>Draws a few meshes by themselves onto a transparent target: seen from the front, lit from the viewer's upper left.</summary>
internal sealed unsafe class Stage {
    /// <summary>Targets are drawn at so many times their size on screen, for smooth edges.</summary>
    public const int Supersampling = 2;

    // The outline shader's depth bias is made for this range.
    private const float Depth = 200;
    private static readonly Vector3 toLight = Vector3.Normalize(new(-0.42f, 0.4f, -0.85f));
    private static readonly Color sun = new(0.86f, 0.88f, 0.92f), sky = new(1.45f, 1.35f, 1.15f);

    private readonly List<(Mesh Mesh, Material Material, Matrix4x4 Place)> items = [];
    private readonly MeshBatches batches = new();
    private readonly ShaderProgram clay = new("mesh", "clay", "SHADOW_TAPS 0");
    private readonly ShaderProgram outline = new("mesh", "outline", "SHADOW_TAPS 0", "OUTLINE");
    private Quaternion camera;

    public bool IsEmpty => items.Count == 0;
    private Matrix4x4 View => Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(camera));

    /// <summary>Empties the stage and turns the camera.</summary>
    public void Begin(float yaw, float pitch) {
        items.Clear();
        camera = Space.Turn(pitch, 180 + yaw, 0);
    }

    public void Add(Mesh mesh, Material material, in Matrix4x4 place) {
        if (mesh.Indices.Length > 0) items.Add((mesh, material, place));
    }

    /// <summary>The rectangle that the meshes cover as the camera sees them.</summary>
    public Area Measure() {
        Vector2 low = new(float.MaxValue);
        Vector2 high = new(float.MinValue);
        foreach (var (mesh, _, place) in items) {
            var toView = place * View;
            foreach (var position in mesh.Positions) {
                var seen = Vector3.Transform(position, toView);
                low = Vector2.Min(low, new(seen.X, seen.Y));
                high = Vector2.Max(high, new(seen.X, seen.Y));
            }
        }
        return new(low, high);
    }

    /// <param name="zoom">The share of the target that the framing fills.</param>
    /// <param name="outlineWidth">In the target's pixels.</param>
    public void Draw(Target target, Area framing, float zoom, float outlineWidth) {
        Vector2 pixels = new(target.Width, target.Height);
        var fit = pixels / (framing.High - framing.Low);
        var scale = MathF.Min(fit.X, fit.Y) * zoom * new Vector2(2) / pixels;
        var middle = (framing.Low + framing.High) / 2;
        var viewProjection = View * Matrix4x4.CreateTranslation(-middle.X, -middle.Y, 0) * Matrix4x4.CreateScale(scale.X, scale.Y, 2 / Depth);

        batches.Clear();
        foreach (var (mesh, material, place) in items) batches.Add(new(mesh, material, place, CastsShadow: false, Outlined: true));
        batches.Upload();
        target.Begin();
        Gl.BeginOpaque();
        Gl.ClearTo(Color.Clear);

        clay.Use();
        clay.Set("viewProjection", viewProjection);
        clay.Set("toEye", Vector3.Transform(-Vector3.UnitZ, camera));
        clay.Set("toLight", Vector3.Transform(toLight, camera));
        clay.Set("sunColor", sun);
        clay.Set("skyColor", sky);
        batches.Draw("clay", level: 0);

        outline.Use();
        outline.Set("viewProjection", viewProjection);
        outline.Set("outline", new Vector2(2 * outlineWidth) / pixels);
        Gl.CullFace(Gl.Back);
        batches.DrawOutlines(level: 0);
    }

    public void Unload() {
        batches.Unload();
        clay.Unload();
        outline.Unload();
    }
}
