using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>
/// The scenery of a room, drawn once into a picture with depth that is as long as the room: the camera has no perspective and keeps its
/// direction, so from then on the picture only moves. Beside it lies the same picture in full shade, for the shadows of what moves.
/// It is drawn in bands, few in a frame, and a band again when something in it changes.
/// </summary>
internal sealed unsafe class SceneryPicture {
    private const int BandHeight = 128;
    /// <summary>
    /// So many bands are drawn at once if then all that is seen is ready, or if the frame shows nothing else; otherwise one a frame.
    /// </summary>
    private const int MostBands = 2;
    /// <summary>A camera that shakes turns by less than so many degrees. It is drawn as if it were pushed aside.</summary>
    private const float LargestShake = 3;
    /// <summary>Of a frame. In a larger window the picture would take too much memory.</summary>
    private const float MostPixels = 2 << 20;
    /// <summary>Pixels along the side of a tile, and tiles along the longest frame.</summary>
    private const int Tile = 32, MostTiles = 64;
    private const float ShadowEdge = 4;

    private readonly List<PlacedMesh> things = [];
    /// <summary>For each of them the first and the last band in which it, or its shadow, is seen.</summary>
    private readonly List<(int First, int Last)> places = [];
    private readonly List<int> outdated = [];
    /// <summary>Tiles of the frame, by row and column, on which the shadow of something that moves may fall.</summary>
    private readonly bool[,] shaded = new bool[MostTiles, MostTiles];
    private HashCode hash;
    /// <summary>Of detail, at which its meshes are drawn.</summary>
    private int level;
    private int signature, layout;
    /// <summary>Hashes of what each band shows: now, and when it was drawn.</summary>
    private int[] bands = [], drawnBands = [];
    private Target? target;
    private PixelArea area;
    private Quaternion rotation;
    private uint black;

    public List<PlacedMesh> Things => things;
    /// <summary>The view that shows the whole picture.</summary>
    public Matrix4x4 View { get; private set; }
    public ShadowMap OwnShadows { get; private set; } = null!;
    /// <summary>Of what moves, in the same place as <see cref="OwnShadows"/>.</summary>
    public ShadowMap MovingShadows { get; private set; } = null!;

    public void Clear(int level) {
        this.level = level;
        things.Clear();
        hash = new();
        Array.Clear(shaded);
    }

    public void Add(in PlacedMesh thing) {
        things.Add(thing);
        AddTo(ref hash, thing);
    }

    private void AddTo(ref HashCode hash, in PlacedMesh thing) {
        var instance = thing.Instance;
        // Another mesh may stand in until this level is made.
        hash.Add(RuntimeHelpers.GetHashCode(thing.Mesh.Level(level)));
        hash.Add(thing.CastsShadow);
        hash.AddBytes(MemoryMarshal.AsBytes(new ReadOnlySpan<Instance>(in instance)));
    }

    /// <summary>The view of a camera that shakes, without its turn.</summary>
    public Matrix4x4 Steady(Camera camera, in Matrix4x4 viewProjection) {
        if (target is null || camera.Node.Rotation == rotation || Space.Angle(camera.Node.Rotation, rotation) > LargestShake) return viewProjection;
        Matrix4x4.Invert(viewProjection, out var toWorld);
        var near = Vector3.Transform(-Vector3.UnitZ, toWorld);
        var far = Vector3.Transform(Vector3.UnitZ, toWorld);
        var middle = Vector3.Lerp(near, far, near.Y / (near.Y - far.Y));
        return camera.Look(middle - Vector3.Transform(Vector3.UnitZ, rotation) * Vector3.Distance(camera.Node.Position, middle), rotation);
    }

    public static bool Fits(Vector2 frame) => frame.X * frame.Y < MostPixels && frame.Y < Tile * MostTiles;

    /// <summary>Makes room for all that a camera can see of the floor, and finds the bands in which something has changed.</summary>
    /// <param name="light">A hash of what the whole picture depends on.</param>
    /// <returns>Whether anything has changed since the last frame.</returns>
    public bool Update(in Viewpoint view, Floors floors, int light, int shadowSize) {
        var corners = floors.Corners;
        int wanted = HashCode.Combine(view.ViewProjection with { Translation = default }, view.Seen.Size, corners, shadowSize);
        if (target is null || layout != wanted) {
            layout = wanted;
            signature = 0;
            Prepare(view.ViewProjection, view.Seen, corners, shadowSize);
            rotation = view.Camera.Node.Rotation;
        }
        hash.Add(light);
        hash.Add(floors.SpotSignature);
        int now = hash.ToHashCode();
        if (now == signature) return false;
        signature = now;
        FindBands(floors, light);
        return true;
    }

