namespace Lanternwood.Engine;

/// <summary>
/// Collects what the canvases show as one list of quads, cut into as few drawing calls as textures and masks allow. Sizes are in the units of
/// the node that is being painted.
/// </summary>
public sealed class Painter {
    /// <summary>The hue of what is switched off; the shader gives the same to pictures.</summary>
    private static readonly Color slate = new(0.72f, 0.8f, 1);

    internal struct Call {
        public int First, Count;
        /// <summary>0 for boxes.</summary>
        public uint Texture;
        public Vector4 Clip;
        public float ClipRadius;
    }

    internal const int MostQuads = 2048;
    /// <summary>Along a side: for less, four quads cost more than they save.</summary>
    private const float SmallestHole = 40;
    internal static readonly Vector4 NoClip = new(0, 0, 1e9f, 1e9f);

    private readonly Action<Painter> send;
    internal readonly CanvasVertex[] Vertices = new CanvasVertex[MostQuads * 4];
    internal readonly List<Call> Calls = [];
    internal int Quads;
    /// <summary>The area of what could not be painted because it is still being made, in the units of its nodes.</summary>
    internal float MissingArea;

    private Vector3 origin, across, up;
    private float alpha = 1, squash = 1;
    private Vector3 shift;
    private bool grey;
    private Vector4 clip = NoClip;
    private float clipRadius, canvasScale = 1, detail = 1;
    private Material? material;
    private Canvas canvas = null!;

    /// <param name="send">Draws and forgets what has been collected.</param>
    internal Painter(Action<Painter> send) => this.send = send;

    /// <summary>A height in the node moved to the nearest row of pixels, so that small letters stand sharp.</summary>
    internal float SnapToPixelRow(float y) {
        if (canvas.InWorld || across.Y != 0 || up.Y <= 0 || squash != 1) return y;
        float perUnit = detail / canvasScale;
        return (MathF.Round((origin.Y + up.Y * y) * perUnit) / perUnit - origin.Y) / up.Y;
    }

    /// <summary>A point in the node moved to the nearest corner of a pixel.</summary>
    internal Vector2 SnapToPixel(Vector2 point) {
        if (canvas.InWorld || across.Y != 0 || across.X <= 0 || squash != 1) return point;
        float perUnit = detail / canvasScale;
        return new((MathF.Round((origin.X + across.X * point.X) * perUnit) / perUnit - origin.X) / across.X, SnapToPixelRow(point.Y));
    }

    /// <summary>Screen pixels that one unit of the node covers.</summary>
    internal float PixelsPerUnit => up.Length() * detail / canvasScale;

    /// <summary>Pixels that one unit of the node covers, roughly: what texts and pictures are made for.</summary>
    public float Detail { get; private set; } = 1;
    private float PixelSize => 1 / MathF.Max(Detail, 0.01f);

    internal void Paint(Canvas canvas, float pixelsPerWorldUnit) {
        this.canvas = canvas;
        canvasScale = MathF.Max(canvas.Node.Scale.Y, 1e-6f);
        detail = pixelsPerWorldUnit * canvasScale;
        alpha = squash = 1;
        shift = canvas.InWorld ? Interpolation.Shift(canvas.Node) : default;
        grey = false;
        clip = NoClip;
        for (var above = canvas.Node.Parent; above is not null; above = above.Parent) {
            if (above.Get<Group>() is { Enabled: true } group) alpha *= group.Alpha;
        }
        Visit(canvas.Node);
    }

    internal void Send() {
        if (Quads > 0) send(this);
        Quads = 0;
        Calls.Clear();
    }

    private void Visit(Node node) {
        if (!node.ActiveInTree) return;
        float alphaBefore = alpha;
        float squashBefore = squash;
        float radiusBefore = clipRadius;
        var (shiftBefore, greyBefore, clipBefore) = (shift, grey, clip);
        var parts = node.ComponentList;
        for (int i = 0; i < parts.Count; i++) {
            var part = parts[i];
            if (!part.Enabled) continue;
            if (part is Group group) alpha *= group.Alpha;
            else if (part is Control control) {
                if (control.LooksOff) grey = true;
                if (control.Squash != 1) Squash(node, control.Squash);
            }
            else if (part is Canvas inner && inner != canvas && inner.Apart) return;
        }
        if (alpha > 0.002f) {
            for (int i = 0; i < parts.Count; i++) {
                if (parts[i] is Graphic { Enabled: true } graphic) Paint(node, graphic);
            }
            for (int i = 0; i < parts.Count; i++) {
                if (parts[i] is Mask { Enabled: true } mask) Clip(node, mask);
            }
            bool isList = clip != NoClip && node.Get<LayoutGroup>() is not null;
            for (int i = 0; i < node.Children.Count; i++) {
                if (!isList || !IsScrolledAway(node.Children[i])) Visit(node.Children[i]);
            }
        }
        (alpha, squash, shift, grey, clip, clipRadius) = (alphaBefore, squashBefore, shiftBefore, greyBefore, clipBefore, radiusBefore);
    }

