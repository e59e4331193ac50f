using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>A framebuffer: colour, with depth if things can hide each other, or depth alone for shadows.</summary>
internal sealed class Target {
    private readonly uint framebuffer;

    /// <param name="readsDepth">Shaders can read its depth too.</param>
    public Target(int width, int height, bool color = true, bool depth = true, bool readsDepth = false) {
        Width = width;
        Height = height;
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(framebuffer);
        if (!color) Gl.LeaveOutColor();
        if (depth) {
            bool isTexture = readsDepth || !color;
            Texture = Depth = Rlgl.LoadTextureDepth(width, height, !isTexture);
            var storage = isTexture ? FramebufferAttachTextureType.Texture2D : (FramebufferAttachTextureType)Gl.RenderBuffer;
            Rlgl.FramebufferAttach(framebuffer, Depth, FramebufferAttachType.Depth, storage, 0);
        }
        if (color) {
            unsafe { Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1); }
            Rlgl.TextureParameters(Texture, Gl.MinFilter, Gl.Linear);
            Rlgl.TextureParameters(Texture, Gl.MagFilter, Gl.Linear);
            Rlgl.TextureParameters(Texture, Gl.WrapS, Gl.Clamp);
            Rlgl.TextureParameters(Texture, Gl.WrapT, Gl.Clamp);
            Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }
        if (!Rlgl.FramebufferComplete(framebuffer)) Log.Error($"no picture of {width} x {height} to draw into");
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }
    public int Height { get; }
    /// <summary>Its colour, or its depth if that is all it has.</summary>
    public uint Texture { get; }
    public uint Depth { get; }

    public void Begin() {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Copies a part of it, with its depth, over all of another one, whose depth shaders can read too.</summary>
    public void CopyPart(int x, int y, Target to) {
        Rlgl.BindFramebuffer(Gl.ReadFramebuffer, framebuffer);
        Rlgl.BindFramebuffer(Gl.DrawFramebuffer, to.framebuffer);
        Gl.Copy(x, y, x + to.Width, y + to.Height, 0, 0, to.Width, to.Height, Gl.ColorAndDepth);
    }

    /// <summary>Row by row from the top.</summary>
    public unsafe byte[] Read() {
        var pixels = new byte[Width * Height * 4];
        var data = (byte*)Rlgl.ReadTexturePixels(Texture, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        int row = Width * 4;
        for (int y = 0; y < Height; y++) new ReadOnlySpan<byte>(data + (Height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        Raylib.MemFree(data);
        return pixels;
    }

    public void Unload() {
        // The depth buffer goes with its frame.
        Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(Texture);
    }
}
