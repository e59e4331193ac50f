namespace Lanternwood.Engine;

/// <summary>How the world is seen and lit while something is drawn. The frame has one, and each pass makes its own from it.</summary>
/// <param name="Seen">What the frame shows.</param>
/// <param name="Drawn">What is drawn for it: up to a pixel more where the scenery's picture is kept.</param>
internal readonly record struct Viewpoint(Camera Camera, Matrix4x4 ViewProjection, PixelArea Seen, PixelArea Drawn, Vector3 ToLight) {
    /// <summary>Pixels that a unit covers in a small window.</summary>
    private const float SmallUnit = 16;

    public ShadowMap? Shadows { get; init; }
    /// <summary>A second map in the place of <see cref="Shadows"/>, or a white pixel.</summary>
    public uint SceneryShadows { get; init; }

    public float PixelsPerUnit => Seen.Size.Y / (2 * Camera.Size);
    /// <summary>Of the meshes' detail. Coarse ones are for small figures: seen from near, or in a large window, they are finer.</summary>
    public int Level => Math.Max(Renderer.Quality.Meshes - Math.Max((int)MathF.Log2(PixelsPerUnit / SmallUnit), 0), 0);

    /// <summary>Lets the next calls draw with a shader.</summary>
    public ShaderProgram Use(string name) {
        var shader = Shaders.Get(name);
        shader.Use();
        shader.Set("viewProjection", ViewProjection);
        shader.Set("toEye", -Camera.Node.Forward);
        shader.Set("toLight", ToLight);
        shader.Set("time", Time.Now);
        shader.Set("sunColor", Camera.Sun);
        shader.Set("skyColor", Camera.Sky);
        Lamp.Light(shader);
        if (Shadows is null) return shader;
        shader.Set("shadowMatrix", Shadows.Matrix);
        shader.Set("shadowTexel", Shadows.Texel);
        shader.Texture("shadowMap", 1, Shadows.Texture);
        shader.Texture("sceneryShadows", 3, SceneryShadows);
        return shader;
    }
}
