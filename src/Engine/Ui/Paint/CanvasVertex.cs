using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>
/// A vertex of a painted quad. Pictures: <see cref="Uv"/> is a place on the atlas, the shape is (grey, glow, -1, 0). Boxes: it is the offset from
/// the box's middle, the shape is half its size, its radius, and its ring width (negative: softness).
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal struct CanvasVertex {
    public Vector3 Position;
    public Vector2 Uv;
    public uint Color;
    public Vector4 Shape;
}
