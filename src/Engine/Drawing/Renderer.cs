using System.Diagnostics;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>Draws the scene as the main camera sees it, then lets the 2D graphics draw over it. Reads the scene, never changes it.</summary>
public static class Renderer {
    private static readonly Vector3 defaultToLight = Space.Normalize(new Vector3(-0.5f, 1.1f, -0.35f));

    private const float LongestShadow = 3;
    /// <summary>Pixels that a unit covers in a small window.</summary>
    private const float SmallUnit = 16;

    /// <summary>The world is drawn at least so many pixels wide, so that a small window stays sharp on a slow machine.</summary>
    private const int MinWidth = 405;

    private static readonly MeshBatches meshes = new();
    private static readonly FlatBatch flats = new();
    private static readonly Floors floors = new();
    private static readonly Dictionary<(string Name, bool HasLamps), ShaderProgram> shaders = [];
    private static readonly FlatShadows flatShadows = new();
    private static readonly Action<ShaderProgram> beginWithMainCamera = static shader => Begin(shader, Camera.Main!);
    private static Vector3 toLight;
    /// <summary>Layer masks of this picture.</summary>
    private static uint casters, unshadowed;
    private static Target? world;
    private static ShadowMap? shadows;
    private static uint emptyVertexArray;
    private static float size;
    private static bool hasThrough;
    private static Quality quality = Quality.Levels[^1];

    /// <summary>Draws over the widgets: the developer's own texts.</summary>
    public static Action? Overlay { get; set; }

    /// <summary>Where the picture lies in the window or file being drawn, in its pixels from the lower left.</summary>
    public static (int X, int Y, int Width, int Height) Area { get; private set; }
    /// <summary>The main camera as this picture sees through it.</summary>
    public static Matrix4x4 ViewProjection { get; private set; } = Matrix4x4.Identity;

    /// <summary>Where a node is seen now: between the last two steps if a body carries it.</summary>
    public static Vector3 Seen(Node node) {
        Interpolation.Begin();
        return node.Position + Interpolation.Shift(node);
    }

    /// <summary>Figures of the last picture: milliseconds to gather it, calls to the card, meshes drawn.</summary>
    public static double Gathering { get; private set; }
    /// <summary>Milliseconds to paint its widgets.</summary>
    public static double Painting => CanvasView.PaintTime;
    public static int Calls => meshes.Calls;
    public static int Instances => meshes.Instances;
    public static int Triangles => meshes.Triangles;

    public static Quality Quality {
        get => quality;
        set {
            if (quality == value) return;
            quality = value;
            UnloadResources();
        }
    }

    /// <summary>Lets go of everything on the graphics card; the next picture makes it anew.</summary>
    internal static void Close() {
        CanvasView.Close();
        FigureRenderer.Close();
        UnloadResources();
    }

    private static void UnloadResources() {
        foreach (var shader in shaders.Values) shader.Unload();
        shaders.Clear();
        floors.Unload();
        flatShadows.Unload();
        shadows?.Unload();
        shadows = null;
        world?.Unload();
        world = null;
    }

    /// <summary>Compiled when it is first needed: a software driver keeps megabytes for each.</summary>
    private static ShaderProgram Shader(string name) {
        if (shaders.TryGetValue((name, Lamp.Any), out var shader)) return shader;
        const string NoTaps = "SHADOW_TAPS 0";
        string taps = quality.ShadowSize > 0 ? $"SHADOW_TAPS {quality.ShadowTaps}" : NoTaps;
        // Software runs every branch of a shader, taken or not, so what is not needed is left out of the code.
        string lamps = Lamp.Any ? "LAMPS" : "NO_LAMPS";
        shader = name switch {
            "clay" => new("mesh", "clay", taps, lamps, quality.Outlines ? "OUTLINED" : "CORNERS"),
            "through" => new("mesh", "clay", NoTaps, "THROUGH"),
            "ground" => new("mesh", "ground", taps, lamps, "DRY"),
            "shore" => new("mesh", "ground", taps, lamps, "SHORE"),
            "pond" => new("mesh", "ground", taps, lamps, "WATER"),
            "paint" => new("mesh", "ground", NoTaps, "PAINT"),
            "outline" => new("mesh", "outline", NoTaps, "OUTLINE"),
            "shadow" => new("mesh", "shadow", NoTaps),
            "flat" => new("flat", "flat", NoTaps),
            "present" => new("present", "present", NoTaps, quality.Scale switch { < 1 => "UPSCALE", 1 => "SMOOTH", _ => "PLAIN" }),
            _ => throw new ArgumentException($"there is no shader '{name}'"),
        };
        shaders[(name, Lamp.Any)] = shader;
        return shader;
    }

    /// <summary>Draws into a window of a size, in a frame of 9 to 16.</summary>
    internal static void Draw(int width, int height) {
        int across = Math.Min(width, height * 9 / 16);
        int up = Math.Min(height, width * 16 / 9);
        Area = ((width - across) / 2, (height - up) / 2, across, up);
        Draw(null);
    }

