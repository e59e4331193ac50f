using System.Diagnostics;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>Draws the scene as the main camera sees it, then lets the 2D graphics draw over it. Reads the scene, never changes it.</summary>
public static class Renderer {
    private static readonly Vector3 defaultToLight = Space.Normalize(new Vector3(-0.5f, 1.1f, -0.35f));

    /// <summary>Pixels that a unit covers in a small window.</summary>
    private const float SmallUnit = 16;

    /// <summary>The world is drawn at least so many pixels wide, so that a small window stays sharp on a slow machine.</summary>
    private const int MinWidth = 405;

    private static readonly MeshBatches meshes = new(), sceneryMeshes = new();
    private static readonly FlatBatch flats = new();
    private static readonly Floors floors = new();
    private static readonly Dictionary<(string Name, bool HasLamps), ShaderProgram> shaders = [];
    private static readonly FlatShadows flatShadows = new();
    private static readonly SceneryPicture scenery = new();
    private static readonly Action<ShaderProgram> beginWithMainCamera = static shader => Begin(shader, Camera.Main!);
    private static Vector3 toLight;
    /// <summary>Layer masks of this picture.</summary>
    private static uint casters, unshadowed;
    private static Target? world;
    /// <summary>The part of <see cref="world"/> that is shown: its corner and its size, as shares of the whole.</summary>
    private static Vector4 shownPart;
    /// <summary>The view through which everything is drawn now.</summary>
    private static Matrix4x4 view;
    private static ShadowMap? shadows, sun;
    /// <summary>A second map in the place of <see cref="sun"/>, or a white pixel.</summary>
    private static uint sceneryShadows;
    private static uint emptyVertexArray;
    /// <summary>Of the main camera, and of the frame that it fills.</summary>
    private static float size;
    private static Vector2 pixels;
    private static bool hasThrough;
    private static Quality quality = Quality.Levels[^1];

    /// <summary>Draws over the widgets: the developer's own texts.</summary>
    public static Action? Overlay { get; set; }

    /// <summary>Where the picture lies in the window or file being drawn, in its pixels from the lower left.</summary>
    public static (int X, int Y, int Width, int Height) Area { get; private set; }
    /// <summary>The main camera as this picture sees through it.</summary>
    public static Matrix4x4 ViewProjection { get; private set; } = Matrix4x4.Identity;

    /// <summary>Whether the scenery's picture is still being made.</summary>
    public static bool IsDrawingScenery { get; private set; }

    /// <summary>Where a node is seen now: between the last two steps if a body carries it.</summary>
    public static Vector3 Seen(Node node) {
        Interpolation.Begin();
        return node.Position + Interpolation.Shift(node);
    }

    private static bool IsWorldHidden => quality.KeepsScenery && Camera.Main is { IsCovered: true };

    /// <summary>Figures of the last picture: milliseconds to gather it, calls to the card, meshes drawn.</summary>
    public static double Gathering { get; private set; }
    /// <summary>Milliseconds to paint its widgets.</summary>
    public static double Painting => CanvasView.PaintTime;
    public static int Calls => meshes.Calls;
    public static int Instances => meshes.Instances;
    public static int Triangles => meshes.Triangles;

