using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Lanternwood.Engine;

/// <summary>
/// Pictures by resource path: drawings (.svg), frames (.frame) and portraits of models (.clay). Pixels are made in the
/// background at the size the window needs; until they are there nothing is drawn.
/// </summary>
public static class Pictures {
    /// <summary>A picture's pixels at about one size: half or double the size has its own.</summary>
    private sealed class Raster {
        public AtlasRegion Region;
        public float Scale;
        public int Generation = -1;
        public bool Waiting;

        public bool IsValid => Generation >= Atlas.OldestGeneration;
    }

    /// <summary>A line of Pictures.txt: a name, or a prefix if it ended with a star, and the pictures it is composed of.</summary>
    private sealed record Alias(string Name, bool IsPrefix, string[] Parts) {
        public bool Matches(string path) => path.StartsWith(Name, StringComparison.OrdinalIgnoreCase) && (IsPrefix || path.Length == Name.Length);
    }

    /// <summary>Rasterized pixels waiting for upload.</summary>
    private sealed record Rasterized(Raster Raster, float Scale, SKBitmap Pixels);

    /// <summary>The picture of a model that is to be drawn.</summary>
    private sealed record Portrait(Picture Picture, Raster Raster, float Scale) {
        public int Size => Math.Max((int)MathF.Ceiling(Picture.Width * Scale), 1);
        public string CacheName => $"{Picture.Name} portrait {Size}";
    }

    private static readonly Dictionary<string, Picture?> known = new(StringComparer.OrdinalIgnoreCase);
    private static List<Alias>? aliases;
    private static readonly ConcurrentQueue<Rasterized> rasterized = [];
    /// <summary>Portraits whose meshes are made; only the window's thread can draw them.</summary>
    private static readonly ConcurrentQueue<Portrait> portraits = [];
    private static int pending;
    /// <summary>Milliseconds of a frame.</summary>
    private const double MostUploading = 3;

    /// <summary>Some pictures are not there yet.</summary>
    public static bool Busy => Volatile.Read(ref pending) > 0;

    internal static void Reset() {
        lock (known) {
            known.Clear();
            aliases = null;
        }
        Fields.Asset(Load, Missing);
    }

