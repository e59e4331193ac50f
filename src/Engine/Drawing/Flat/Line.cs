namespace Lanternwood.Engine;

/// <summary>A band through points: aiming lines, beams, lightning, blast rings.</summary>
public sealed class Line() : BandView(startWidth: 1, endWidth: 1, endColor: Color.White) {
    private const float CoreShare = 0.36f;

    [Authored] public List<Vector3> Points = [];
    /// <summary>Points are places in the world, not in the node's own space.</summary>
    [Authored] public bool InWorld = true;
    /// <summary>The last point leads back to the first.</summary>
    [Authored] public bool Closed;
    /// <summary>Of a narrow band along its middle; transparent for none.</summary>
    [Authored] public Color Core;
    /// <summary>Length of dashes; 0 for a whole line. The material's offset moves them along.</summary>
    [Authored] public float Dash;

    internal override void Draw(FlatBatch batch, Vector3 shift) {
        if (Points.Count < 2) return;
        var band = batch.Band;
        band.Clear();
        float length = 0, along = 0;
        int count = Points.Count + (Closed ? 1 : 0);
        for (int i = 1; i < count; i++) length += Vector3.Distance(Points[i - 1], Points[i % Points.Count]);
        for (int i = 0; i < count; i++) {
            var point = Points[i % Points.Count];
            if (i > 0) along += Vector3.Distance(Points[i - 1], point);
            float progress = length > 0 ? along / length : 0;
            band.Add(new(InWorld ? point : Node.ToWorld(point) + shift,
                Width.At(progress) * WidthScale, Colors.At(progress) * Material.Color, along));
        }
        batch.DrawBand(Closed, Halo, Dash, Material.Offset.X);
        if (Core.A == 0) return;
        for (int i = 0; i < band.Count; i++)
            band[i] = band[i] with { Width = band[i].Width * CoreShare, Color = Core.WithAlpha(Core.A * band[i].Color.A) };
        batch.DrawBand(Closed, halo: 0, Dash, Material.Offset.X);
    }
}
