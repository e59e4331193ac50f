using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>Everything flat of one picture as one list of quads in drawing order, cut only where the texture changes.</summary>
internal sealed unsafe class FlatBatch {
    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex {
        public Vector3 Place;
        /// <summary>Pictures: the place on the texture. Bands: length along, -1 to 1 across, 1, length of a dash.</summary>
        public Vector4 Shape;
        public uint Color;
    }

    private const int MostQuads = 16384 /* indices have 16 bits */, BufferCount = 3;
    /// <summary>
    /// Above so many trails halos and ornaments fade, and at twice as many
    /// they are gone: they would cost more than all else in a full fight.
    /// </summary>
    private const int ManyTrails = 150;

    private readonly List<(uint Texture, int First, int Count)> calls = [];
    private readonly uint[] arrays = new uint[BufferCount], buffers = new uint[BufferCount];
    private readonly List<(long Rank, float Depth, FlatView View, Vector3 Shift)> views = [];
    private Vertex[] vertices = new Vertex[1024 * 4];
    private uint indices, texture;
    /// <summary>Vertices that each buffer on the card has room for.</summary>
    private int capacity;
    private int quads, first, current;
    /// <summary>How strong the light around bands and other ornaments are, 0 to 1.</summary>
    private float ornamentStrength;
    private Vector3 toEye;

