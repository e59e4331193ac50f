using SkiaSharp;

namespace Lanternwood.Engine;

/// <summary>
/// The game's one typeface: the system's heaviest face with Chinese signs, thickened and rounded a little. Measuring needs no window;
/// pixels of a letter are made when it is first drawn in a size.
/// </summary>
internal static class Glyphs {
    /// <summary>Heights as shares of the type size: signs and figures then stand in the middle of their line.</summary>
    public const float LineHeight = 1.2f, Baseline = 0.24f;

    /// <summary>Wider than the typeface's own space, which thick edges would fill.</summary>
    private const float SpaceAdvance = 0.3f;

    /// <summary>A letter's face and advance, as a share of the type size.</summary>
    internal readonly record struct Letter(int Face, ushort Glyph, float Advance, bool Wide);

    /// <summary>A letter's pixels: from the pen's place to their lower left, and their size, as shares of the type size.</summary>
    internal readonly record struct Raster(AtlasRegion Region, Vector2 Offset, Vector2 Size, int Generation);

    private sealed class Face(SKTypeface typeface) {
        public readonly SKTypeface Typeface = typeface;
        public readonly SKFont Font = new(typeface, 100) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }

    private static readonly List<Face> faces = [];
    private static readonly Dictionary<int, Letter> known = [];
    private static readonly Dictionary<(int Code, int Size, int Edge), Raster> rasters = [];
    private static SKBitmap? scratch;

    /// <summary>Letters that one frame brings into a new generation of the atlas. All at once would hold it up.</summary>
    private const int MovesPerFrame = 24;
    private static int movesWanted;

    private static readonly string[] families = ["Noto Sans CJK SC", "Source Han Sans SC", "PingFang SC", "Microsoft YaHei"];

    private static void FindFaces() {
        var heaviest = new SKFontStyle(SKFontStyleWeight.Black, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        var found = families.Select(family => SKFontManager.Default.MatchFamily(family, heaviest)).FirstOrDefault(static face => face is not null);
        // The default face is a thin one.
        faces.Add(new(found ?? Match('中') ?? Match('A') ?? SKTypeface.Default));
        if (Of('A').Glyph == 0) Log.Error("this system has no font, so no text can be shown");
    }

    private static SKTypeface? Match(int code) =>
        SKFontManager.Default.MatchCharacter(null, SKFontStyleWeight.Black, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, ["zh-Hans"], code);

    public static Letter Of(int code) {
        if (known.TryGetValue(code, out var letter)) return letter;
        known[code] = Find(code);
        return known[code];
    }

    private static Letter Find(int code) {
        if (faces.Count == 0) FindFaces();
        int face = faces.FindIndex(f => f.Font.ContainsGlyph(code));
        if (face < 0 && Match(code) is { } other) {
            faces.Add(new(other));
            face = faces.Count - 1;
        }
        face = Math.Max(face, 0);
        var font = faces[face].Font;
        ushort glyph = font.GetGlyph(code);
        Span<float> width = stackalloc float[1];
        font.GetGlyphWidths([glyph], width, []);
        return new(face, glyph, code switch { '\t' => 1, ' ' => SpaceAdvance, _ => width[0] / 100 }, code >= 0x2E80);
    }

    /// <summary>The letter's pixels in white, for a type size in pixels, thickened by an edge on every side.</summary>
    public static Raster Pixels(int code, float size, float edge) {
        // Whole sizes are enough for the eye and keep the atlas small.
        int pixelSize = Math.Clamp((int)MathF.Round(size), 4, 400);
        int edgeEighths = (int)MathF.Round(edge * 8);
        if (rasters.TryGetValue((code, pixelSize, edgeEighths), out var raster)) {
            if (raster.Generation == Atlas.Generation) return raster;
            if (raster.Generation >= Atlas.OldestGeneration && ++movesWanted > MovesPerFrame) return raster;
        }
        raster = Rasterize(Of(code), pixelSize, edgeEighths);
        rasters[(code, pixelSize, edgeEighths)] = raster;
        return raster;
    }

    /// <summary>After each frame: whether it drew letters that still lie in the atlas's old generation.</summary>
    public static bool EndFrame() {
        bool isMoving = movesWanted > MovesPerFrame;
        movesWanted = 0;
        return isMoving;
    }

    private static unsafe Raster Rasterize(Letter letter, int pixelSize, int edgeEighths) {
        using var font = new SKFont(faces[letter.Face].Typeface, pixelSize) { Hinting = SKFontHinting.None, Subpixel = true };
        using var path = font.GetGlyphPath(letter.Glyph);
        if (path is null || path.IsEmpty) return new(default, default, default, Atlas.Generation);
        float grow = edgeEighths / 8f + pixelSize * (letter.Wide ? 0.006f : 0.018f);
        var box = path.Bounds;
        int left = (int)MathF.Floor(box.Left - grow) - 1;
        int top = (int)MathF.Floor(box.Top - grow) - 1;
        int width = (int)MathF.Ceiling(box.Right + grow) + 1 - left;
        int height = (int)MathF.Ceiling(box.Bottom + grow) + 1 - top;
        if (scratch is null || scratch.Width < width || scratch.Height < height) {
            scratch?.Dispose();
            scratch = new SKBitmap(new SKImageInfo(Math.Max(width, 128), Math.Max(height, 128), SKColorType.Rgba8888, SKAlphaType.Premul));
        }
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var surface = SKSurface.Create(info, scratch.GetPixels(), width * 4)) {
            surface.Canvas.Clear(SKColors.Transparent);
            surface.Canvas.Translate(-left, -top);
            using var paint = new SKPaint {
                Color = SKColors.White,
                IsAntialias = true,
                Style = SKPaintStyle.StrokeAndFill,
                StrokeJoin = SKStrokeJoin.Round,
                StrokeWidth = grow * 2,
            };
            surface.Canvas.DrawPath(path, paint);
        }
        var region = Atlas.Add(width, height, (void*)scratch.GetPixels());
        return new(region, new Vector2(left, -(top + height)) / pixelSize, new Vector2(width, height) / pixelSize, Atlas.Generation);
    }
}
