using System.Runtime.InteropServices;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed unsafe class MeshBuffer {
    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex {
        public Vector3 Position;
        public short NormalX, NormalY, NormalZ, Spare;
        public uint Color;
        public Vector2 Uv;
    }

    private const int InstanceAttribute = 4;

    private readonly uint array, vertices, indices;
    private readonly int count;

    private MeshBuffer(Mesh mesh) {
        // Indices are 16 bits on the card; a larger mesh goes without them.
        bool indexed = mesh.Positions.Length <= ushort.MaxValue;
        count = mesh.Indices.Length;
        var all = new Vertex[mesh.Positions.Length];
        for (int i = 0; i < all.Length; i++) {
            var n = mesh.Normals[i] * short.MaxValue;
            all[i] = new Vertex {
                Position = mesh.Positions[i],
                NormalX = (short)n.X,
                NormalY = (short)n.Y,
                NormalZ = (short)n.Z,
                Color = mesh.Colors[i],
                Uv = mesh.Uvs?[i] ?? default,
            };
        }
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        if (!indexed) all = Array.ConvertAll(mesh.Indices, i => all[i]);
        fixed (Vertex* data = all) vertices = Rlgl.LoadVertexBuffer(data, all.Length * sizeof(Vertex), false);
        Attribute(0, 3, Gl.Float, normalized: false, 0);
        Attribute(1, 4, Gl.Short, normalized: true, 12);
        Attribute(2, 4, Gl.Byte, normalized: true, 20);
        Attribute(3, 2, Gl.Float, normalized: false, 24);
        if (indexed) {
            fixed (ushort* data = Array.ConvertAll(mesh.Indices, i => (ushort)i)) indices = Rlgl.LoadVertexBufferElement(data, count * 2, false);
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();

        static void Attribute(uint index, int size, int type, bool normalized, int offset) {
            Rlgl.SetVertexAttribute(index, size, type, normalized, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    public int Triangles => count / 3;
    public static MeshBuffer Of(Mesh mesh) {
        mesh.Uploaded ??= new MeshBuffer(mesh);
        return (MeshBuffer)mesh.Uploaded;
    }

    public void Unload() {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        if (indices != 0) Rlgl.UnloadVertexBuffer(indices);
    }

    /// <summary>Draws it once for each instance from a place in the instance buffer on.</summary>
    public void Draw(uint instances, int first, int instanceCount) {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(instances);
        int start = first * sizeof(Instance);
        for (uint i = 0; i < 3; i++) Attribute(InstanceAttribute + i, 4, Gl.Float, normalized: false, start + (int)i * 16);
        Attribute(InstanceAttribute + 3, 4, Gl.Byte, normalized: true, start + 48);
        Attribute(InstanceAttribute + 4, 4, Gl.Byte, normalized: true, start + 52);
        Attribute(InstanceAttribute + 5, 2, Gl.Float, normalized: false, start + 56);
        if (indices != 0) Rlgl.DrawVertexArrayElementsInstanced(0, count, null, instanceCount);
        else Rlgl.DrawVertexArrayInstanced(0, count, instanceCount);

        static void Attribute(uint index, int size, int type, bool normalized, int offset) {
            Rlgl.SetVertexAttribute(index, size, type, normalized, sizeof(Instance), offset);
            Rlgl.EnableVertexAttribute(index);
            Rlgl.SetVertexAttributeDivisor(index, 1);
        }
    }
}
