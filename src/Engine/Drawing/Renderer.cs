using System.Diagnostics;

namespace Lanternwood.Engine;

/// <summary>Draws the scene as the main camera sees it, then lets the 2D graphics draw over it. Reads the scene, never changes it.</summary>
public static unsafe class Renderer {
    private static readonly Color frame = new(14 / 255f, 18 / 255f, 34 / 255f);
    private static readonly Vector3 defaultToLight = Space.Normalize(new Vector3(-0.5f, 1.1f, -0.35f));

    /// <summary>The world is drawn at least so many pixels wide, so that a small window stays sharp on a slow machine.</summary>
    private const int MinWidth = 405;

    private static readonly SceneryPicture scenery = new();
    private static readonly VisibleScene visible = new(scenery);
    private static readonly MeshBatches sceneryMeshes = new();
    private static readonly Floors floors = new();
    private static readonly FlatShadows flatShadows = new();
    private static Target? world;
    private static ShadowMap? shadows;
    private static Quality quality = Quality.Levels[^1];

    /// <summary>Draws over the widgets: the developer's own texts.</summary>
    public static Action? Overlay { get; set; }

    /// <summary>Where the picture lies in the window or file being drawn, in its pixels from the lower left.</summary>
    public static (int X, int Y, int Width, int Height) Area { get; private set; }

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
    public static int Calls => visible.Meshes.Calls;
    public static int Instances => visible.Meshes.Instances;
    public static int Triangles => visible.Meshes.Triangles;

    /// <summary>The world's last picture lacks some that were not made yet.</summary>
    internal static bool IsMissingPictures => visible.Flats.IsMissingPictures;

    public static Quality Quality {
        get => quality;
        set {
            if (quality == value) return;
            quality = value;
            UnloadResources();
        }
    }

    /// <summary>Tests open another window afterwards. That one draws no ground, since the buffers of meshes stay behind.</summary>
    internal static void Close() {
        CanvasView.Close();
        FigureRenderer.Close();
        UnloadResources();
        visible.Flats.Unload();
        visible.Meshes.Unload();
        sceneryMeshes.Unload();
        Shaders.Unload(all: true);
    }

    private static void UnloadResources() {
        Shaders.Unload(all: false);
        floors.Unload();
        scenery.Unload();
        shadows?.Unload();
        shadows = null;
        world?.Unload();
        world = null;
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
        // A file waits for all of its pictures, the window for none.
        Pictures.DrawPortraits(all: into is not null);
        Pictures.Upload(all: into is not null);
        FigureRenderer.DrawFigures();
        var shown = Camera.Main is { } camera ? DrawWorld(camera) : null;
        if (into is null) Gl.BindFramebuffer(Gl.Framebuffer, 0);
        else into.Begin();
        Gl.ClearTo(frame);
        Gl.Viewport(Area.X, Area.Y, Area.Width, Area.Height);
        if (shown is { } view) ShowWorld(view);
        CanvasView.DrawOverlay(Area.Height / Camera.ScreenHeight);
        Overlay?.Invoke();
    }

    /// <summary>Draws the world into a picture of its own.</summary>
    /// <returns>What <see cref="ShowWorld"/> needs; null while the world is hidden.</returns>
    private static Viewpoint? DrawWorld(Camera camera) {
        var view = ViewpointOf(camera);
        FitTargets(view.Drawn.Size);
        long start = Stopwatch.GetTimestamp();
        visible.Gather(view);
        Gathering = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        Gl.BeginOpaque();
        var onScenery = PrepareScenery(view);
        if (IsWorldHidden) return null;
        var pass = onScenery ?? IncludeScenery(view);
        if (pass.Shadows is { } map) DrawShadows(visible.Meshes, map);
        world!.Begin();
        if (onScenery is null) DrawBackground(camera);
        else scenery.Show(Shaders.Get("scenery"), view.Drawn, world);
        DrawClay(visible.Meshes, pass);
        if (onScenery is null) DrawLand(pass);
        DrawFloors("pond", pass, wet: true);
        if (quality.Outlines) DrawOutlines(pass);
        DrawTransparent(pass);
        return view;
    }

