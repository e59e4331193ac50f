using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>OpenGL constants that the window library lacks, and questions about the driver.</summary>
internal static class Gl {
    public const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    public const int Linear = 0x2601, Clamp = 0x812F;
    public const int Byte = 0x1401, Short = 0x1402, Float = 0x1406;
    public const int One = 1, SourceAlpha = 0x0302, OneMinusSourceAlpha = 0x0303, Add = 0x8006;
    public const int RenderBuffer = 200;
    public const int CullFront = 0, CullBack = 1;

    public const uint ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9;
    public const int ColorAndDepth = 0x4100;

    private const uint RendererName = 0x1F01, NoBuffer = 0;
    private const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>From the framebuffer bound for reading to the one for drawing. The window library's own wrapper has lost its parameters.</summary>
    [DllImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    public static extern void Copy(int fromLeft, int fromBottom, int fromRight, int fromTop, int left, int bottom, int right, int top, int what);

    /// <summary>Tells the driver that the framebuffer in use has no colour. Without that, one before OpenGL 4.1 may draw nothing into it.</summary>
    public static unsafe void LeaveOutColor() {
        foreach (string name in (ReadOnlySpan<string>)["glDrawBuffer", "glReadBuffer"]) {
            if (TryFind(name, out nint choose)) ((delegate* unmanaged<uint, void>)choose)(NoBuffer);
        }
    }

    /// <summary>Whether OpenGL is a software rasterizer, by the name of its renderer.</summary>
    public static unsafe bool IsSoftware() {
        if (!TryFind("glGetString", out nint ask)) return false;
        string name = Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)ask)(RendererName)) ?? "";
        return Array.Exists(["llvmpipe", "softpipe", "SwiftShader", "GDI Generic"], name.Contains);
    }

    /// <summary>A function of the driver that the window library keeps to itself.</summary>
    private static bool TryFind(string function, out nint found) {
        string driver = OperatingSystem.IsWindows() ? "opengl32"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
            : "libGL.so.1";
        found = 0;
        return NativeLibrary.TryLoad(driver, out nint library) && NativeLibrary.TryGetExport(library, function, out found);
    }

    /// <summary>
    /// A processor that draws takes and returns megabytes with every picture. Where the C library hands them back to the system at once,
    /// getting them again can take longer than drawing: it shall keep them. Textures do go back: as holes in the heap they add up to 100 MB.
    /// </summary>
    public static unsafe void KeepMemory() {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            return;
        var option = (delegate* unmanaged<int, int, int>)set;
        _ = option(TrimThreshold, 256 << 20);
        _ = option(MapThreshold, 1 << 20);
    }

    /// <summary>Hands what <see cref="KeepMemory"/> kept and nobody uses back to the system.</summary>
    public static unsafe void ReturnMemory() {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "malloc_trim", out nint trim))
            return;
        _ = ((delegate* unmanaged<nint, int>)trim)(0);
    }
}
