namespace Lanternwood.Engine;

/// <summary>A picture that stands in the world, in its node's own plane.</summary>
public sealed class Sprite : FlatView {
    public const float PixelsPerUnit = 100;

    [Authored] public Picture? Picture;
    [Authored] public Color Color = Color.White;
    /// <summary>0 paint, 1 light.</summary>
    [Authored] public float Shine;

    /// <summary>It faces the camera however its node is turned, and stands just behind a model at the same place.</summary>
    [Authored] public bool Backdrop;

    internal override void Draw(FlatBatch batch, Vector3 shift) {
        var color = Color.WithAlpha(Color.A * batch.StrengthOf(this));
        if (Picture is null || color.A <= 0) return;
        var world = Node.World;
        Vector3 right = new Vector3(world.M11, world.M12, world.M13) * (Picture.Width / PixelsPerUnit / 2);
        Vector3 up = new Vector3(world.M21, world.M22, world.M23) * (Picture.Height / PixelsPerUnit / 2);
        if (Backdrop) {
            float radius = right.Length();
            batch.Picture(Picture, world.Translation + shift, batch.Right * radius, batch.Up * up.Length(), color, Shine, lift: -radius / 2);
        }
        else batch.Picture(Picture, world.Translation + shift, right, up, color, Shine);
    }
}
