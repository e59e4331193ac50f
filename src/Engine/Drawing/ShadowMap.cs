namespace Lanternwood.Engine;

/// <summary>What the light sees: the distance to the nearest surface, over all of the visible ground.</summary>
internal sealed class ShadowMap(int width, int height) {
    /// <summary>Things this high still throw their whole shadow.</summary>
    private const float Highest = 6;

    private readonly Target target = new(width, height, color: false);

    public int Width => width;
    public int Height => height;
    public uint Texture => target.Depth;
    public Vector2 Texel => new(1f / target.Width, 1f / target.Height);
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Fits the light's view to the ground between the picture's corners.</summary>
    public void Aim(in Matrix4x4 viewProjection, Vector3 toLight) {
        Matrix4x4.Invert(viewProjection, out var inverse);
        var lightView = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -toLight, Vector3.UnitZ);
        Vector3 min = new(float.MaxValue);
        Vector3 max = new(float.MinValue);
        for (int corner = 0; corner < 8; corner++) {
            Vector3 near = Vector3.Transform(new((corner & 1) * 2 - 1, (corner & 2) - 1, -1), inverse);
            Vector3 far = Vector3.Transform(new((corner & 1) * 2 - 1, (corner & 2) - 1, 1), inverse);
            float height = (corner & 4) == 0 ? -1 : Highest;
            var point = Vector3.Transform(near + (far - near) * ((height - near.Y) / (far.Y - near.Y)), lightView);
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        // Steps of whole texels, or the shadows' edges crawl when the camera moves.
        var texel = new Vector2(max.X - min.X, max.Y - min.Y) * Texel;
        min.X = MathF.Floor(min.X / texel.X) * texel.X;
        min.Y = MathF.Floor(min.Y / texel.Y) * texel.Y;
        float width = texel.X * target.Width;
        float length = texel.Y * target.Height;
        float depth = max.Z - min.Z + 20;
        Matrix = lightView * new Matrix4x4(
            2 / width, 0, 0, 0,
            0, 2 / length, 0, 0,
            0, 0, 2 / depth, 0,
            -1 - 2 * min.X / width, -1 - 2 * min.Y / length, -1 - 2 * (min.Z - 10) / depth, 1);
    }

    public void Begin() => target.Begin();
    public void Unload() => target.Unload();
}