    private static Viewpoint ViewpointOf(Camera camera) {
        Interpolation.Begin();
        var viewProjection = Interpolation.ViewProjection(camera);
        if (quality.KeepsScenery) viewProjection = scenery.Steady(camera, viewProjection);
        float scale = MathF.Max(quality.Scale, MathF.Min((float)MinWidth / Area.Width, 1));
        var seen = PixelArea.Of(viewProjection, new((int)(Area.Width * scale), (int)(Area.Height * scale)));
        return new(camera, viewProjection, seen, quality.KeepsScenery ? seen.Whole : seen, -Projector.Main?.Node.Forward ?? defaultToLight);
    }

    /// <summary>Makes the world's picture and its shadow map anew if another size is wanted.</summary>
    private static void FitTargets(Vector2 size) {
        if (world is null || world.Width != (int)size.X || world.Height != (int)size.Y) {
            world?.Unload();
            world = new((int)size.X, (int)size.Y, readsDepth: quality.KeepsScenery);
        }
        int texels = Math.Min(quality.ShadowSize, Projector.Main?.TextureSize ?? int.MaxValue);
        if (texels == (shadows?.Height ?? 0)) return;
        shadows?.Unload();
        shadows = texels > 0 ? new(texels / 2, texels) : null;
    }

    /// <summary>Bakes the floors, and draws what is outdated in the scenery's picture.</summary>
    /// <returns>How all else is drawn onto that picture; null as long as it is not ready, and where none is kept.</returns>
    private static Viewpoint? PrepareScenery(in Viewpoint view) {
        float density = MathF.Max(Area.Width, view.Seen.Size.X * 0.75f) * Camera.ScreenHeight / Camera.ScreenWidth / (2 * view.Camera.Size);
        // While the world is hidden this is spread over frames, so that none takes long.
        IsDrawingScenery = floors.Bake(visible.Meshes, Shaders.Get("paint"), view.Camera, density) && IsWorldHidden;
        if (IsDrawingScenery || !quality.KeepsScenery || shadows is null || !floors.Any || Lamp.Any || !SceneryPicture.Fits(view.Seen.Size))
            return null;
        int light = HashCode.Combine(floors.Signature, view.Camera.Sun, view.Camera.Sky, view.ToLight);
        bool hasChanged = scenery.Update(view, floors, light, shadows.Height);
        if (hasChanged) DrawSceneryShadows(view.ToLight);
        IsDrawingScenery = hasChanged && IsWorldHidden;
        if (IsDrawingScenery) return null;
        foreach (int band in scenery.FindOutdated(view.Drawn, IsWorldHidden)) DrawSceneryBand(view, band);
        IsDrawingScenery = !scenery.HasDrawn(view.Drawn);
        if (IsDrawingScenery || !scenery.Covers(view.Drawn)) return null;
        return view with {
            ViewProjection = scenery.ViewOf(view.Drawn),
            Shadows = scenery.MovingShadows,
            SceneryShadows = scenery.OwnShadows.Texture,
        };
    }

    private static void DrawSceneryShadows(Vector3 toLight) {
        sceneryMeshes.Clear();
        foreach (var thing in scenery.Things) sceneryMeshes.Add(thing);
        sceneryMeshes.Upload();
        scenery.OwnShadows.Aim(scenery.View, toLight);
        scenery.MovingShadows.Aim(scenery.View, toLight);
        DrawShadows(sceneryMeshes, scenery.OwnShadows);
    }

    private static void DrawSceneryBand(in Viewpoint view, int band) {
        scenery.GatherBand(band, sceneryMeshes);
        foreach (bool isInShade in (ReadOnlySpan<bool>)[false, true]) {
            var pass = view with { ViewProjection = scenery.View, Shadows = scenery.OwnShadows, SceneryShadows = scenery.BeginBand(band, isInShade) };
            Gl.ClearTo(pass.Camera.Background);
            DrawClay(sceneryMeshes, pass);
            DrawLand(pass);
        }
        Gl.Disable(Gl.ScissorTest);
    }

