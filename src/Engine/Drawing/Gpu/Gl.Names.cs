namespace Lanternwood.Engine;

/// <summary>The functions and numbers of OpenGL 3.3 that the drawing uses, under their own names.</summary>
internal static unsafe partial class Gl {
    public const byte False = 0, True = 1;
    public const int
        DepthTest = 0x0B71, Culling = 0x0B44, ScissorTest = 0x0C11, Blend = 0x0BE2, Lequal = 0x0203, Front = 0x0404, Back = 0x0405,
        None = 0, Zero = 0, One = 1, SrcAlpha = 0x0302, OneMinusSrcAlpha = 0x0303, DstAlpha = 0x0304, FuncAdd = 0x8006, FuncReverseSubtract = 0x800B,
        UnsignedByte = 0x1401, Short = 0x1402, UnsignedShort = 0x1403, UnsignedInt = 0x1405, Float = 0x1406,
        Texture2D = 0x0DE1, Texture0 = 0x84C0, Rgba = 0x1908, Rgba8 = 0x8058, DepthComponent = 0x1902, DepthComponent24 = 0x81A6,
        TextureMagFilter = 0x2800, TextureMinFilter = 0x2801, TextureWrapS = 0x2802, TextureWrapT = 0x2803,
        Nearest = 0x2600, Linear = 0x2601, ClampToEdge = 0x812F,
        Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, FramebufferComplete = 0x8CD5,
        Renderbuffer = 0x8D41, ColorAttachment0 = 0x8CE0, DepthAttachment = 0x8D00, ColorBufferBit = 0x4000, DepthBufferBit = 0x0100,
        ArrayBuffer = 0x8892, ElementArrayBuffer = 0x8893, StaticDraw = 0x88E4, DynamicDraw = 0x88E8, Triangles = 4,
        FragmentShader = 0x8B30, VertexShader = 0x8B31, LinkStatus = 0x8B82, Renderer = 0x1F01;

#pragma warning disable CS0649 // FindAll sets them.
    public static delegate* unmanaged<int, void> Enable, Disable, Clear, DepthFunc, CullFace, BlendEquation, ActiveTexture, DrawBuffer, ReadBuffer;
    public static delegate* unmanaged<byte, void> DepthMask;
    public static delegate* unmanaged<int, int, void> BlendFunc, BlendEquationSeparate;
    public static delegate* unmanaged<int, int, int, int, void> Viewport, Scissor, BlendFuncSeparate;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<int, byte*> GetString;

    public static delegate* unmanaged<int, uint*, void>
        GenTextures, GenFramebuffers, GenRenderbuffers, GenBuffers, GenVertexArrays,
        DeleteTextures, DeleteFramebuffers, DeleteRenderbuffers, DeleteBuffers, DeleteVertexArrays;
    public static delegate* unmanaged<int, uint, void> BindTexture, BindFramebuffer, BindRenderbuffer, BindBuffer;
    public static delegate* unmanaged<uint, void> BindVertexArray, EnableVertexAttribArray;
    public static delegate* unmanaged<uint, uint, void> VertexAttribDivisor;
    public static delegate* unmanaged<uint, int, int, byte, int, nint, void> VertexAttribPointer;
    public static delegate* unmanaged<int, nint, void*, int, void> BufferData;
    public static delegate* unmanaged<int, nint, nint, void*, void> BufferSubData;

    public static delegate* unmanaged<int, int, int, void> TexParameteri;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage2D, TexSubImage2D;
    public static delegate* unmanaged<int, int, int, int, void*, void> GetTexImage;
    public static delegate* unmanaged<int, int, int, int, void> RenderbufferStorage;
    public static delegate* unmanaged<int, int, int, uint, int, void> FramebufferTexture2D;
    public static delegate* unmanaged<int, int, int, uint, void> FramebufferRenderbuffer;
    public static delegate* unmanaged<int, int> CheckFramebufferStatus;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer;

    public static delegate* unmanaged<int, uint> CreateShader;
    public static delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public static delegate* unmanaged<uint> CreateProgram;
    public static delegate* unmanaged<uint, void> CompileShader, DeleteShader, LinkProgram, UseProgram, DeleteProgram;
    public static delegate* unmanaged<uint, uint, void> AttachShader;
    public static delegate* unmanaged<uint, int, int*, void> GetProgramiv;
    public static delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    public static delegate* unmanaged<int, int, void> Uniform1i;
    public static delegate* unmanaged<int, int, float*, void> Uniform1fv, Uniform2fv, Uniform3fv, Uniform4fv;
    public static delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv;

    public static delegate* unmanaged<int, int, int, void> DrawArrays;
    public static delegate* unmanaged<int, int, int, int, void> DrawArraysInstanced;
    public static delegate* unmanaged<int, int, int, void*, void> DrawElements;
    public static delegate* unmanaged<int, int, int, void*, int, void> DrawElementsInstanced;
#pragma warning restore CS0649

    private static bool FindAll(Func<string, nint> find) {
        foreach (var field in typeof(Gl).GetFields()) {
            if (field.IsLiteral) continue;
            nint address = find("gl" + field.Name);
            if (address == 0) return false;
            field.SetValue(null, address);
        }
        return true;
    }

    public static uint New(delegate* unmanaged<int, uint*, void> generate) {
        uint made;
        generate(1, &made);
        return made;
    }

    public static void Delete(delegate* unmanaged<int, uint*, void> delete, uint old) => delete(1, &old);
}