    /// <summary>The scene as a picture file's pixels, rows from the top.</summary>
    internal static byte[] Take(int width, int height) {
        var target = new Target(width, height);
        Area = (0, 0, width, height);
        Draw(target);
        byte[] pixels = target.Read();
        target.Unload();
        return pixels;
    }

    private static void Draw(Target? into) {
        if (emptyVertexArray == 0) emptyVertexArray = Rlgl.LoadVertexArray();
        Rlgl.DrawRenderBatchActive();
        Pictures.DrawPortraits();
        Pictures.Upload();
        FigureRenderer.DrawFigures();
        if (Camera.Main is { } camera) DrawWorld(camera);
        if (into is null) {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        }
        else into.Begin();
        Rlgl.ClearColor(14, 18, 34, 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(Area.X, Area.Y, Area.Width, Area.Height);
        Rlgl.DisableDepthTest();
        if (world is not null && Camera.Main is not null) {
            var present = Shader("present");
            present.Use();
            present.Set("texel", new Vector2(1f / world.Width, 1f / world.Height));
            present.Texture("picture", 0, world.Texture);
            Rlgl.DisableColorBlend();
            Rlgl.EnableVertexArray(emptyVertexArray);
            Rlgl.DrawVertexArray(0, 3);
            Rlgl.EnableColorBlend();
            RestoreState();
            CanvasView.DrawWorld(ViewProjection, Area.Height / (2 * Camera.Main.Size));
        }
        CanvasView.DrawOverlay(Area.Height / Camera.ScreenHeight);
        Overlay?.Invoke();
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableFramebuffer();
    }

    private static void DrawWorld(Camera camera) {
        float scale = MathF.Max(quality.Scale, MathF.Min((float)MinWidth / Area.Width, 1));
        int width = (int)(Area.Width * scale);
        int height = (int)(Area.Height * scale);
        if (world is null || world.Width != width || world.Height != height) {
            world?.Unload();
            world = new(width, height);
        }
        SetUpShadows(Projector.Main);
        Interpolation.Begin();
        ViewProjection = Interpolation.ViewProjection(camera);
        long start = Stopwatch.GetTimestamp();
        meshes.Clear();
        hasThrough = false;
        flats.Clear();
        size = camera.Size;
        // Coarse meshes are for small figures: seen from near, or in a large window, they are finer.
        int level = Math.Max(quality.Meshes - Math.Max((int)MathF.Log2(height / (2 * size) / SmallUnit), 0), 0);
        foreach (var root in Scenes.Roots) Gather(root, Matrix4x4.Identity, moving: false, layer: 0);
        meshes.Upload();
        flats.Build(camera.Node);
        Gathering = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        // Faces turn the other way round in a left-handed space.
        Rlgl.SetCullFace(Gl.CullFront);
        if (shadows is not null) {
            shadows.Aim(ViewProjection, toLight);
            shadows.Begin();
            Rlgl.ClearScreenBuffers();
            var shadow = Shader("shadow");
            shadow.Use();
            shadow.Set("viewProjection", shadows.Matrix);
            meshes.DrawShadows(quality.ShadowMeshes);
        }
        floors.Bake(meshes, Shader("paint"), camera, MathF.Max(Area.Width, width * 0.75f) * Camera.ScreenHeight / Camera.ScreenWidth / (2 * camera.Size));
        world.Begin();
        var back = camera.Background;
        Rlgl.ClearColor((byte)(back.R * 255), (byte)(back.G * 255), (byte)(back.B * 255), 255);
        Rlgl.ClearScreenBuffers();
        if (CanvasView.DrawBehind(world.Height / Camera.ScreenHeight)) {
            Rlgl.DisableColorBlend();
            Rlgl.EnableDepthTest();
            Rlgl.EnableBackfaceCulling();
        }
        var clay = Shader("clay");
        Begin(clay, camera);
        meshes.Draw("clay", level);
        DrawFloors("ground", camera, wet: false);
        // The water shader is costly: it gets only the pixels that the shore leaves open.
        DrawFloors("shore", camera, wet: true);
        DrawFloors("pond", camera, wet: true);
        if (quality.Outlines) {
            var outline = Shader("outline");
            Begin(outline, camera);
            outline.Set("outline", new Vector2(2 / Camera.ScreenWidth, 2 / Camera.ScreenHeight) * 1.5f);
            Rlgl.SetCullFace(Gl.CullBack);
            meshes.DrawOutlines(level);
        }
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        if (hasThrough) DrawThrough(camera, level);
        Rlgl.DisableBackfaceCulling();
        flatShadows.Draw(meshes, beginWithMainCamera);
        CanvasView.DrawAmongModels(ViewProjection, height / (2 * size));
        // Premultiplied alpha: additive and normal blending then share one call.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var flat = Shader("flat");
        Begin(flat, camera);
        flats.Draw(flat);
        Rlgl.EnableDepthMask();
        RestoreState();
    }

    private static void DrawFloors(string shaderName, Camera camera, bool wet) {
        if (!floors.Any(wet)) return;
        var shader = Shader(shaderName);
        Begin(shader, camera);
        floors.Draw(meshes, shader, wet);
    }

    /// <summary>Draws meshes again, half transparent and a little nearer: where they are seen anyway, that changes nothing.</summary>
    private static void DrawThrough(Camera camera, int level) {
        Rlgl.SetCullFace(Gl.CullFront);
        // The picture's alpha stays as it is: flat shadows count on it.
        Rlgl.SetBlendFactorsSeparate(Gl.SourceAlpha, Gl.OneMinusSourceAlpha, 0, Gl.One, Gl.Add, Gl.Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        Begin(Shader("through"), camera);
        meshes.Draw("through", level);
    }

    private static void SetUpShadows(Projector? projector) {
        toLight = -projector?.Node.Forward ?? defaultToLight;
        casters = projector is { Active: false } ? 0 : projector?.Casters ?? uint.MaxValue;
        unshadowed = projector?.IgnoredReceivers ?? 0;
        int texels = Math.Min(quality.ShadowSize, projector?.TextureSize ?? int.MaxValue);
        if (texels == (shadows?.Size ?? 0)) return;
        shadows?.Unload();
        shadows = texels > 0 ? new(texels) : null;
    }

    private static void Begin(ShaderProgram shader, Camera camera) {
        shader.Use();
        shader.Set("viewProjection", ViewProjection);
        shader.Set("toEye", -camera.Node.Forward);
        shader.Set("toLight", toLight);
        shader.Set("time", Time.Now);
        shader.Set("sunColor", camera.Sun);
        shader.Set("skyColor", camera.Sky);
        Lamp.Light(shader);
        if (shadows is null) return;
        shader.Set("shadowMatrix", shadows.Matrix);
        shader.Set("shadowTexel", shadows.Texel);
        shader.Texture("shadowMap", 1, shadows.Texture);
    }

    /// <summary>The state in which the window library expects the card.</summary>
    internal static void RestoreState() {
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.SetCullFace(Gl.CullBack);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <param name="offset">From the pose in the scene to the interpolated pose, if moving.</param>
    private static void Gather(Node node, in Matrix4x4 offset, bool moving, int layer) {
        if (!node.ActiveInTree) return;
        if (node.Layer != 0) layer = node.Layer;
        var parts = node.ComponentList;
        for (int i = 0; i < parts.Count; i++) {
            if (moving || parts[i] is not Body { Enabled: true } body || !Interpolation.TryGetOffset(body, out var own)) continue;
            Gather(node, own, moving: true, layer);
            return;
        }
        for (int i = 0; i < parts.Count; i++) {
            if (!parts[i].Enabled) continue;
            // What is below a figure belongs to its panel, not to the world.
            if (parts[i] is Figure) return;
            if (parts[i] is MeshView view) {
                if (view.Mesh is { } mesh) Add(view, mesh, moving ? node.World * offset : node.World, 1u << layer);
            }
            else if (parts[i] is FlatView flat) flats.Add(flat, moving ? Vector3.Transform(node.Position, offset) - node.Position : default);
        }
        for (int i = 0; i < node.Children.Count; i++) Gather(node.Children[i], offset, moving, layer);
    }

    private static void Add(MeshView view, Mesh mesh, in Matrix4x4 place, uint layerBit) {
        float x = new Vector3(place.M11, place.M12, place.M13).LengthSquared();
        float y = new Vector3(place.M21, place.M22, place.M23).LengthSquared();
        float z = new Vector3(place.M31, place.M32, place.M33).LengthSquared();
        float scale = MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
        // What stands beside the picture may still throw its shadow into it.
        if (!Camera.Sees(ViewProjection, size, place.Translation, mesh.Reach * scale + LongestShadow)) return;
        bool castsShadow = view.CastsShadow && (casters & layerBit) != 0;
        if (IsInPicture(mesh, place)) {
            meshes.Add(mesh, view.Material, place, castsShadow, view.Outlined, (unshadowed & layerBit) != 0);
            if (view.Material.ShowsThrough) meshes.AddThrough(mesh, view.Material, place);
            hasThrough |= view.Material.ShowsThrough;
        }
        else if (castsShadow) meshes.AddShadow(mesh, view.Material, place);
        if (view.ShadowSlots is not { } slots) return;
        foreach (var slot in slots) meshes.Add(mesh, slot, place, shadow: false, outline: false);
    }

    /// <summary>By the box around the mesh, with a margin for its outline.</summary>
    private static bool IsInPicture(Mesh mesh, in Matrix4x4 place) {
        const float Edge = 1.01f;
        var toPicture = place * ViewProjection;
        var middle = Vector3.Transform((mesh.Min + mesh.Max) / 2, toPicture);
        var half = (mesh.Max - mesh.Min) / 2;
        float across = Vector3.Dot(half, Vector3.Abs(new(toPicture.M11, toPicture.M21, toPicture.M31)));
        float up = Vector3.Dot(half, Vector3.Abs(new(toPicture.M12, toPicture.M22, toPicture.M32)));
        return MathF.Abs(middle.X) - across < Edge && MathF.Abs(middle.Y) - up < Edge;
    }
}
