using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>
/// A corner of a painted quad. Pictures: <see cref="Uv"/> is a place on the sheet, the shape is (grey, glow, -1, 0). Boxes: it is the way from
/// the box's middle, the shape is half its size, its radius, and its ring width (negative: softness).
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Corner {
    public Vector3 Place;
    public Vector2 Uv;
    public uint Color;
    public Vector4 Shape;
}

/// <summary>What all corners of one quad follow from: values that change evenly between two opposite corners.</summary>
internal readonly record struct Brush(Vector2 Min, Vector2 Max, Vector2 UvMin, Vector2 UvMax, Color Top, Color Bottom, Vector4 Shape, uint Texture);