    /// <summary>Culls the rows of a long list. A row may draw up to half its size beyond its rectangle.</summary>
    private bool IsScrolledAway(Node row) {
        if (row.Rect is not { } rect || row.Get<LayoutFree>() is not null) return false;
        var middle = (row.ToWorld(new((rect.Min + rect.Max) / 2, 0)) * squash + shift).AsVector2();
        var gap = Vector2.Abs(middle - new Vector2(clip.X, clip.Y)) - new Vector2(clip.Z, clip.W);
        var reach = rect.Size * row.Scale.AsVector2();
        return gap.X > reach.X || gap.Y > reach.Y;
    }

    private void Paint(Node node, Graphic graphic) {
        if (graphic.Color.A * alpha <= 0.002f || (graphic.Optional && Renderer.Quality == Quality.Levels[0])) return;
        var world = node.World;
        origin = world.Translation * squash + shift;
        across = new Vector3(world.M11, world.M12, world.M13) * squash;
        up = new Vector3(world.M21, world.M22, world.M23) * squash;
        // Detail changes in steps, so that a pulsing widget does not rasterize its glyphs again.
        float scale = new Vector3(world.M21, world.M22, world.M23).Length() / canvasScale;
        Detail = detail * (scale > 1.45f ? MathF.Pow(2, MathF.Round(MathF.Log2(scale))) : scale < 0.35f ? 0.5f : 1);
        material = graphic.Material;
        try { graphic.Paint(this); }
        catch (Exception error) { Log.Exception(error, node.Path); }
    }

    private void Squash(Node node, float by) {
        var middle = node.Rect is { } rect ? node.ToWorld(new((rect.Min + rect.Max) / 2, 0)) : node.Position;
        shift += middle * squash * (1 - by);
        squash *= by;
    }

    private void Clip(Node node, Mask mask) {
        // In the world planes lean; masks are for the overlay.
        if (canvas.InWorld || node.Rect is not { } rect) return;
        Vector3 a = node.ToWorld(new(rect.Min, 0)) * squash + shift;
        Vector3 b = node.ToWorld(new(rect.Max, 0)) * squash + shift;
        var min = Vector2.Max(new(clip.X - clip.Z, clip.Y - clip.W), Vector2.Min(new(a.X, a.Y), new(b.X, b.Y)));
        var max = Vector2.Min(new(clip.X + clip.Z, clip.Y + clip.W), Vector2.Max(new(a.X, a.Y), new(b.X, b.Y)));
        var half = Vector2.Max((max - min) / 2, Vector2.Zero);
        clip = new((min + max) / 2, half.X, half.Y);
        clipRadius = MathF.Min(mask.Radius * squash, MathF.Min(half.X, half.Y));
    }

    /// <summary>A picture, a frame or (none) a plain rectangle.</summary>
    public void Picture(Picture? picture, Vector2 min, Vector2 max, Color color, Fill fill = Fill.Whole, float amount = 1, bool backwards = false) {
        if (material is { Kind: "hole" } hole) {
            // A ring so wide that only its inner edge is ever seen.
            const float far = 4000;
            var middle = new Vector2(hole["x"], hole["y"]);
            Whole(new(min, max, min - middle, max - middle, color, color, new(far, far, far, far - hole["radius"]), 0));
            return;
        }
        if (picture is null) {
            AddFilled(Box(min, max, 0, color, color, 0, 0), fill, amount, backwards);
            return;
        }
        if (picture.Parts is { } parts) {
            Vector2 whole = max - min;
            Vector2 middle = (min + max) / 2;
            foreach (var (part, share, shift) in parts) {
                Vector2 place = middle + whole * shift;
                Vector2 half = whole * share / 2;
                Picture(part, place - half, place + half, color, fill, amount, backwards);
            }
            return;
        }
        if (picture.Frame is { } layers) {
            // A bar's end stays round: it gets shorter instead of being cut.
            Shorten(ref min, ref max, fill, amount, backwards);
            for (int i = 0; i < layers.Length; i++) {
                var layer = layers[i];
                layer.Place(min, max, out var from, out var to);
                if (to.X <= from.X || to.Y <= from.Y) continue;
                var box = Box(from, to, layer.Radius, layer.Top * color, layer.Bottom * color, layer.Ring, layer.Soft);
                if (fill == Fill.Radial) AddFilled(box, fill, amount, backwards);
                else if (FindHole(layers, i, color) is { } inner) {
                    inner.PlaceInside(min, max, PixelSize, out from, out to);
                    Around(box, from, to);
                }
                else Whole(box);
            }
            return;
        }
        var size = max - min;
        float scale = picture.Edges == default ? MathF.Max(MathF.Abs(size.X) / picture.Width, MathF.Abs(size.Y) / picture.Height) : 1;
        if (Pictures.RegionOf(picture, scale * Detail) is not { } region) {
            Miss(size);
            return;
        }
        if (picture.IsOpaque && fill == Fill.Whole && CoversScreen(min, max, color)) DropCovered();
        if (picture.Edges == default) AddFilled(Sprite(region, min, max, Vector2.Zero, Vector2.One, color), fill, amount, backwards);
        else NineSlice(picture, region, min, max, color);
    }

