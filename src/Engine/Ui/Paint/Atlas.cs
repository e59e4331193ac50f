using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>
/// The texture atlas that glyphs and pictures share, packed in shelves of like height, so that a whole screen is drawn in a few calls.
/// When it is full a new generation is filled on demand; the old one stays valid until the pictures on screen have moved over.
/// </summary>
internal static unsafe class Atlas {
    private const int Size = 1024;
    /// <summary>
    /// It is full when it has as many texels as so many screens, and at least as so many pages. The title, the menu and a fight fit in
    /// together, or each way back into the menu would bring all its pictures in anew.
    /// </summary>
    private const int MaxScreens = 24, MinPages = 16;
    /// <summary>Room above what the screen itself needs: a screen larger than the budget would else be moved without end.</summary>
    private const float Headroom = 1.4f;
    /// <summary>A shelf takes images down to this share of its height.</summary>
    private const float LeastFill = 0.7f;

    private sealed class Page(uint texture) {
        public readonly uint Texture = texture;
        public int Top;
    }

    private sealed class Shelf(uint texture, int y, int height) {
        public readonly uint Texture = texture;
        public readonly int Y = y, Height = height;
        public int X;
    }

    private static readonly List<Page> pages = [];
    private static readonly List<Shelf> shelves = [];
    private static readonly List<uint> oversized = [], retired = [];
    private static long texels;
    /// <summary>The texels that the screen needed when this generation began.</summary>
    private static long texelsNeeded;

    /// <summary>The generation that new regions belong to.</summary>
    public static int Generation { get; private set; }
    /// <summary>Regions of earlier generations are invalid.</summary>
    public static int OldestGeneration { get; private set; }

    public static void Clear() {
        Retire();
        UnloadRetired();
    }

    /// <summary>Between frames: makes room when there is too much.</summary>
    /// <param name="isMoving">Pictures or letters are still on their way into the new generation.</param>
    public static void MakeRoom(bool isMoving) {
        long budget = Math.Max((long)MaxScreens * Renderer.Area.Width * Renderer.Area.Height, MinPages * Size * Size);
        if (retired.Count > 0) {
            if (!isMoving) UnloadRetired();
        }
        else if (texels > budget && texels > texelsNeeded * Headroom) Retire();
    }

    private static void Retire() {
        foreach (var page in pages) retired.Add(page.Texture);
        retired.AddRange(oversized);
        pages.Clear();
        shelves.Clear();
        oversized.Clear();
        texels = 0;
        Generation++;
    }

    private static void UnloadRetired() {
        foreach (uint texture in retired) Gl.Delete(Gl.DeleteTextures, texture);
        retired.Clear();
        OldestGeneration = Generation;
        texelsNeeded = texels;
    }

    /// <summary>Brings an image with premultiplied alpha to the graphics card. It should have a see-through edge.</summary>
    public static AtlasRegion Add(int width, int height, void* pixels) {
        if (width > Size / 2 || height > Size / 2) {
            uint own = Texture(width, height, pixels);
            oversized.Add(own);
            return new(own, Vector2.Zero, Vector2.One);
        }
        var shelf = ShelfWithRoom(width, height);
        Gl.BindTexture(Gl.Texture2D, shelf.Texture);
        Gl.TexSubImage2D(Gl.Texture2D, 0, shelf.X, shelf.Y, width, height, Gl.Rgba, Gl.UnsignedByte, pixels);
        var region = new AtlasRegion(shelf.Texture, new Vector2(shelf.X, shelf.Y) / Size, new Vector2(shelf.X + width, shelf.Y + height) / Size);
        shelf.X += width;
        return region;
    }

    private static Shelf ShelfWithRoom(int width, int height) {
        foreach (var shelf in shelves) {
            if (shelf.X + width <= Size && height <= shelf.Height && height >= shelf.Height * LeastFill) return shelf;
        }
        // A little higher than needed, so that the next image of nearly this height fits too.
        int roomy = height + height / 10;
        var page = PageWithRoom(roomy);
        shelves.Add(new(page.Texture, page.Top, roomy));
        page.Top += roomy;
        return shelves[^1];
    }

    private static Page PageWithRoom(int height) {
        foreach (var page in pages) {
            if (page.Top + height <= Size) return page;
        }
        // The edge of a letter shows a little of what lies beside it: on a graphics card that would be old pictures.
        void* blank = NativeMemory.AllocZeroed(Size * Size * 4);
        pages.Add(new(Texture(Size, Size, blank)));
        NativeMemory.Free(blank);
        return pages[^1];
    }

    private static uint Texture(int width, int height, void* pixels) {
        texels += width * height;
        return Gl.Texture(width, height, pixels);
    }
}