    /// <summary>The world's last picture lacks some that were not made yet.</summary>
    internal static bool IsMissingPictures => flats.IsMissingPictures;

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
        foreach (var shader in shaders.Values) shader.Unload();
        shaders.Clear();
    }

    private static void UnloadResources() {
        foreach (var (key, shader) in shaders) {
            // These are the same at every quality, and their first use takes long.
            if (key.Name is "paint" or "shadow" or "flat" or "through") continue;
            shader.Unload();
            shaders.Remove(key);
        }
        floors.Unload();
        flatShadows.Unload();
        scenery.Unload();
        shadows?.Unload();
        shadows = null;
        world?.Unload();
        world = null;
    }

    /// <summary>Compiled when it is first needed: a software driver keeps megabytes for each.</summary>
    private static ShaderProgram Shader(string name) {
        bool hasLamps = Lamp.Any && (name is "clay" or "ground" or "shore" or "pond");
        if (shaders.TryGetValue((name, hasLamps), out var shader)) return shader;
        const string NoTaps = "SHADOW_TAPS 0";
        string taps = quality.ShadowSize > 0 ? $"SHADOW_TAPS {quality.ShadowTaps}" : NoTaps;
        string maps = quality.KeepsScenery ? "TWO_SHADOW_MAPS" : "ONE_SHADOW_MAP";
        // Software runs every branch of a shader, taken or not, so what is not needed is left out of the code.
        string lamps = hasLamps ? "LAMPS" : "NO_LAMPS";
        shader = name switch {
            "clay" => new("mesh", "clay", taps, maps, lamps, quality.Outlines ? "OUTLINED" : "CORNERS"),
            "through" => new("mesh", "clay", NoTaps, "THROUGH"),
            "ground" => new("mesh", "ground", taps, maps, lamps, "DRY"),
            "shore" => new("mesh", "ground", taps, maps, lamps, "SHORE"),
            "pond" => new("mesh", "ground", taps, maps, lamps, "WATER"),
            "paint" => new("mesh", "ground", NoTaps, "PAINT"),
            "outline" => new("mesh", "outline", NoTaps, "OUTLINE"),
            "shadow" => new("mesh", "shadow", NoTaps),
            "flat" => new("flat", "flat", NoTaps),
            "scenery" => new("present", "scenery", taps),
            "present" => new("present", "present", NoTaps, quality.Scale switch { < 1 => "UPSCALE", 1 => "SMOOTH", _ => "PLAIN" }),
            _ => throw new ArgumentException($"there is no shader '{name}'"),
        };
        shaders[(name, hasLamps)] = shader;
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
        // A file waits for all of its pictures, the window for none.
        Pictures.DrawPortraits(all: into is not null);
        Pictures.Upload(all: into is not null);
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
        if (world is not null && Camera.Main is not null && !IsWorldHidden) {
            var present = Shader("present");
            present.Use();
            present.Set("part", shownPart);
            present.Set("texel", new Vector2(1f / world.Width, 1f / world.Height));
            present.Texture("picture", 0, world.Texture);
            Rlgl.DisableColorBlend();
            DrawWholeTarget();
            Rlgl.EnableColorBlend();
            RestoreState();
            CanvasView.DrawWorld(ViewProjection, Area.Height / (2 * Camera.Main.Size));
        }
        CanvasView.DrawOverlay(Area.Height / Camera.ScreenHeight);
        Overlay?.Invoke();
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableFramebuffer();
    }

    /// <summary>One triangle over all of the target in use.</summary>
    internal static void DrawWholeTarget() {
        Rlgl.EnableVertexArray(emptyVertexArray);
        Rlgl.DrawVertexArray(0, 3);
    }

    private static void DrawWorld(Camera camera) {
        float scale = MathF.Max(quality.Scale, MathF.Min((float)MinWidth / Area.Width, 1));
        SetUpShadows(Projector.Main);
        Interpolation.Begin();
        ViewProjection = Interpolation.ViewProjection(camera);
        if (quality.KeepsScenery) ViewProjection = scenery.Steady(camera, ViewProjection);
        var seen = PixelArea.Of(ViewProjection, new((int)(Area.Width * scale), (int)(Area.Height * scale)));
        var drawn = quality.KeepsScenery ? seen.Whole : seen;
        var corner = (seen.Corner - drawn.Corner) / drawn.Size;
        shownPart = new(corner, seen.Size.X / drawn.Size.X, seen.Size.Y / drawn.Size.Y);
        if (world is null || world.Width != (int)drawn.Size.X || world.Height != (int)drawn.Size.Y) {
            world?.Unload();
            world = new((int)drawn.Size.X, (int)drawn.Size.Y, readsDepth: quality.KeepsScenery);
        }
        long start = Stopwatch.GetTimestamp();
        meshes.Clear();
        hasThrough = false;
        flats.Clear();
        size = camera.Size;
        pixels = seen.Size;
        // Coarse meshes are for small figures: seen from near, or in a large window, they are finer.
        int level = Math.Max(quality.Meshes - Math.Max((int)MathF.Log2(seen.Size.Y / (2 * size) / SmallUnit), 0), 0);
        scenery.Clear(level);
        foreach (var root in Scenes.Roots) Gather(root, Matrix4x4.Identity, moving: false, still: false, layer: 0);
        meshes.Upload();
        flats.Build(camera.Node);
        Gathering = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        // Faces turn the other way round in a left-handed space.
        Rlgl.SetCullFace(Gl.CullFront);
        bool hasBaked = floors.Bake(meshes, Shader("paint"), camera, MathF.Max(Area.Width, seen.Size.X * 0.75f) * Camera.ScreenHeight / Camera.ScreenWidth / (2 * camera.Size));
        // While the world is hidden its preparation is spread over frames, so that none takes long.
        IsDrawingScenery = hasBaked && IsWorldHidden;
        bool isPictured = !IsDrawingScenery && PrepareScenery(camera, seen, drawn, level);
        if (IsWorldHidden) {
            RestoreState();
            return;
        }
        if (!isPictured) {
            view = seen.Crop(ViewProjection, drawn);
            sun = shadows;
            sun?.Aim(ViewProjection, toLight);
            sceneryShadows = Rlgl.GetTextureIdDefault();
        }
        if (sun is not null) DrawShadows(meshes, sun);
        world.Begin();
        if (isPictured) scenery.Show(Shader("scenery"), drawn, world);
        else {
            Clear(camera.Background);
            if (CanvasView.DrawBehind(world.Height / Camera.ScreenHeight)) {
                Rlgl.DisableColorBlend();
                Rlgl.EnableDepthTest();
                Rlgl.EnableBackfaceCulling();
            }
        }
        DrawClay(meshes, camera, level);
        if (!isPictured) DrawLand(camera);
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
        CanvasView.DrawAmongModels(view, seen.Size.Y / (2 * size));
        // Premultiplied alpha: additive and normal blending then share one call.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var flat = Shader("flat");
        Begin(flat, camera);
        flats.Draw(flat);
        Rlgl.EnableDepthMask();
        RestoreState();
    }

    /// <summary>Makes the scenery's picture ready to be shown. As long as it is not, the scenery's meshes are drawn with the others.</summary>
    private static bool PrepareScenery(Camera camera, PixelArea seen, PixelArea drawn, int level) {
        IsDrawingScenery = false;
        if (quality.KeepsScenery && shadows is not null && floors.Any && !Lamp.Any && SceneryPicture.Fits(seen.Size)) {
            int light = HashCode.Combine(floors.Signature, camera.Sun, camera.Sky, toLight);
            bool hasChanged = scenery.Update(camera, ViewProjection, seen, floors, light, shadows.Height);
            view = scenery.View;
            if (hasChanged) DrawSceneryShadows();
            if (hasChanged && IsWorldHidden) {
                IsDrawingScenery = true;
                return false;
            }
            foreach (int band in scenery.FindOutdated(drawn, IsWorldHidden)) DrawSceneryBand(camera, band, level);
            if (scenery.HasReady(drawn)) {
                view = scenery.ViewOf(drawn);
                sun = scenery.MovingShadows;
                sceneryShadows = scenery.OwnShadows.Texture;
                return true;
            }
            IsDrawingScenery = true;
        }
        if (scenery.Things.Count == 0 || IsWorldHidden) return false;
        foreach (var thing in scenery.Things) AddIfSeen(thing);
        meshes.Upload();
        return false;
    }

    private static void DrawSceneryShadows() {
        sceneryMeshes.Clear();
        foreach (var thing in scenery.Things) sceneryMeshes.Add(thing);
        sceneryMeshes.Upload();
        scenery.OwnShadows.Aim(view, toLight);
        scenery.MovingShadows.Aim(view, toLight);
        DrawShadows(sceneryMeshes, scenery.OwnShadows);
    }

    private static void DrawSceneryBand(Camera camera, int band, int level) {
        scenery.GatherBand(band, sceneryMeshes);
        sun = scenery.OwnShadows;
        foreach (bool isInShade in (ReadOnlySpan<bool>)[false, true]) {
            sceneryShadows = scenery.BeginBand(band, isInShade);
            Clear(camera.Background);
            DrawClay(sceneryMeshes, camera, level);
            DrawLand(camera);
        }
        Rlgl.DisableScissorTest();
    }

    private static void Clear(Color color) {
        Rlgl.ClearColor((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255);
        Rlgl.ClearScreenBuffers();
    }

    private static void DrawShadows(MeshBatches meshes, ShadowMap map) {
        map.Begin();
        Rlgl.ClearScreenBuffers();
        var shadow = Shader("shadow");
        shadow.Use();
        shadow.Set("viewProjection", map.Matrix);
        meshes.DrawShadows(quality.ShadowMeshes);
    }

    private static void DrawClay(MeshBatches meshes, Camera camera, int level) {
        var clay = Shader("clay");
        Begin(clay, camera);
        meshes.Draw("clay", level);
    }

    /// <summary>The floor, but for its water.</summary>
    private static void DrawLand(Camera camera) {
        DrawFloors("ground", camera, wet: false);
        // The water shader is costly: it gets only the pixels that the shore leaves open.
        DrawFloors("shore", camera, wet: true);
    }

    private static void DrawFloors(string shaderName, Camera camera, bool wet) {
        if (!floors.Has(wet)) return;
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
        if (texels == (shadows?.Height ?? 0)) return;
        shadows?.Unload();
        shadows = texels > 0 ? new(texels / 2, texels) : null;
    }

    private static void Begin(ShaderProgram shader, Camera camera) {
        shader.Use();
        shader.Set("viewProjection", view);
        shader.Set("toEye", -camera.Node.Forward);
        shader.Set("toLight", toLight);
        shader.Set("time", Time.Now);
        shader.Set("sunColor", camera.Sun);
        shader.Set("skyColor", camera.Sky);
        Lamp.Light(shader);
        if (sun is null) return;
        shader.Set("shadowMatrix", sun.Matrix);
        shader.Set("shadowTexel", sun.Texel);
        shader.Texture("shadowMap", 1, sun.Texture);
        shader.Texture("sceneryShadows", 3, sceneryShadows);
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
    /// <param name="still">Whether it belongs to the scenery.</param>
    private static void Gather(Node node, in Matrix4x4 offset, bool moving, bool still, int layer) {
        if (!node.ActiveInTree) return;
        if (node.Layer != 0) layer = node.Layer;
        var parts = node.ComponentList;
        for (int i = 0; i < parts.Count; i++) {
            if (parts[i] is Scenery) still = quality.KeepsScenery;
            else if (parts[i] is Animator or Body) still = false;
            if (moving || parts[i] is not Body { Enabled: true } body || !Interpolation.TryGetOffset(body, out var own)) continue;
            Gather(node, own, moving: true, still: false, layer);
            return;
        }
        for (int i = 0; i < parts.Count; i++) {
            if (!parts[i].Enabled) continue;
            // What is below a figure belongs to its panel, not to the world.
            if (parts[i] is Figure) return;
            if (parts[i] is MeshView view) {
                if (view.Mesh is { } mesh) Add(view, mesh, moving ? node.World * offset : node.World, still, 1u << layer);
            }
            else if (parts[i] is FlatView flat) flats.Add(flat, moving ? Vector3.Transform(node.Position, offset) - node.Position : default);
        }
        for (int i = 0; i < node.Children.Count; i++) Gather(node.Children[i], offset, moving, still, layer);
    }

    private static void Add(MeshView view, Mesh mesh, in Matrix4x4 place, bool still, uint layerBit) {
        var placed = new PlacedMesh(mesh, view.Material, place, view.CastsShadow && (casters & layerBit) != 0, view.Outlined, (unshadowed & layerBit) != 0);
        if (still && view is { Material: { Kind: "clay" or "glow", ShowsThrough: false }, ShadowSlots: null }) {
            scenery.Add(placed);
            return;
        }
        // Nobody misses a shadow in a crowd.
        if (quality.KeepsScenery && meshes.HasCrowdOf(placed)) placed = placed with { CastsShadow = false };
        if (!AddIfSeen(placed)) return;
        if (placed.CastsShadow && quality.KeepsScenery) scenery.MarkShadow(placed, ViewProjection, toLight, pixels);
        if (view.ShadowSlots is not { } slots) return;
        foreach (var slot in slots) meshes.Add(placed with { Material = slot, CastsShadow = false, Outlined = false, Unshadowed = false });
    }

    private static bool AddIfSeen(in PlacedMesh thing) {
        var place = thing.Place;
        float x = new Vector3(place.M11, place.M12, place.M13).LengthSquared();
        float y = new Vector3(place.M21, place.M22, place.M23).LengthSquared();
        float z = new Vector3(place.M31, place.M32, place.M33).LengthSquared();
        float scale = MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
        // What stands beside the picture may still throw its shadow into it.
        if (!Camera.Sees(ViewProjection, size, place.Translation, thing.Mesh.Reach * scale + PlacedMesh.LongestShadow)) return false;
        if (IsInPicture(thing)) {
            meshes.Add(thing);
            if (thing.Material.ShowsThrough) meshes.AddThrough(thing);
            hasThrough |= thing.Material.ShowsThrough;
        }
        else if (thing.CastsShadow) meshes.AddShadow(thing);
        return true;
    }

    /// <summary>By the box around the mesh, with a margin for its outline.</summary>
    private static bool IsInPicture(in PlacedMesh thing) {
        const float Edge = 1.01f;
        var (middle, half) = thing.BoxIn(ViewProjection);
        return MathF.Abs(middle.X) - half.X < Edge && MathF.Abs(middle.Y) - half.Y < Edge;
    }
}