    private bool CoversScreen(Vector2 min, Vector2 max, Color color) {
        if (canvas.InWorld || color.A * alpha < 1 || material is not null || clip != NoClip || across.Y != 0) return false;
        var low = origin + across * min.X + up * min.Y;
        var high = origin + across * max.X + up * max.Y;
        return low is { X: <= 0, Y: <= 0 } && high is { X: >= Canvas.Width, Y: >= Canvas.Height };
    }

    /// <summary>Software drawing pays for every hidden pixel.</summary>
    private void DropCovered() {
        Quads = 0;
        Calls.Clear();
        MissingArea = 0;
        FigureRenderer.CoverAll();
    }

    internal void Miss(Vector2 size) => MissingArea += MathF.Abs(size.X * size.Y);

    private void NineSlice(Picture picture, in AtlasRegion region, Vector2 min, Vector2 max, Color color) {
        var e = picture.Edges;
        float fit = MathF.Min(1, MathF.Min((max.X - min.X) / MathF.Max(e.X + e.Z, 1), (max.Y - min.Y) / MathF.Max(e.Y + e.W, 1)));
        ReadOnlySpan<float> x = [min.X, min.X + e.X * fit, max.X - e.Z * fit, max.X];
        ReadOnlySpan<float> u = [0, e.X / picture.Width, 1 - e.Z / picture.Width, 1];
        ReadOnlySpan<float> y = [min.Y, min.Y + e.W * fit, max.Y - e.Y * fit, max.Y];
        ReadOnlySpan<float> v = [0, e.W / picture.Height, 1 - e.Y / picture.Height, 1];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    Whole(Sprite(region, new(x[column], y[row]), new(x[column + 1], y[row + 1]),
                        new(u[column], v[row]), new(u[column + 1], v[row + 1]), color));
    }

    internal void Texture(in AtlasRegion region, Vector2 min, Vector2 max, Color color) => Letter(region, min, max, color, color);

