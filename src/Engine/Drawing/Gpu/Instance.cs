using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>One drawing of a mesh: where, and what its material says.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance {
    public Vector4 RowX, RowY, RowZ;
    public uint Color, Tint;
    public float Glow;
    /// <summary>1 if no shadow falls on it.</summary>
    public float Unshadowed;

    public Instance(in Matrix4x4 m, Material material, bool unshadowed) {
        RowX = new(m.M11, m.M21, m.M31, m.M41);
        RowY = new(m.M12, m.M22, m.M32, m.M42);
        RowZ = new(m.M13, m.M23, m.M33, m.M43);
        Color = material.Color.Packed;
        Tint = material.Tint.Packed;
        Glow = material.Kind == "glow" ? 1 : material.Glow;
        Unshadowed = unshadowed ? 1 : 0;
    }
}
