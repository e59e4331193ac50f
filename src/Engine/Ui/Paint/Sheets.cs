using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>
/// Large textures that letters and pictures share, so that a whole screen is drawn in a few calls. When they are full, everything is forgotten
/// and made anew as it is needed.
/// </summary>
internal static unsafe class Sheets {
    private const int Size = 2048, Most = 6;

    private sealed class Sheet {
        public uint Texture;
        public int X, Y, RowHeight;
    }

    private static readonly List<Sheet> sheets = [];
    private static readonly List<uint> single = [];

    /// <summary>Grows when all spots handed out before are void.</summary>
    public static int Age { get; private set; }

    public static void Clear() {
        foreach (var sheet in sheets) Rlgl.UnloadTexture(sheet.Texture);
        foreach (uint texture in single) Rlgl.UnloadTexture(texture);
        sheets.Clear();
        single.Clear();
        Age++;
    }

    /// <summary>Between frames: makes room when there is too much.</summary>
    public static void Tidy() {
        if (sheets.Count > Most || single.Count > 24) Clear();
    }

    /// <summary>Brings an image with premultiplied alpha to the graphics card. It should have a see-through edge.</summary>
    public static Spot Add(int width, int height, void* pixels) {
        if (width > Size / 2 || height > Size / 2) {
            uint own = Texture(width, height, pixels);
            single.Add(own);
            return new(own, Vector2.Zero, Vector2.One);
        }
        var sheet = Room(width, height);
        Rlgl.UpdateTexture(sheet.Texture, sheet.X, sheet.Y, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        var spot = new Spot(sheet.Texture, new Vector2(sheet.X, sheet.Y) / Size, new Vector2(sheet.X + width, sheet.Y + height) / Size);
        sheet.X += width;
        sheet.RowHeight = Math.Max(sheet.RowHeight, height);
        return spot;
    }

    private static Sheet Room(int width, int height) {
        foreach (var sheet in sheets) {
            if (sheet.X + width <= Size && sheet.Y + height <= Size) return sheet;
            if (sheet.Y + sheet.RowHeight + height > Size) continue;
            sheet.X = 0;
            sheet.Y += sheet.RowHeight;
            sheet.RowHeight = 0;
            return sheet;
        }
        var fresh = new Sheet { Texture = Texture(Size, Size, null) };
        sheets.Add(fresh);
        return fresh;
    }

    public static uint Texture(int width, int height, void* pixels) {
        uint texture = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(texture, Gl.MinFilter, Gl.Linear);
        Rlgl.TextureParameters(texture, Gl.MagFilter, Gl.Linear);
        Rlgl.TextureParameters(texture, Gl.WrapS, Gl.Clamp);
        Rlgl.TextureParameters(texture, Gl.WrapT, Gl.Clamp);
        return texture;
    }
}