    private void Prepare(in Matrix4x4 viewProjection, PixelArea seen, (Vector2 Low, Vector2 High) floor, int shadowSize) {
        Vector2 low = new(float.MaxValue);
        Vector2 high = new(float.MinValue);
        for (int corner = 0; corner < 4; corner++) {
            float x = (corner & 1) == 0 ? floor.Low.X : floor.High.X;
            float z = (corner & 2) == 0 ? floor.Low.Y : floor.High.Y;
            var point = Vector3.Transform(new(x, 0, z), viewProjection);
            var pixel = seen.Corner + (new Vector2(point.X, point.Y) + Vector2.One) / 2 * seen.Size;
            low = Vector2.Min(low, pixel);
            high = Vector2.Max(high, pixel);
        }
        int count = (int)MathF.Ceiling((high.Y - low.Y) / BandHeight);
        (bands, drawnBands) = (new int[count], new int[count]);
        area = new(new(MathF.Floor(low.X), MathF.Floor(low.Y)), new(MathF.Ceiling(high.X - low.X), count * BandHeight));
        View = seen.Crop(viewProjection, area);
        // To make one takes some 40 ms, so a shorter room uses that of a longer one.
        if (target?.Width != (int)area.Size.X * 2 || target.Height < area.Size.Y) {
            target?.Unload();
            target = new((int)area.Size.X * 2, (int)area.Size.Y, readsDepth: true);
        }
        UnloadShadows();
        var share = area.Size / seen.Size;
        OwnShadows = new((int)(shadowSize / 2 * share.X), (int)(shadowSize * share.Y));
        MovingShadows = new(OwnShadows.Width, OwnShadows.Height);
        uint pixelColor = 0xFF000000;
        if (black == 0) black = Gl.Texture(1, 1, &pixelColor);
    }

    private void FindBands(Floors floors, int light) {
        places.Clear();
        var hashes = new HashCode[bands.Length];
        foreach (var thing in things) {
            var (low, high) = thing.HeightIn(View);
            var (first, last) = BandsBetween(low, high);
            places.Add((first, last));
            for (int i = first; i <= last; i++) AddTo(ref hashes[i], thing);
        }
        foreach (var spot in floors.Spots) {
            var (first, last) = BandsBetween(HeightOf(spot.Low.Y), HeightOf(spot.High.Y));
            for (int i = first; i <= last; i++) hashes[i].Add(spot);
        }
        for (int i = 0; i < bands.Length; i++) {
            hashes[i].Add(light);
            bands[i] = hashes[i].ToHashCode();
        }

        (int First, int Last) BandsBetween(float low, float high) => (Math.Max(BandAt(low), 0), Math.Min(BandAt(high), bands.Length - 1));

        int BandAt(float height) => (int)MathF.Floor((height + 1) / 2 * bands.Length);

        float HeightOf(float depth) => Vector3.Transform(new(0, 0, depth), View).Y;
    }

    /// <summary>The bands to draw in this frame; those that are seen go first.</summary>
    public List<int> FindOutdated(PixelArea part, bool isHidden) {
        outdated.Clear();
        var (first, last) = BandsOf(part);
        for (int i = first; i <= last; i++) {
            if (bands[i] != drawnBands[i]) outdated.Add(i);
        }
        if (isHidden) return outdated[..Math.Min(outdated.Count, MostBands)];
        if (outdated.Count > MostBands) outdated.RemoveRange(1, outdated.Count - 1);
        for (int i = 0; i < bands.Length && outdated.Count == 0; i++) {
            if (bands[i] != drawnBands[i]) outdated.Add(i);
        }
        return outdated;
    }

    /// <summary>False for good where a camera sees more than the floor.</summary>
    public bool Covers(PixelArea part) => area.Contains(part);

    /// <summary>Whether all that it covers of a part is drawn.</summary>
    public bool HasDrawn(PixelArea part) {
        var (first, last) = BandsOf(part);
        return bands.AsSpan(first..(last + 1)).SequenceEqual(drawnBands.AsSpan(first..(last + 1)));
    }

