using System.Runtime.InteropServices;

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
        array = Gl.New(Gl.GenVertexArrays);
        Gl.BindVertexArray(array);
        if (!indexed) all = Array.ConvertAll(mesh.Indices, i => all[i]);
        vertices = Gl.Buffer<Vertex>(Gl.ArrayBuffer, all);
        Gl.Attribute(0, 3, Gl.Float, sizeof(Vertex), 0);
        Gl.Attribute(1, 4, Gl.Short, sizeof(Vertex), 12);
        Gl.Attribute(2, 4, Gl.UnsignedByte, sizeof(Vertex), 20);
        Gl.Attribute(3, 2, Gl.Float, sizeof(Vertex), 24);
        if (indexed) indices = Gl.Buffer<ushort>(Gl.ElementArrayBuffer, Array.ConvertAll(mesh.Indices, i => (ushort)i));
    }

    public int Triangles => count / 3;
    public static MeshBuffer Of(Mesh mesh) {
        mesh.Uploaded ??= new MeshBuffer(mesh);
        return (MeshBuffer)mesh.Uploaded;
    }

    public void Unload() {
        Gl.Delete(Gl.DeleteVertexArrays, array);
        Gl.Delete(Gl.DeleteBuffers, vertices);
        Gl.Delete(Gl.DeleteBuffers, indices);
    }

    /// <summary>Draws it once for each instance from a place in the instance buffer on.</summary>
    public void Draw(uint instances, int first, int instanceCount) {
        Gl.BindVertexArray(array);
        Gl.BindBuffer(Gl.ArrayBuffer, instances);
        int start = first * sizeof(Instance);
        for (uint i = 0; i < 3; i++) Attribute(i, 4, Gl.Float, (int)i * 16);
        Attribute(3, 4, Gl.UnsignedByte, 48);
        Attribute(4, 4, Gl.UnsignedByte, 52);
        Attribute(5, 2, Gl.Float, 56);
        if (indices != 0)
            Gl.DrawElementsInstanced(Gl.Triangles, count, Gl.UnsignedShort, null, instanceCount);
        else Gl.DrawArraysInstanced(Gl.Triangles, 0, count, instanceCount);

        void Attribute(uint index, int size, int type, int offset) =>
            Gl.Attribute(InstanceAttribute + index, size, type, sizeof(Instance), start + offset, divisor: 1);
    }
}