    internal void Letter(in AtlasRegion region, Vector2 min, Vector2 max, Color top, Color bottom) =>
        Whole(Sprite(region, min, max, Vector2.Zero, Vector2.One, top) with { Bottom = bottom });

    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Color color) {
        var brush = Box(Vector2.Zero, Vector2.One, 0, color, color, 0, 0) with { Shape = new(1e6f, 1e6f, 0, 0) };
        Quad(brush, a, b, c, c);
    }

    private Brush Box(Vector2 min, Vector2 max, float radius, Color top, Color bottom, float ring, float soft) {
        Vector2 half = (max - min) / 2;
        Vector2 middle = (max + min) / 2;
        // The edge is smoothed across a pixel, so the quad must reach a little further.
        var reach = half + new Vector2(soft + PixelSize);
        return new(middle - reach, middle + reach, -reach, reach, top, bottom,
            new(half, MathF.Min(radius, MathF.Min(half.X, half.Y)), soft > 0 ? -soft : ring), 0);
    }

    private Brush Sprite(in AtlasRegion region, Vector2 min, Vector2 max, Vector2 from, Vector2 to, Color color) {
        Vector2 size = region.Max - region.Min;
        // Atlas pages have their first row at the top.
        Vector2 uvMin = new(region.Min.X + size.X * from.X, region.Max.Y - size.Y * from.Y);
        Vector2 uvMax = new(region.Min.X + size.X * to.X, region.Max.Y - size.Y * to.Y);
        return new(min, max, uvMin, uvMax, color, color, new(IsGrey ? 1 : 0, material?.Kind == "glow" ? 1 : 0, -1, 0), region.Texture);
    }

    private bool IsGrey => grey || material?.Kind == "grey";

    private void Whole(in Brush brush) => Rectangle(brush, brush.Min, brush.Max);

    /// <summary>The layer inside which nothing of this one is seen: itself if it is hollow, or the next one that hides it.</summary>
    private FrameLayer? FindHole(FrameLayer[] layers, int index, Color color) {
        // The seams of a turned hole would show.
        if (across.Y != 0) return null;
        if (layers[index].Ring > 0) return layers[index];
        if (color.A * alpha < 1) return null;
        for (int i = index + 1; i < layers.Length; i++) {
            if (layers[i].IsOpaque) return layers[i];
        }
        return null;
    }

    /// <summary>All but a hole. A large panel is mostly hidden by its own upper layers, and software drawing pays for every hidden pixel.</summary>
    private void Around(in Brush brush, Vector2 from, Vector2 to) {
        from = Vector2.Clamp(from, brush.Min, brush.Max);
        to = Vector2.Clamp(to, brush.Min, brush.Max);
        if (to.X - from.X < SmallestHole || to.Y - from.Y < SmallestHole) {
            Whole(brush);
            return;
        }
        Rectangle(brush, brush.Min, new(brush.Max.X, from.Y));
        Rectangle(brush, new(brush.Min.X, from.Y), new(from.X, to.Y));
        Rectangle(brush, new(to.X, from.Y), new(brush.Max.X, to.Y));
        Rectangle(brush, new(brush.Min.X, to.Y), brush.Max);
    }

    private void Rectangle(in Brush brush, Vector2 min, Vector2 max) => Quad(brush, min, new(min.X, max.Y), max, new(max.X, min.Y));

    private void AddFilled(in Brush brush, Fill fill, float amount, bool backwards) {
        if (fill == Fill.Radial && amount < 1) {
            Radial(brush, amount, backwards);
            return;
        }
        Vector2 min = brush.Min;
        Vector2 max = brush.Max;
        Shorten(ref min, ref max, fill, amount, backwards);
        Rectangle(brush, min, max);
    }

    private static void Shorten(ref Vector2 min, ref Vector2 max, Fill fill, float amount, bool backwards) {
        Vector2 size = max - min;
        switch (fill) {
            case Fill.Horizontal when backwards: min.X = max.X - size.X * amount; break;
            case Fill.Horizontal: max.X = min.X + size.X * amount; break;
            case Fill.Vertical when backwards: min.Y = max.Y - size.Y * amount; break;
            case Fill.Vertical: max.Y = min.Y + size.Y * amount; break;
        }
    }

    /// <summary>A part of the rectangle that opens like a fan, clockwise from the top.</summary>
    private void Radial(in Brush brush, float amount, bool backwards) {
        Vector2 half = (brush.Max - brush.Min) / 2;
        Vector2 middle = (brush.Max + brush.Min) / 2;
        float end = amount * 8;
        float at = 0;
        var last = Edge(0);
        while (at < end - 1e-4f) {
            // Corners of the square lie at every odd eighth of the turn.
            float next = MathF.Min(at < 1 ? 1 : at + 2 - (at + 1) % 2, end);
            var point = Edge(next);
            Quad(brush, middle, last, point, point);
            last = point;
            at = next;
        }

        Vector2 Edge(float eighths) {
            var (sin, cos) = MathF.SinCos(eighths * MathF.PI / 4);
            var direction = new Vector2(backwards ? -sin : sin, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return middle + direction * half;
        }
    }

    private void Quad(in Brush brush, Vector2 a, Vector2 b, Vector2 c, Vector2 d) {
        if (Quads == MostQuads) Send();
        if (Calls.Count > 0 && Continues(Calls[^1], brush.Texture)) Calls[^1] = Calls[^1] with { Count = Calls[^1].Count + 1 };
        else Calls.Add(new Call { First = Quads, Count = 1, Texture = brush.Texture, Clip = clip, ClipRadius = clipRadius });
        int at = Quads * 4;
        Quads++;
        SetVertex(ref Vertices[at], brush, a);
        SetVertex(ref Vertices[at + 1], brush, b);
        SetVertex(ref Vertices[at + 2], brush, c);
        SetVertex(ref Vertices[at + 3], brush, d);
    }

    private bool Continues(in Call call, uint texture) => call.Clip == clip && call.ClipRadius == clipRadius && call.Texture == texture;

    private void SetVertex(ref CanvasVertex vertex, in Brush brush, Vector2 place) {
        var share = (place - brush.Min) / (brush.Max - brush.Min);
        vertex.Position = origin + across * place.X + up * place.Y;
        vertex.Uv = brush.UvMin + (brush.UvMax - brush.UvMin) * share;
        var color = brush.Top == brush.Bottom ? brush.Top : Color.Lerp(brush.Bottom, brush.Top, share.Y);
        if (brush.Shape.Z >= 0 && IsGrey) {
            float light = color.R * 0.3f + color.G * 0.59f + color.B * 0.11f;
            color = new(light * slate.R, light * slate.G, light * slate.B, color.A);
        }
        vertex.Color = color.WithAlpha(color.A * alpha).Packed;
        vertex.Shape = brush.Shape;
    }
}
