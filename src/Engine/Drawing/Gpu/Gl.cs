using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>OpenGL, the steps that several parts of the drawing share, and questions about the driver.</summary>
internal static unsafe partial class Gl {
    private const int TrimThreshold = -1, MapThreshold = -3;

    private static uint emptyVertexArray;

    /// <summary>A texture of one white pixel.</summary>
    public static uint White { get; private set; }

    /// <param name="find">Gives the address of one of the driver's functions, or 0.</param>
    /// <returns>Whether the driver has all of them.</returns>
    public static bool Open(Func<string, nint> find) {
        if (!FindAll(find)) return false;
        // Of two that lie equally deep, the later one is seen.
        DepthFunc(Lequal);
        emptyVertexArray = New(GenVertexArrays);
        uint white = uint.MaxValue;
        White = Texture(1, 1, &white);
        return true;
    }

    /// <summary>Four bytes a pixel, filtered linearly and clamped at its edges.</summary>
    public static uint Texture(int width, int height, void* pixels) {
        uint texture = NewTexture(Linear);
        TexImage2D(Texture2D, 0, Rgba8, width, height, 0, Rgba, UnsignedByte, pixels);
        return texture;
    }

    public static uint DepthTexture(int width, int height) {
        uint texture = NewTexture(Nearest);
        TexImage2D(Texture2D, 0, DepthComponent24, width, height, 0, DepthComponent, UnsignedInt, null);
        return texture;
    }

    private static uint NewTexture(int filter) {
        uint texture = New(GenTextures);
        BindTexture(Texture2D, texture);
        TexParameteri(Texture2D, TextureMinFilter, filter);
        TexParameteri(Texture2D, TextureMagFilter, filter);
        TexParameteri(Texture2D, TextureWrapS, ClampToEdge);
        TexParameteri(Texture2D, TextureWrapT, ClampToEdge);
        return texture;
    }

    /// <summary>Stays in use: for <see cref="Attribute"/>, or as the indices of the vertex array in use.</summary>
    public static uint Buffer<T>(int kind, ReadOnlySpan<T> content) where T : unmanaged {
        uint buffer = New(GenBuffers);
        BindBuffer(kind, buffer);
        fixed (T* data = content) BufferData(kind, content.Length * sizeof(T), data, StaticDraw);
        return buffer;
    }

    /// <summary>An empty buffer for what <see cref="Write"/> brings with every picture. It stays in use for <see cref="Attribute"/>.</summary>
    public static uint EmptyBuffer(int bytes) {
        uint buffer = New(GenBuffers);
        BindBuffer(ArrayBuffer, buffer);
        BufferData(ArrayBuffer, bytes, null, DynamicDraw);
        return buffer;
    }

    public static void Write<T>(uint buffer, ReadOnlySpan<T> content) where T : unmanaged {
        BindBuffer(ArrayBuffer, buffer);
        fixed (T* data = content) BufferSubData(ArrayBuffer, 0, content.Length * sizeof(T), data);
    }

    /// <summary>What a shader gets from the buffer in use. Whole numbers become shares of 1.</summary>
    /// <param name="divisor">1 for what belongs to an instance, not to a vertex.</param>
    public static void Attribute(uint index, int size, int type, int stride, int offset, uint divisor = 0) {
        VertexAttribPointer(index, size, type, type == Float ? False : True, stride, offset);
        EnableVertexAttribArray(index);
        if (divisor > 0) VertexAttribDivisor(index, divisor);
    }

    /// <summary>Triangles by the indices of the vertex array in use, which have 16 bits.</summary>
    public static void DrawIndexed(int first, int count) =>
        DrawElements(Triangles, count, UnsignedShort, (void*)(first * sizeof(ushort)));

    /// <summary>One triangle over all of the target in use.</summary>
    public static void DrawWholeTarget() {
        BindVertexArray(emptyVertexArray);
        DrawArrays(Triangles, 0, 3);
    }

    public static void ClearTo(Color color) {
        ClearColor(color.R, color.G, color.B, color.A);
        Clear(ColorBufferBit | DepthBufferBit);
    }

    /// <summary>For what hides all that lies behind it.</summary>
    public static void BeginOpaque() {
        Disable(Blend);
        Enable(DepthTest);
        DepthMask(True);
        Enable(Culling);
        // Faces turn the other way round in a left-handed space.
        CullFace(Front);
    }

    /// <summary>For what is drawn one over the other.</summary>
    public static void BeginFlat() {
        Disable(DepthTest);
        Disable(Culling);
        BlendPremultiplied();
    }

    /// <summary>Additive and normal blending then share one call.</summary>
    public static void BlendPremultiplied() {
        Enable(Blend);
        BlendEquation(FuncAdd);
        BlendFunc(One, OneMinusSrcAlpha);
    }

    /// <summary>Whether OpenGL is a software rasterizer, by the name of its renderer.</summary>
    public static bool IsSoftware() =>
        Array.Exists(["llvmpipe", "softpipe", "SwiftShader", "GDI Generic"], (Marshal.PtrToStringUTF8((nint)GetString(Renderer)) ?? "").Contains);

    /// <summary>
    /// A processor that draws takes and returns megabytes with every picture. Where the C library hands them back to the system at once,
    /// getting them again can take longer than drawing: it shall keep them. Textures do go back: as holes in the heap they add up to 100 MB.
    /// </summary>
    public static void KeepMemory() {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            return;
        var option = (delegate* unmanaged<int, int, int>)set;
        _ = option(TrimThreshold, 256 << 20);
        _ = option(MapThreshold, 1 << 20);
    }

    /// <summary>Hands what <see cref="KeepMemory"/> kept and nobody uses back to the system.</summary>
    public static void ReturnMemory() {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "malloc_trim", out nint trim))
            return;
        _ = ((delegate* unmanaged<nint, int>)trim)(0);
    }
}
