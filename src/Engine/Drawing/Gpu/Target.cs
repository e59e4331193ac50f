namespace Lanternwood.Engine;

/// <summary>A framebuffer: colour, with depth if things can hide each other, or depth alone for shadows.</summary>
internal sealed unsafe class Target {
    private readonly uint framebuffer, renderbuffer;

    /// <param name="readsDepth">Shaders can read its depth too.</param>
    public Target(int width, int height, bool color = true, bool depth = true, bool readsDepth = false) {
        (Width, Height) = (width, height);
        framebuffer = Gl.New(Gl.GenFramebuffers);
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        if (color) {
            Texture = Gl.Texture(width, height, null);
            Attach(Gl.ColorAttachment0, Texture);
        }
        else {
            // Untold, a driver before OpenGL 4.1 may draw nothing into it.
            Gl.DrawBuffer(Gl.None);
            Gl.ReadBuffer(Gl.None);
        }
        if (readsDepth || !color) {
            Depth = Gl.DepthTexture(width, height);
            Attach(Gl.DepthAttachment, Depth);
        }
        else if (depth) {
            renderbuffer = Gl.New(Gl.GenRenderbuffers);
            Gl.BindRenderbuffer(Gl.Renderbuffer, renderbuffer);
            Gl.RenderbufferStorage(Gl.Renderbuffer, Gl.DepthComponent24, width, height);
            Gl.FramebufferRenderbuffer(Gl.Framebuffer, Gl.DepthAttachment, Gl.Renderbuffer, renderbuffer);
        }
        if (Gl.CheckFramebufferStatus(Gl.Framebuffer) != Gl.FramebufferComplete)
            Log.Error($"no picture of {width} x {height} to draw into");

        static void Attach(int place, uint texture) =>
            Gl.FramebufferTexture2D(Gl.Framebuffer, place, Gl.Texture2D, texture, 0);
    }

    public int Width { get; }
    public int Height { get; }
    /// <summary>Its colour.</summary>
    public uint Texture { get; }
    /// <summary>Only where shaders can read it.</summary>
    public uint Depth { get; }

    public void Begin() {
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Copies a part of it, with its depth, over all of another one, whose depth shaders can read too.</summary>
    public void CopyPart(int x, int y, Target to) {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, framebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, to.framebuffer);
        Gl.BlitFramebuffer(x, y, x + to.Width, y + to.Height, 0, 0, to.Width, to.Height, Gl.ColorBufferBit | Gl.DepthBufferBit, Gl.Nearest);
    }

    /// <summary>Row by row from the top.</summary>
    public byte[] Read() {
        var drawn = new byte[Width * Height * 4];
        Gl.BindTexture(Gl.Texture2D, Texture);
        fixed (byte* data = drawn) Gl.GetTexImage(Gl.Texture2D, 0, Gl.Rgba, Gl.UnsignedByte, data);
        int row = Width * 4;
        var pixels = new byte[drawn.Length];
        for (int y = 0; y < Height; y++) drawn.AsSpan((Height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        return pixels;
    }

    public void Unload() {
        Gl.Delete(Gl.DeleteFramebuffers, framebuffer);
        Gl.Delete(Gl.DeleteRenderbuffers, renderbuffer);
        Gl.Delete(Gl.DeleteTextures, Texture);
        Gl.Delete(Gl.DeleteTextures, Depth);
    }
}
