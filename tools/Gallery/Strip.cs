using Lanternwood.Engine;
using SkiaSharp;

namespace Lanternwood.Gallery;

/// <summary>Several exhibits, or several moments of one, side by side on one picture.</summary>
internal static class Strip {
    private const int Gap = 8;

    /// <param name="every">Seconds between two moments.</param>
    public static void Take(string file, string[] names, int moments, float every) {
        int count = names.Length * moments;
        int width = Math.Clamp(1440 / count, 360, 720), height = width * 16 / 9;
        using var surface = SKSurface.Create(new SKImageInfo((width + Gap) * count - Gap, height));
        for (int i = 0; i < count; i++) {
            if (i % moments == 0) Halls.Visit(names[i / moments]);
            else Loop.Run(every, every / MathF.Ceiling(every * 60));
            using var picture = Window.Take(width, height);
            surface.Canvas.DrawBitmap(picture, i * (width + Gap), 0, SKSamplingOptions.Default);
        }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        bool isPng = Path.GetExtension(file) == ".png";
        surface.Snapshot().Encode(isPng ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Jpeg, isPng ? 100 : 84).SaveTo(stream);
    }
}
