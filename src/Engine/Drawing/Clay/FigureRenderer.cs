using SkiaSharp;

namespace Lanternwood.Engine;

/// <summary>Draws models for the canvases, before each frame: every <see cref="Figure"/> that is seen, and portraits once.</summary>
internal static class FigureRenderer {
    private const int LargestTarget = 2048;
    /// <summary>Screen pixels.</summary>
    private const float OutlineWidth = 1.6f;
    private const float PortraitYaw = 14, PortraitPitch = 6, PortraitZoom = 0.94f;

    private sealed class Shown(Figure figure) {
        public readonly Figure Figure = figure;
        public Target? Target;
        public Vector2 Pixels;
        public bool Requested, IsCovered;
    }

    private static readonly List<Shown> shown = [];
    private static Stage? stage;
    /// <summary>Of the last portrait: to make a target takes some 20 ms, and many portraits have the same size.</summary>
    private static Target? portrait;

    /// <summary>The figure's picture, if it has been drawn; asks for it in the next frame too.</summary>
    public static AtlasRegion? Request(Figure figure, Vector2 pixels) {
        var entry = EntryOf(figure);
        entry.Pixels = pixels;
        entry.Requested = true;
        entry.IsCovered = false;
        // A framebuffer has its first row at the bottom.
        return entry.Target is { } target ? new AtlasRegion(target.Texture, Vector2.UnitY, Vector2.UnitX) : null;
    }

    /// <summary>The figures requested so far are hidden: they keep their last picture.</summary>
    public static void CoverAll() {
        foreach (var entry in shown) entry.IsCovered = true;
    }

    public static void DrawFigures() {
        for (int i = shown.Count - 1; i >= 0; i--) {
            var entry = shown[i];
            if (!entry.Requested || entry.Figure.Gone) {
                entry.Target?.Unload();
                shown.RemoveAt(i);
            }
            else if (!entry.IsCovered || entry.Target is null) Draw(entry);
            entry.Requested = false;
        }
    }

    /// <summary>
    /// A model at rest, or one part with all that hangs on it: what <see cref="FinishPortrait"/> makes a picture of that size from.
    /// </summary>
    public static byte[] DrawPortrait(Model model, ModelPart? only, int size) {
        stage ??= new();
        stage.Begin(PortraitYaw, PortraitPitch);
        foreach (var part in model.Parts) {
            if (part.Mesh is { } mesh && (only is null || part.HangsOn(only))) stage.Add(mesh, new() { Kind = part.Material }, part.RestPose);
        }
        if (stage.IsEmpty) return [];
        int large = LargeSize(size);
        if (portrait?.Width != large) {
            ForgetPortrait();
            portrait = new(large, large);
        }
        stage.Draw(portrait, stage.Measure(), PortraitZoom, OutlineWidth * Stage.Supersampling);
        return portrait.Read();
    }

    /// <summary>No more are asked for at present.</summary>
    public static void ForgetPortrait() {
        portrait?.Unload();
        portrait = null;
    }

    /// <summary>Premultiplied, with a transparent edge of one pixel. On any thread.</summary>
    public static SKBitmap FinishPortrait(byte[] drawn, int size) {
        var pixels = new SKBitmap(new SKImageInfo(size + 2, size + 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.Erase(SKColors.Transparent);
        if (drawn.Length == 0) return pixels;
        using var image = SKImage.FromPixelCopy(pixels.Info.WithSize(LargeSize(size), LargeSize(size)), drawn);
        using var canvas = new SKCanvas(pixels);
        canvas.DrawImage(image, SKRect.Create(1, 1, size, size), new SKSamplingOptions(SKFilterMode.Linear));
        return pixels;
    }

    private static int LargeSize(int size) => Math.Min(size * Stage.Supersampling, LargestTarget);

    public static void Close() {
        foreach (var entry in shown) entry.Target?.Unload();
        shown.Clear();
        ForgetPortrait();
        stage?.Unload();
        stage = null;
    }

    private static Shown EntryOf(Figure figure) {
        foreach (var entry in shown) {
            if (entry.Figure == figure) return entry;
        }
        shown.Add(new(figure));
        return shown[^1];
    }

    private static void Draw(Shown entry) {
        var figure = entry.Figure;
        stage ??= new();
        figure.Framing ??= MeasureAtRest(stage, figure);
        stage.Begin(figure.Yaw, figure.Pitch);
        bool isComplete = GatherChildren(stage, figure.Node, Matrix4x4.Identity) && figure.Framing is not null;
        int width = Math.Clamp((int)entry.Pixels.X * Stage.Supersampling, 1, LargestTarget);
        int height = Math.Clamp((int)entry.Pixels.Y * Stage.Supersampling, 1, LargestTarget);
        if (!isComplete || entry.Target?.Width != width || entry.Target.Height != height) {
            entry.Target?.Unload();
            entry.Target = null;
        }
        if (!isComplete) return;
        entry.Target ??= new(width, height);
        stage.Draw(entry.Target, figure.Framing!.Value, figure.Zoom, OutlineWidth * Stage.Supersampling);
    }

    /// <summary>
    /// Around all its models as they were built, whatever clip moves or hides their parts now. None while a mesh is still being made.
    /// </summary>
    private static Area? MeasureAtRest(Stage onto, Figure figure) {
        onto.Begin(figure.Yaw, figure.Pitch);
        foreach (var view in figure.Node.GetAllBelow<ModelView>()) {
            if (view.Model is not { } model) continue;
            var place = Matrix4x4.CreateScale(model.Scale);
            for (var node = view.Node; node != figure.Node; node = node.Parent!) place *= LocalPose(node);
            foreach (var part in model.Parts) {
                if (part.Mesh is not { } mesh) return null;
                onto.Add(mesh, view.Material, part.RestPose * place);
            }
        }
        return onto.IsEmpty ? null : onto.Measure();
    }

    /// <summary>By local poses, so that a panel that unfolds does not distort them. False while a mesh is still being made.</summary>
    private static bool GatherChildren(Stage onto, Node parent, in Matrix4x4 above) {
        bool isComplete = true;
        for (int i = 0; i < parent.Children.Count; i++) {
            var node = parent.Children[i];
            if (!node.Active) continue;
            var place = LocalPose(node) * above;
            if (node.Get<MeshView>() is { Enabled: true } view) {
                if (view.Mesh is { } mesh) onto.Add(mesh, view.Material, place);
                else isComplete = false;
            }
            isComplete &= GatherChildren(onto, node, place);
        }
        return isComplete;
    }

    private static Matrix4x4 LocalPose(Node node) {
        var pose = Matrix4x4.CreateScale(node.LocalScale) * Matrix4x4.CreateFromQuaternion(node.LocalRotation);
        pose.Translation = node.LocalPosition;
        return pose;
    }
}