    /// <summary>Without the scenery's picture its meshes are drawn with the others.</summary>
    private static Viewpoint IncludeScenery(in Viewpoint view) {
        visible.AddScenery();
        shadows?.Aim(view.ViewProjection, view.ToLight);
        return view with {
            ViewProjection = view.Seen.Crop(view.ViewProjection, view.Drawn),
            Shadows = shadows,
            SceneryShadows = Gl.White,
        };
    }

    private static void DrawShadows(MeshBatches meshes, ShadowMap map) {
        map.Begin();
        Gl.ClearTo(Color.Clear);
        var shadow = Shaders.Get("shadow");
        shadow.Use();
        shadow.Set("viewProjection", map.Matrix);
        meshes.DrawShadows(quality.ShadowMeshes);
    }

    private static void DrawBackground(Camera camera) {
        Gl.ClearTo(camera.Background);
        if (CanvasView.DrawBehind(world!.Height / Camera.ScreenHeight)) Gl.BeginOpaque();
    }

    private static void DrawClay(MeshBatches meshes, in Viewpoint view) {
        view.Use("clay");
        meshes.Draw("clay", view.Level);
    }

    /// <summary>The floor, but for its water.</summary>
    private static void DrawLand(in Viewpoint view) {
        DrawFloors("ground", view, wet: false);
        // The water shader is costly: it gets only the pixels that the shore leaves open.
        DrawFloors("shore", view, wet: true);
    }

    private static void DrawFloors(string shader, in Viewpoint view, bool wet) {
        if (floors.Has(wet)) floors.Draw(visible.Meshes, view.Use(shader), wet);
    }

    private static void DrawOutlines(in Viewpoint view) {
        view.Use("outline").Set("outline", new Vector2(2 / Camera.ScreenWidth, 2 / Camera.ScreenHeight) * 1.5f);
        Gl.CullFace(Gl.Back);
        visible.Meshes.DrawOutlines(view.Level);
    }

    private static void DrawTransparent(in Viewpoint view) {
        Gl.DepthMask(Gl.False);
        Gl.Enable(Gl.Blend);
        if (visible.Meshes.HasThrough) DrawThrough(view);
        Gl.Disable(Gl.Culling);
        flatShadows.Draw(visible.Meshes, view);
        CanvasView.DrawAmongModels(view.ViewProjection, view.PixelsPerUnit);
        Gl.BlendPremultiplied();
        visible.Flats.Draw(view.Use("flat"));
        Gl.DepthMask(Gl.True);
    }

    /// <summary>Draws meshes again, half transparent and a little nearer: where they are seen anyway, that changes nothing.</summary>
    private static void DrawThrough(in Viewpoint view) {
        Gl.CullFace(Gl.Front);
        // The picture's alpha stays as it is: flat shadows count on it.
        Gl.BlendFuncSeparate(Gl.SrcAlpha, Gl.OneMinusSrcAlpha, Gl.Zero, Gl.One);
        Gl.BlendEquation(Gl.FuncAdd);
        view.Use("through");
        visible.Meshes.Draw("through", view.Level);
    }

    /// <summary>Fills the frame with its part of the world's picture, and draws the world's canvases over it.</summary>
    private static void ShowWorld(in Viewpoint view) {
        var share = view.Seen.Size / view.Drawn.Size;
        var present = Shaders.Get("present");
        present.Use();
        present.Set("part", new Vector4((view.Seen.Corner - view.Drawn.Corner) / view.Drawn.Size, share.X, share.Y));
        present.Set("texel", new Vector2(1f / world!.Width, 1f / world.Height));
        present.Texture("picture", 0, world.Texture);
        Gl.BeginFlat();
        Gl.Disable(Gl.Blend);
        Gl.DrawWholeTarget();
        CanvasView.DrawWorld(view.ViewProjection, Area.Height / (2 * view.Camera.Size));
    }
}
