namespace Lanternwood.Engine;

/// <summary>Has the workers make what a tree will need when it is first drawn.</summary>
public static class Preload {
    public static void Request(Node tree) {
        foreach (var view in tree.GetAllBelow<ModelView>(inactive: true)) view.Model?.Prepare();
        foreach (var figure in tree.GetAllBelow<Figure>(inactive: true)) figure.Model?.Prepare();
        float detail = Renderer.Area.Height / Canvas.Height;
        foreach (var image in tree.GetAllBelow<Image>(inactive: true)) {
            if (image.Picture is { } picture && SizeOf(image.Node) is { X: > 0, Y: > 0 } size && detail > 0)
                Request(picture, size, detail, image.KeepShape);
        }
    }

    /// <summary>As it will be on the screen: a tree that nobody has made yet lies on no canvas.</summary>
    private static Vector2 SizeOf(Node? node) =>
        node?.Rect is { } rect ? (rect.AnchorMax - rect.AnchorMin) * SizeOf(node.Parent) + rect.SizeDelta : new(Canvas.Width, Canvas.Height);

    /// <param name="size">In virtual pixels.</param>
    public static void Request(Picture picture, Vector2 size) => Request(picture, size, Renderer.Area.Height / Canvas.Height, keepShape: false);

    private static void Request(Picture picture, Vector2 size, float detail, bool keepShape) {
        foreach (var (part, share, _) in picture.Parts ?? []) Request(part, size * share, detail, keepShape);
        if (picture.Parts is not null || picture.Frame is not null) return;
        var stretch = size / new Vector2(picture.Width, picture.Height);
        float scale = keepShape ? MathF.Min(stretch.X, stretch.Y) : MathF.Max(stretch.X, stretch.Y);
        Pictures.RegionOf(picture, (picture.Edges == default ? scale : 1) * detail);
    }
}