    private (int First, int Last) BandsOf(PixelArea part) {
        int first = (int)(part.Corner.Y - area.Corner.Y) / BandHeight;
        int last = (int)(part.End.Y - area.Corner.Y - 1) / BandHeight;
        return (Math.Clamp(first, 0, bands.Length - 1), Math.Clamp(last, 0, bands.Length - 1));
    }

    public void GatherBand(int band, MeshBatches into) {
        into.Clear();
        for (int i = 0; i < things.Count; i++) {
            if (places[i].First <= band && band <= places[i].Last) into.Add(things[i]);
        }
        into.Upload();
    }

    /// <summary>Lets the next calls draw into one band of the lit or the shaded half.</summary>
    /// <returns>The map of shadows that fall on it besides its own.</returns>
    public uint BeginBand(int band, bool isInShade) {
        int width = (int)area.Size.X;
        int left = isInShade ? width : 0;
        target!.Begin();
        Gl.Viewport(left, 0, width, (int)area.Size.Y);
        Gl.Enable(Gl.ScissorTest);
        Gl.Scissor(left, band * BandHeight, width, BandHeight);
        drawnBands[band] = bands[band];
        return isInShade ? black : Gl.White;
    }

    public Matrix4x4 ViewOf(PixelArea part) => area.Crop(View, part);

    /// <summary>Notes where the shadow of something that moves may fall.</summary>
    public void MarkShadow(in PlacedMesh thing, in Viewpoint view) {
        var (middle, half) = thing.BoxIn(view.ViewProjection);
        // From a point to its shadow on the floor, for each unit that it is above it.
        var fall = Vector3.TransformNormal(-view.ToLight / view.ToLight.Y, view.ViewProjection) * thing.Top;
        var shadow = middle + new Vector2(fall.X, fall.Y);
        var low = (Vector2.Min(middle, shadow) - half + Vector2.One) / 2 * view.Seen.Size - new Vector2(ShadowEdge);
        var high = (Vector2.Max(middle, shadow) + half + Vector2.One) / 2 * view.Seen.Size + new Vector2(ShadowEdge);
        int right = Math.Min((int)high.X / Tile, MostTiles - 1);
        int top = Math.Min((int)high.Y / Tile, MostTiles - 1);
        for (int y = Math.Max((int)low.Y / Tile, 0); y <= top; y++) {
            for (int x = Math.Max((int)low.X / Tile, 0); x <= right; x++) shaded[y, x] = true;
        }
    }

    /// <summary>Puts a part of it into a target, under the shadows of what moves.</summary>
    public void Show(ShaderProgram shader, PixelArea part, Target to) {
        var corner = part.Corner - area.Corner;
        target!.CopyPart((int)corner.X, (int)corner.Y, to);
        to.Begin();
        Matrix4x4.Invert(View, out var toWorld);
        // From a pixel and its depth to the view in which it was drawn.
        var toView = Matrix4x4.CreateScale(2 / area.Size.X, 2 / area.Size.Y, 2) * Matrix4x4.CreateTranslation(-1, -1, -1);
        shader.Use();
        shader.Set("shadowMatrix", toView * toWorld * MovingShadows.Matrix);
        shader.Set("shadowTexel", MovingShadows.Texel);
        shader.Texture("shadowMap", 1, MovingShadows.Texture);
        shader.Texture("picture", 0, target.Texture);
        shader.Texture("depth", 2, target.Depth);
        shader.Set("corner", corner);
        shader.Set("toShade", area.Size.X);
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.Culling);
        for (int y = 0; y < MostTiles; y++) {
            for (int x = 0; x < MostTiles; x++) {
                int first = x;
                while (x < MostTiles && shaded[y, x]) x++;
                if (x == first) continue;
                Gl.Viewport(first * Tile, y * Tile, (x - first) * Tile, Tile);
                Gl.DrawWholeTarget();
            }
        }
        Gl.Viewport(0, 0, to.Width, to.Height);
        Gl.Enable(Gl.Culling);
        Gl.Enable(Gl.DepthTest);
    }

    public void Unload() {
        if (target is null) return;
        target.Unload();
        target = null;
        UnloadShadows();
        Gl.Delete(Gl.DeleteTextures, black);
        black = 0;
    }

    private void UnloadShadows() {
        OwnShadows?.Unload();
        MovingShadows?.Unload();
        OwnShadows = MovingShadows = null!;
    }
}
