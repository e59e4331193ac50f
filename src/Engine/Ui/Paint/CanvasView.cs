using System.Diagnostics;

namespace Lanternwood.Engine;

/// <summary>Puts the canvases on the screen: those in the world, seen through its camera, and the overlay.</summary>
internal static unsafe class CanvasView {
    /// <summary>Vertex buffers are used in rotation, so that the GPU can still read one while the next is written.</summary>
    private const int BufferCount = 3;

    private static readonly Painter painter = new(Send);
    private static readonly uint[] arrays = new uint[BufferCount], buffers = new uint[BufferCount];
    private static readonly Dictionary<(string, string), ShaderProgram> shaders = [];
    private static Matrix4x4 view;
    private static int currentBuffer;

    /// <summary>Drawing calls of the last picture.</summary>
    public static int CallCount { get; private set; }
    public static int QuadCount { get; private set; }
    /// <summary>Milliseconds that collecting the overlay's quads took.</summary>
    public static double PaintTime { get; private set; }
    /// <summary>The share of the screen that the overlay left empty because its pictures were not made yet.</summary>
    public static float MissingShare => painter.MissingArea / (Canvas.Width * Canvas.Height);

    private static void Open() {
        if (arrays[0] != 0) return;
        var quads = new ushort[Painter.MostQuads * 6];
        for (int i = 0; i < Painter.MostQuads; i++)
            for (int j = 0; j < 6; j++) quads[i * 6 + j] = (ushort)(i * 4 + (j < 3 ? j : (j - 1) % 4));
        for (int i = 0; i < BufferCount; i++) {
            arrays[i] = Gl.New(Gl.GenVertexArrays);
            Gl.BindVertexArray(arrays[i]);
            buffers[i] = Gl.EmptyBuffer(painter.Vertices.Length * sizeof(CanvasVertex));
            Gl.Attribute(0, 3, Gl.Float, sizeof(CanvasVertex), 0);
            Gl.Attribute(1, 2, Gl.Float, sizeof(CanvasVertex), 12);
            Gl.Attribute(2, 4, Gl.UnsignedByte, sizeof(CanvasVertex), 20);
            Gl.Attribute(3, 4, Gl.Float, sizeof(CanvasVertex), 24);
            Gl.Buffer<ushort>(Gl.ElementArrayBuffer, quads);
        }
    }

    /// <summary>Makes what the first picture needs, while the game is still being set up.</summary>
    public static void Prepare() {
        Open();
        ShaderFor(new() { Clip = Painter.NoClip });
        ShaderFor(new() { Clip = Painter.NoClip, Texture = Gl.White });
    }

    public static void Close() {
        if (arrays[0] == 0) return;
        foreach (var shader in shaders.Values) shader.Unload();
        shaders.Clear();
        for (int i = 0; i < BufferCount; i++) {
            Gl.Delete(Gl.DeleteVertexArrays, arrays[i]);
            Gl.Delete(Gl.DeleteBuffers, buffers[i]);
            arrays[i] = 0;
        }
        Atlas.Clear();
    }

    public static void DrawWorld(in Matrix4x4 camera, float pixelsPerUnit) {
        Begin(camera);
        foreach (var canvas in Canvas.Sorted()) {
            if (canvas.InWorld && canvas.Apart && !canvas.IsAmongModels) painter.Paint(canvas, pixelsPerUnit);
        }
        painter.Send();
    }

    /// <summary>Into the world's picture, where the depth test is on, and stays on.</summary>
    public static void DrawAmongModels(in Matrix4x4 camera, float pixelsPerUnit) {
        foreach (var canvas in Canvas.Sorted()) {
            if (!canvas.IsAmongModels) continue;
            Begin(camera);
            Gl.Enable(Gl.DepthTest);
            painter.Paint(canvas, pixelsPerUnit);
            painter.Send();
        }
    }

    public static void DrawOverlay(float pixelsPerUnit) {
        Draw(pixelsPerUnit, behind: false);
        bool lettersMove = Glyphs.EndFrame();
        Atlas.MakeRoom(isMoving: Pictures.Busy || lettersMove);
    }

    /// <summary>What models stand in front of; false if there is nothing.</summary>
    public static bool DrawBehind(float pixelsPerUnit) {
        foreach (var canvas in Canvas.Sorted()) {
            if (canvas.IsBehind) {
                Draw(pixelsPerUnit, behind: true);
                return true;
            }
        }
        return false;
    }

    private static void Draw(float pixelsPerUnit, bool behind) {
        Begin(new Matrix4x4(2 / Canvas.Width, 0, 0, 0, 0, 2 / Canvas.Height, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1));
        long start = Stopwatch.GetTimestamp();
        foreach (var canvas in Canvas.Sorted()) {
            if (!canvas.InWorld && canvas.Apart && canvas.IsBehind == behind) painter.Paint(canvas, pixelsPerUnit);
        }
        PaintTime = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        painter.Send();
    }

    private static void Begin(in Matrix4x4 camera) {
        Open();
        view = camera;
        CallCount = QuadCount = 0;
        painter.MissingArea = 0;
        Gl.BeginFlat();
    }

    private static void Send(Painter painter) {
        currentBuffer = (currentBuffer + 1) % BufferCount;
        Gl.Write<CanvasVertex>(buffers[currentBuffer], painter.Vertices.AsSpan(0, painter.Quads * 4));
        Gl.BindVertexArray(arrays[currentBuffer]);
        ShaderProgram? used = null;
        foreach (var call in painter.Calls) {
            var wanted = ShaderFor(call);
            if (wanted != used) {
                used = wanted;
                used.Use();
                used.Set("viewProjection", view);
            }
            if (call.Texture != 0) used.Texture("sheet", 0, call.Texture);
            if (call.Clip != Painter.NoClip) {
                used.Set("clip", call.Clip);
                used.Set("clipRadius", call.ClipRadius);
            }
            Gl.DrawIndexed(call.First * 6, call.Count * 6);
        }
        CallCount += painter.Calls.Count;
        QuadCount += painter.Quads;
    }

    /// <summary>Software runs a shader's every branch for each pixel, taken or not: boxes read no picture, what is whole looks for no edge.</summary>
    private static ShaderProgram ShaderFor(in Painter.Call call) {
        var kind = (call.Texture == 0 ? "BOXES" : "PICTURES", call.Clip == Painter.NoClip ? "WHOLE" : "CLIPPED");
        if (!shaders.TryGetValue(kind, out var shader)) shaders[kind] = shader = new("canvas", "canvas", "SHADOW_TAPS 0", kind.Item1, kind.Item2);
        return shader;
    }
}
