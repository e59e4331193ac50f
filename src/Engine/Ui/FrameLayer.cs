using System.Globalization;
using SkiaSharp;

namespace Lanternwood.Engine;

/// <summary>
/// One rounded box of a frame. A frame file has a line for each, the lowest first: its colour (or the upper and the lower one), then what
/// it needs of "radius", "inset" (all, or left top right bottom), "high" and "low" (its height, from the upper or lower edge), "ring" (the
/// width of its line, when it is hollow) and "soft" (how far its edge fades).
/// </summary>
internal readonly record struct FrameLayer(Color Top, Color Bottom, Vector4 Inset, float Radius, float High, float Low, float Ring, float Soft) {
    /// <summary>Its box inside a rectangle.</summary>
    public void Place(Vector2 min, Vector2 max, out Vector2 from, out Vector2 to) {
        from = new(min.X + Inset.X, min.Y + Inset.W);
        to = new(max.X - Inset.Z, max.Y - Inset.Y);
        if (High > 0) from.Y = MathF.Max(from.Y, to.Y - High);
        if (Low > 0) to.Y = MathF.Min(to.Y, from.Y + Low);
    }

    /// <summary>Nothing below it shows through.</summary>
    public bool IsOpaque => Ring == 0 && Soft == 0 && Top.A == 1 && Bottom.A == 1;

    /// <summary>The box between its round corners, and within its line if it is hollow.</summary>
    /// <param name="edge">The width of its smoothed edge.</param>
    public void PlaceInside(Vector2 min, Vector2 max, float edge, out Vector2 from, out Vector2 to) {
        Place(min, max, out from, out to);
        float round = MathF.Min(Radius, MathF.Min(to.X - from.X, to.Y - from.Y) / 2);
        // Where the inner edge of a corner meets its diagonal.
        float corner = round - (round - Ring) * MathF.Sqrt(0.5f);
        var inset = new Vector2(MathF.Max(Ring, corner) + edge);
        from += inset;
        to -= inset;
    }

    /// <summary>Draws it where frames are needed as pixels: on things in the world.</summary>
    public void Draw(SKCanvas canvas, float width, float height) {
        Place(Vector2.Zero, new(width, height), out var from, out var to);
        if (to.X <= from.X || to.Y <= from.Y) return;
        var box = new SKRect(from.X, height - to.Y, to.X, height - from.Y);
        if (Ring > 0) box.Inflate(-Ring / 2, -Ring / 2);
        float round = MathF.Min(Radius, MathF.Min(box.Width, box.Height) / 2);
        using var shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [Skia(Top), Skia(Bottom)], SKShaderTileMode.Clamp);
        using var blur = Soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Soft / 2) : null;
        using var paint = new SKPaint {
            IsAntialias = true,
            Shader = shader,
            MaskFilter = blur,
            StrokeWidth = Ring,
            Style = Ring > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
        };
        canvas.DrawRoundRect(box, round, round, paint);

        static SKColor Skia(Color c) => new((byte)(c.R * 255), (byte)(c.G * 255), (byte)(c.B * 255), (byte)(c.A * 255));
    }

    /// <summary>"size 200 80" may come first, as the frame's natural size.</summary>
    public static Picture Read(string name, string text) {
        var layers = new List<FrameLayer>();
        var size = new Vector2(100);
        float outer = 0;
        int number = 0;
        foreach (string full in text.Split('\n')) {
            number++;
            string line = full.Trim();
            if (line.Length == 0 || line.StartsWith("# ", StringComparison.Ordinal)) continue;
            try {
                if (line.StartsWith("size ", StringComparison.Ordinal)) size = (Vector2)Fields.Parse(typeof(Vector2), line[5..])!;
                else layers.Add(Line(line, ref outer));
            }
            catch (FormatException error) { Resources.ReportError(name + ".frame", number, error.Message); }
        }
        return new Picture(name, size.X, size.Y) { Frame = [.. layers] };
    }

    private static FrameLayer Line(string line, ref float outer) {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var top = Color.Parse(words[0]);
        bool two = words.Length > 1 && words[1][0] == '#';
        var bottom = two ? Color.Parse(words[1]) : top;
        int i = two ? 2 : 1;
        Vector4 inset = default;
        float? radius = null;
        float high = 0, low = 0, ring = 0, soft = 0;
        while (i < words.Length) {
            string word = words[i++];
            int from = i;
            while (i < words.Length && (char.IsAsciiDigit(words[i][0]) || words[i][0] is '-' or '.')) i++;
            var numbers = Array.ConvertAll(words[from..i], w => float.Parse(w, CultureInfo.InvariantCulture));
            if (numbers.Length != 1 && !(numbers.Length == 4 && word == "inset")) throw new FormatException($"'{word}' has {numbers.Length} numbers");
            switch (word) {
                case "inset": inset = numbers.Length == 4 ? new(numbers[0], numbers[1], numbers[2], numbers[3]) : new(numbers[0]); break;
                case "radius": radius = numbers[0]; break;
                case "high": high = numbers[0]; break;
                case "low": low = numbers[0]; break;
                case "ring": ring = numbers[0]; break;
                case "soft": soft = numbers[0]; break;
                default: throw new FormatException($"a layer has no '{word}'");
            }
        }
        // Inner corners run alongside the outer ones unless the file says otherwise.
        if (outer == 0) outer = (radius ?? 0) + MathF.Max(inset.X, 0);
        return new(top, bottom, inset, radius ?? MathF.Max(outer - inset.X, 0), high, low, ring, soft);
    }
}