    private static List<Alias> Aliases() {
        if (aliases is not null) return aliases;
        aliases = [];
        foreach (string line in (Resources.Text("Pictures", ".txt") ?? "").Split('\n')) {
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is [var name and not "#", .. var parts]) aliases.Add(new(name.TrimEnd('*'), name.EndsWith('*'), parts));
        }
        return aliases;
    }

    /// <summary>Null, without a log line, if there is no such file.</summary>
    public static Picture? Load(string path) {
        lock (known) {
            if (known.TryGetValue(path, out var picture)) return picture;
            if (Resources.File(path, ".svg") is not null) picture = ReadSvgHeader(path);
            else if (Resources.Text(path, ".frame") is { } text) picture = FrameLayer.Read(path, text);
            else if (PortraitOf(path) is { } portrait) picture = portrait;
            else if (Aliases().Find(alias => alias.Matches(path)) is { } alias) picture = Composite(path, alias.Parts);
            known[path] = picture;
            return picture;
        }
    }

    /// <summary>"Model/Hero/Alice" is the whole figure, "Model/Hero/Alice@face" its head if it has one.</summary>
    private static Picture? PortraitOf(string path) {
        const string Face = "@face", Head = "head";
        const int Size = 256;
        bool isFace = path.EndsWith(Face, StringComparison.Ordinal);
        string file = isFace ? path[..^Face.Length] : path;
        if (Resources.File(file, ".clay") is null) return null;
        var model = Models.Load(file);
        return new(path, Size, Size) { Portrait = (model, isFace ? model.Parts.FirstOrDefault(static part => part.Name == Head) : null) };
    }

    /// <summary>Paths of all pictures in a folder and below, aliases included.</summary>
    public static List<string> In(string folder) {
        lock (known) {
            var named = Aliases().Where(alias => !alias.IsPrefix && alias.Name.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase));
            return [.. Resources.In(folder, ".svg"), .. Resources.In(folder, ".frame"), .. named.Select(alias => alias.Name)];
        }
    }

    /// <summary>A picture of several: "path", "path:middle", "path:corner" or "path:size:right:up".</summary>
    private static Picture? Composite(string path, string[] texts) {
        var parts = new List<(Picture Picture, float Size, Vector2 Shift)>();
        foreach (string text in texts) {
            string[] words = text.Split(':');
            if (Load(words[0]) is { } part) parts.Add(words.ElementAtOrDefault(1) switch {
                "middle" => (part, 0.68f, new(0, 0.03f)),
                "corner" => (part, 0.4f, new(0.28f, -0.26f)),
                _ => (part, Number(words, 1, 1), new(Number(words, 2, 0), Number(words, 3, 0))),
            });
            else Resources.ReportError("Pictures.txt", 0, $"{path} needs '{words[0]}', which is not there");
        }
        return parts.Count == 0 ? null : new Picture(path, parts[0].Picture.Width, parts[0].Picture.Height) { Parts = [.. parts] };

        static float Number(string[] words, int at, float otherwise) =>
            at < words.Length && float.TryParse(words[at], NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : otherwise;
    }

    /// <summary>What is shown in place of a picture that is not there or cannot be read.</summary>
    public static Picture Missing(string path) => new(path, 100, 100) { Frame = standIn };

    private static readonly FrameLayer[] standIn = [
        new(new(0.9f, 0.2f, 0.8f), new(0.9f, 0.2f, 0.8f), default, 8, 0, 0, 0, 0),
        new(new(0.1f, 0.1f, 0.1f), new(0.1f, 0.1f, 0.1f), new(6), 4, 0, 0, 0, 0),
        new(new(0.9f, 0.2f, 0.8f), new(0.9f, 0.2f, 0.8f), new(14), 99, 0, 0, 6, 0),
    ];

    /// <summary>A drawing's size stands in its first line; edges that must not stretch in its "data-edges".</summary>
    private static Picture ReadSvgHeader(string path) {
        try {
            using var reader = XmlReader.Create(Resources.File(path, ".svg")!, new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
            reader.MoveToContent();
            if (reader.LocalName != "svg") throw new FormatException("this is no drawing");
            float[]? box = reader.GetAttribute("viewBox") is { } view ? Fields.Numbers(view, 4) : null;
            float width = Length(reader.GetAttribute("width")) ?? box?[2] ?? 100;
            float height = Length(reader.GetAttribute("height")) ?? box?[3] ?? 100;
            if (width <= 0 || height <= 0) throw new FormatException("it has no size");
            var edges = reader.GetAttribute("data-edges") is { } text ? (Vector4)Fields.Parse(typeof(Vector4), text)! : default;
            float most = Length(reader.GetAttribute("data-pixels")) ?? float.PositiveInfinity;
            return new Picture(path, width, height) {
                Edges = edges,
                MaxScale = most / MathF.Max(width, height),
                IsOpaque = reader.GetAttribute("data-opaque") == "true",
            };
        }
        catch (Exception error) when (error is XmlException or FormatException or IOException) {
            Resources.ReportError(path + ".svg", (error as XmlException)?.LineNumber ?? 1, error.Message);
            return Missing(path);
        }

        static float? Length(string? text) =>
            float.TryParse(text?.Replace("px", ""), NumberStyles.Float, CultureInfo.InvariantCulture, out float length) ? length : null;
    }

    /// <summary>Where a picture's pixels lie, if they are there; asks for them, or for finer ones, if need be.</summary>
    internal static AtlasRegion? RegionOf(Picture picture, float scale) {
        scale = MathF.Min(scale, picture.MaxScale);
        picture.Uploaded ??= new Raster?[8];
        var sizes = (Raster?[])picture.Uploaded;
        int octave = Math.Clamp((int)MathF.Round(MathF.Log2(scale)) + 4, 0, 7);
        sizes[octave] ??= new Raster();
        var raster = sizes[octave]!;
        if (!raster.Waiting && (raster.Generation != Atlas.Generation || scale > raster.Scale * 1.1f)) RequestRaster(picture, raster, scale);
        if (raster.IsValid) return raster.Region;
        // Another size stands in, so that a picture that grows does not blink.
        return Array.FindLast(sizes, static other => other is { IsValid: true })?.Region;
    }

    private static void RequestRaster(Picture picture, Raster raster, float scale) {
        raster.Waiting = true;
        Interlocked.Increment(ref pending);
        Task.Run(() => {
            if (picture.Portrait is var (model, _)) RequestPortrait(new(picture, raster, scale), model);
            else rasterized.Enqueue(new(raster, scale, DrawCached(picture, scale)));
        });
    }

    private static void RequestPortrait(Portrait portrait, Model model) {
        if (Cache.Find(portrait.CacheName, model.Source()) is { } file) rasterized.Enqueue(new(portrait.Raster, portrait.Scale, Decode(file)));
        else model.Prepare().ContinueWith(_ => portraits.Enqueue(portrait), TaskScheduler.Default);
    }

    /// <summary>Before a frame, while no framebuffer is in use.</summary>
    /// <param name="all">Or only one, so that the frame does not wait.</param>
    internal static void DrawPortraits(bool all) {
        while (portraits.TryDequeue(out var next)) {
            var (model, part) = next.Picture.Portrait!.Value;
            // Released while this waited: drawn now it would be empty. Whoever still shows it asks again.
            if (!model.Prepare().IsCompleted) {
                Forget(next);
                continue;
            }
            byte[] drawn = FigureRenderer.DrawPortrait(model, part, next.Size);
            Task.Run(() => {
                var pixels = FigureRenderer.FinishPortrait(drawn, next.Size);
                byte[] file = Encode(pixels);
                rasterized.Enqueue(new(next.Raster, next.Scale, pixels));
                // Meshes that could not be made leave it empty, for this time only.
                if (drawn.Length > 0) Cache.Keep(next.CacheName, model.Source(), file);
            });
            if (!all) return;
        }
        if (!Busy) FigureRenderer.ForgetPortrait();
    }

    /// <summary>
    /// The scene that asked for them ends: the next one's first frames have enough to do. Those that it shows too are asked for again.
    /// </summary>
    internal static void ForgetPortraits() {
        while (portraits.TryDequeue(out var forgotten)) Forget(forgotten);
    }

    private static void Forget(Portrait portrait) {
        portrait.Raster.Waiting = false;
        Interlocked.Decrement(ref pending);
    }

    private static byte[] Encode(SKBitmap pixels) {
        using var data = pixels.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    private static SKBitmap Decode(byte[] file) =>
        SKBitmap.Decode(file, SKBitmap.DecodeBounds(file).WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul));

    /// <summary>Taken from the cache if it was drawn in this size before.</summary>
    public static SKBitmap DrawCached(Picture picture, float scale) {
        // A frame of that name stands in for a drawing that could not be read.
        if (Cache.Folder is null || picture.Frame is not null || Resources.Text(picture.Name, ".svg") is not { } text) return Draw(picture, scale);
        SKBitmap? fresh = null;
        string name = FormattableString.Invariant($"{picture.Name} {(int)(picture.Width * scale)}");
        byte[] file = Cache.Get(name, FormattableString.Invariant($"1 {scale} {text}"), () => {
            fresh = Draw(picture, scale);
            return Encode(fresh);
        });
        return fresh ?? Decode(file);
    }

    /// <summary>Takes over what the workers have finished.</summary>
    /// <param name="all">Or only as much as a frame has time for.</param>
    internal static unsafe void Upload(bool all) {
        long start = Stopwatch.GetTimestamp();
        while ((all || Stopwatch.GetElapsedTime(start).TotalMilliseconds < MostUploading) && rasterized.TryDequeue(out var next)) {
            Interlocked.Decrement(ref pending);
            using var pixels = next.Pixels;
            var sheet = Atlas.Add(pixels.Width, pixels.Height, (void*)pixels.GetPixels());
            // The see-through edge is no part of the picture.
            Vector2 edge = (sheet.Max - sheet.Min) / new Vector2(pixels.Width, pixels.Height);
            next.Raster.Region = sheet with { Min = sheet.Min + edge, Max = sheet.Max - edge };
            next.Raster.Scale = next.Scale;
            next.Raster.Generation = Atlas.Generation;
            next.Raster.Waiting = false;
        }
    }

    /// <summary>Waits until every picture asked for is there.</summary>
    public static void Finish() {
        while (Volatile.Read(ref pending) > rasterized.Count + portraits.Count) Thread.Sleep(1);
        Upload(all: true);
    }

    /// <summary>A picture's pixels with premultiplied alpha and a see-through edge of one pixel.</summary>
    public static SKBitmap Draw(Picture picture, float scale) {
        int width = Math.Clamp((int)MathF.Ceiling(picture.Width * scale), 1, 4096);
        int height = Math.Clamp((int)MathF.Ceiling(picture.Height * scale), 1, 4096);
        var pixels = new SKBitmap(new SKImageInfo(width + 2, height + 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(pixels);
        canvas.ClipRect(new(1, 1, width + 1, height + 1));
        canvas.Translate(1, 1);
        canvas.Scale(width / picture.Width, height / picture.Height);
        Draw(canvas, picture);
        return pixels;
    }

    private static void Draw(SKCanvas canvas, Picture picture) {
        foreach (var (part, share, shift) in picture.Parts ?? []) {
            using var _ = new SKAutoCanvasRestore(canvas);
            canvas.Translate(picture.Width * (0.5f + shift.X - share / 2), picture.Height * (0.5f - shift.Y - share / 2));
            canvas.Scale(picture.Width * share / part.Width, picture.Height * share / part.Height);
            Draw(canvas, part);
        }
        foreach (var layer in picture.Frame ?? []) layer.Draw(canvas, picture.Width, picture.Height);
        if (picture.Pixels is not null) DrawPixels(canvas, picture);
        if (picture.Parts is not null || picture.Frame is not null || picture.Pixels is not null || picture.Portrait is not null) return;
        try {
            using var svg = new SKSvg();
            // From memory: a file that another program holds for a moment would leave the error's colour in the cache.
            string text = Resources.Text(picture.Name, ".svg") ?? throw new FormatException("it cannot be read");
            canvas.DrawPicture(svg.FromSvg(text) ?? throw new FormatException("there is nothing to draw"));
        }
        catch (Exception error) {
            Resources.ReportError(picture.Name + ".svg", (error as XmlException)?.LineNumber ?? 0, error.Message);
            canvas.Clear(new SKColor(230, 50, 200));
        }
    }

    private static unsafe void DrawPixels(SKCanvas canvas, Picture picture) {
        int width = (int)picture.Width;
        int height = (int)picture.Height;
        fixed (uint* pixels = picture.Pixels) {
            using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)pixels);
            canvas.DrawImage(image, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }
    }
}