    /// <summary>The camera's own axes.</summary>
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }
    /// <summary>Some were left out because they were not made yet.</summary>
    public bool IsMissingPictures { get; private set; }
    /// <summary>Filled by whoever draws a band next.</summary>
    public List<BandPoint> Band { get; } = [];

    public float StrengthOf(FlatView view) => view.Ornament ? ornamentStrength : 1;

    public void Clear() => views.Clear();
    public void Add(FlatView view, Vector3 shift) => views.Add((view.Rank, 0, view, shift));

    /// <summary>Sorts what was added and turns it into quads.</summary>
    public void Build(Node camera) {
        toEye = -camera.Forward;
        Right = camera.Right;
        Up = camera.Up;
        quads = first = 0;
        texture = 0;
        IsMissingPictures = false;
        calls.Clear();
        var list = CollectionsMarshal.AsSpan(views);
        for (int i = 0; i < list.Length; i++) list[i].Depth = Vector3.Dot(list[i].View.Node.Position, toEye);
        list.Sort(static (a, b) => a.Rank != b.Rank
            ? a.Rank.CompareTo(b.Rank)
            : a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.View.Id.CompareTo(b.View.Id));
        int trails = 0;
        foreach (ref readonly var entry in list) trails += entry.View is Trail ? 1 : 0;
        ornamentStrength = Math.Clamp(2 - (float)trails / ManyTrails, 0, 1);
        foreach (ref readonly var entry in list) entry.View.Draw(this, entry.Shift);
        EndCall();
    }

    /// <param name="right">From the middle to the right edge.</param>
    /// <param name="up">From the middle to the upper edge.</param>
    /// <param name="lift">How far in front of its place it stands against the meshes, so that the floor does not cut it.</param>
    public void Picture(Picture picture, Vector3 middle, Vector3 right, Vector3 up, Color color, float shine, float lift = 0.02f) {
        if (quads == MostQuads) return;
        if (Pictures.RegionOf(picture, 1) is not { } spot) {
            IsMissingPictures = true;
            return;
        }
        Use(spot.Texture);
        middle += toEye * lift;
        uint paint = Premultiplied(color, shine);
        fixed (Vertex* corner = NextQuad()) {
            corner[0] = new() { Place = middle - right - up, Shape = new(spot.Min.X, spot.Max.Y, 0, 0), Color = paint };
            corner[1] = new() { Place = middle - right + up, Shape = new(spot.Min.X, spot.Min.Y, 0, 0), Color = paint };
            corner[2] = new() { Place = middle + right + up, Shape = new(spot.Max.X, spot.Min.Y, 0, 0), Color = paint };
            corner[3] = new() { Place = middle + right - up, Shape = new(spot.Max.X, spot.Max.Y, 0, 0), Color = paint };
        }
    }

    /// <summary>Draws the points in <see cref="Band"/> as a band that faces the camera.</summary>
    public void DrawBand(bool closed, float halo, float dash, float offset) {
        DropNeedlessPoints();
        if (halo > 0 && ornamentStrength > 0) {
            if (!closed) Cap();
            Strip(closed, wide: 1 + halo, alpha: 0.45f * ornamentStrength, shine: 1, dash: 0, offset: 0);
        }
        Strip(closed, wide: 1, alpha: 1, shine: halo > 0 ? 0.5f : 0, dash, offset);
    }

    /// <summary>A point that lies between its neighbours, in place, width and colour, changes nothing.</summary>
    private void DropNeedlessPoints() {
        var points = CollectionsMarshal.AsSpan(Band);
        int kept = 1;
        for (int i = 1; i < points.Length; i++) {
            if (i == points.Length - 1 || !points[i].IsBetween(points[kept - 1], points[i + 1])) points[kept++] = points[i];
        }
        Band.RemoveRange(kept, Band.Count - kept);
    }

    /// <summary>Adds a faded point at both ends, so that a halo does not end in an edge.</summary>
    private void Cap() {
        BandPoint first = Band[0];
        BandPoint last = Band[^1];
        Vector3 back = Space.Normalize(first.Place - Band[1].Place);
        Vector3 on = Space.Normalize(last.Place - Band[^2].Place);
        Band.Insert(0, first with { Place = first.Place + back * first.Width * 0.6f, Width = first.Width * 0.6f, Color = first.Color.WithAlpha(0) });
        Band.Add(last with { Place = last.Place + on * last.Width * 0.6f, Width = last.Width * 0.6f, Color = last.Color.WithAlpha(0) });
    }

    private void Strip(bool closed, float wide, float alpha, float shine, float dash, float offset) {
        var points = CollectionsMarshal.AsSpan(Band);
        Vertex left = default, right = default;
        for (int i = 0; i < points.Length && quads < MostQuads; i++) {
            ref readonly var p = ref points[i];
            var before = i > 0 ? points[i - 1].Place : closed ? points[^2].Place : p.Place;
            var after = i < points.Length - 1 ? points[i + 1].Place : closed ? points[1].Place : p.Place;
            Vector3 a = Space.Normalize(Space.Flatten(p.Place - before, toEye));
            Vector3 b = Space.Normalize(Space.Flatten(after - p.Place, toEye));
            Vector3 tangent = Space.Normalize(a + b);
            if (tangent == default) tangent = b == default ? a : b;
            // A miter joint, limited so that sharp corners do not stick out.
            float miter = a == default || b == default ? 1 : MathF.Min(1 / MathF.Max(Vector3.Dot(tangent, b), 0.1f), 2);
            var side = Vector3.Cross(toEye, tangent) * (p.Width * wide * miter / 2);
            uint paint = Premultiplied(p.Color.WithAlpha(p.Color.A * alpha), shine);
            float soft = wide > 1 ? 2 : 1;
            var nextLeft = new Vertex { Place = p.Place + toEye * 0.3f - side, Shape = new(p.Along + offset, -1, soft, dash), Color = paint };
            var nextRight = new Vertex { Place = p.Place + toEye * 0.3f + side, Shape = new(p.Along + offset, 1, soft, dash), Color = paint };
            if (i > 0) {
                fixed (Vertex* quad = NextQuad()) {
                    (quad[0], quad[1], quad[2], quad[3]) = (left, nextLeft, nextRight, right);
                    if (dash > 0) Straighten(quad, Vector3.Cross(toEye, a) * (p.Width * wide / 2));
                }
            }
            (left, right) = (nextLeft, nextRight);
        }
    }

    /// <summary>Dashes would lean if their ends followed the corners.</summary>
    private static void Straighten(Vertex* quad, Vector3 side) {
        Vector3 from = (quad[0].Place + quad[3].Place) / 2;
        Vector3 to = (quad[1].Place + quad[2].Place) / 2;
        (quad[0].Place, quad[3].Place, quad[1].Place, quad[2].Place) = (from - side, from + side, to - side, to + side);
    }

    private Span<Vertex> NextQuad() {
        if (quads * 4 == vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quads++ * 4, 4);
    }

    private static uint Premultiplied(Color color, float shine) =>
        new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A * (1 - shine)).Packed;

    private void Use(uint next) {
        if (next == texture) return;
        // Bands need none, so they go along with any.
        if (texture != 0) EndCall();
        texture = next;
    }

    private void EndCall() {
        if (quads > first) calls.Add((texture, first, quads - first));
        first = quads;
    }

    public void Draw(ShaderProgram shader) {
        if (quads == 0) return;
        if (capacity < vertices.Length) MakeBuffers();
        current = (current + 1) % BufferCount;
        Gl.Write<Vertex>(buffers[current], vertices.AsSpan(0, quads * 4));
        Gl.BindVertexArray(arrays[current]);
        foreach (var (picture, start, count) in calls) {
            shader.Texture("picture", 0, picture == 0 ? Gl.White : picture);
            Gl.DrawIndexed(start * 6, count * 6);
        }
    }

    private void MakeBuffers() {
        Unload();
        capacity = vertices.Length;
        var order = new ushort[capacity / 4 * 6];
        for (int i = 0; i < capacity / 4; i++) {
            int at = i * 4;
            (order[i * 6], order[i * 6 + 1], order[i * 6 + 2]) = ((ushort)at, (ushort)(at + 1), (ushort)(at + 2));
            (order[i * 6 + 3], order[i * 6 + 4], order[i * 6 + 5]) = ((ushort)at, (ushort)(at + 2), (ushort)(at + 3));
        }
        for (int i = 0; i < BufferCount; i++) {
            arrays[i] = Gl.New(Gl.GenVertexArrays);
            Gl.BindVertexArray(arrays[i]);
            buffers[i] = Gl.EmptyBuffer(vertices.Length * sizeof(Vertex));
            Gl.Attribute(0, 3, Gl.Float, sizeof(Vertex), 0);
            Gl.Attribute(1, 4, Gl.Float, sizeof(Vertex), 12);
            Gl.Attribute(2, 4, Gl.UnsignedByte, sizeof(Vertex), 28);
            if (i == 0) indices = Gl.Buffer<ushort>(Gl.ElementArrayBuffer, order);
            else Gl.BindBuffer(Gl.ElementArrayBuffer, indices);
        }
    }

    public void Unload() {
        if (capacity == 0) return;
        capacity = 0;
        foreach (uint array in arrays) Gl.Delete(Gl.DeleteVertexArrays, array);
        foreach (uint buffer in buffers) Gl.Delete(Gl.DeleteBuffers, buffer);
        Gl.Delete(Gl.DeleteBuffers, indices);
    }
}
