using System.Globalization;
using Lanternwood.Engine;
using SkiaSharp;

namespace Lanternwood.Gallery;

/// <summary>Several moments of an exhibit side by side: how something moves, on one picture.</summary>
internal static class Film {
    private const int Width = 360, Height = 640;

    public static void Take(string file, int count, float every) {
        using var surface = SKSurface.Create(new SKImageInfo(Width * count, Height));
        string one = Path.GetTempFileName();
        for (int i = 0; i < count; i++) {
            if (i > 0) Loop.Run(every, every / MathF.Ceiling(every * 60));
            Window.Save(one, Width, Height);
            using var picture = SKBitmap.Decode(one);
            surface.Canvas.DrawBitmap(picture, i * Width, 0, SKSamplingOptions.Default);
        }
        File.Delete(one);
        using var stream = File.Create(file);
        surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100).SaveTo(stream);
    }

    public static void Take(string file, string count, string every) =>
        Take(file, int.Parse(count, CultureInfo.InvariantCulture), float.Parse(every, CultureInfo.InvariantCulture));
}
