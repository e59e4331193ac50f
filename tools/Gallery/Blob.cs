using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>Plain round meshes for what needs no model.</summary>
public static class Blob {
    public static Mesh Ball(Vector3 radii, Color color, int rings = 16) {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var indices = new List<int>();
        int side = rings * 2 + 1;
        for (int y = 0; y <= rings; y++) {
            for (int x = 0; x < side; x++) {
                float up = MathF.PI * y / rings, around = MathF.Tau * x / (side - 1);
                Vector3 way = new(MathF.Sin(up) * MathF.Cos(around), MathF.Cos(up), MathF.Sin(up) * MathF.Sin(around));
                positions.Add(way * radii);
                normals.Add(Vector3.Normalize(way / radii));
                if (y == rings || x == side - 1) continue;
                int a = y * side + x, b = a + side;
                indices.AddRange([a, a + 1, b, a + 1, b + 1, b]);
            }
        }
        return new Mesh { Positions = [.. positions], Normals = [.. normals], Colors = [.. positions.Select(_ => color.Packed)], Indices = [.. indices], Min = -radii, Max = radii };
    }
}
