using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>
/// The texture atlas that glyphs and pictures share, packed in shelves, so that a whole screen is drawn in a few calls. When it is full
/// it is cleared and filled again on demand.
/// </summary>
internal static unsafe class Atlas {
    private const int Size = 2048, MaxPages = 6;

    private sealed class Page {
        public uint Texture;
        public int X, Y, RowHeight;
    }

    private static readonly List<Page> pages = [];
    private static readonly List<uint> oversized = [];

    /// <summary>Incremented when the atlas is cleared: older regions are then invalid.</summary>
    public static int Generation { get; private set; }

    public static void Clear() {
        foreach (var page in pages) Rlgl.UnloadTexture(page.Texture);
        foreach (uint texture in oversized) Rlgl.UnloadTexture(texture);
        pages.Clear();
        oversized.Clear();
        Generation++;
    }

    /// <summary>Between frames: makes room when there is too much.</summary>
    public static void ClearIfFull() {
        if (pages.Count > MaxPages || oversized.Count > 24) Clear();
    }

    /// <summary>Brings an image with premultiplied alpha to the graphics card. It should have a see-through edge.</summary>
    public static AtlasRegion Add(int width, int height, void* pixels) {
        if (width > Size / 2 || height > Size / 2) {
            uint own = Texture(width, height, pixels);
            oversized.Add(own);
            return new(own, Vector2.Zero, Vector2.One);
        }
        var page = PageWithRoom(width, height);
        Rlgl.UpdateTexture(page.Texture, page.X, page.Y, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        var region = new AtlasRegion(page.Texture, new Vector2(page.X, page.Y) / Size, new Vector2(page.X + width, page.Y + height) / Size);
        page.X += width;
        page.RowHeight = Math.Max(page.RowHeight, height);
        return region;
    }

    private static Page PageWithRoom(int width, int height) {
        foreach (var page in pages) {
            if (page.X + width <= Size && page.Y + height <= Size) return page;
            if (page.Y + page.RowHeight + height > Size) continue;
            page.X = 0;
            page.Y += page.RowHeight;
            page.RowHeight = 0;
            return page;
        }
        var fresh = new Page { Texture = Texture(Size, Size, null) };
        pages.Add(fresh);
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
