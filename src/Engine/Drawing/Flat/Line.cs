namespace Lanternwood.Engine;

/// <summary>A band through points: aiming lines, beams, lightning, blast rings.</summary>
public sealed class Line : FlatView {
    private Ramp width = Ramp.One;
    private float startWidth = 1, endWidth = 1;
    private Color startColor = Color.White, endColor = Color.White;

    public List<Vector3> Points = [];
    /// <summary>Points are places in the world, not in the node's own space.</summary>
    public bool InWorld = true;
    /// <summary>The last point leads back to the first.</summary>
    public bool Closed;
    /// <summary>Multiplies <see cref="Width"/>.</summary>
    public float WidthScale = 1;
    /// <summary>Width over the length, 0 to 1.</summary>
    public Ramp Width { get => width; set => width = value; }
    public Gradient Colors = Gradient.White;
    /// <summary>A band of light around it, as wide as so many lines; 0 for none.</summary>
    public float Halo;
    /// <summary>Length of dashes; 0 for a whole line. The material's offset moves them along.</summary>
    public float Dash;
    [Hidden] public Material Material { get; set; } = new();

    public float StartWidth { get => startWidth; set { startWidth = value; width = new((0, startWidth), (1, endWidth)); } }
    public float EndWidth { get => endWidth; set { endWidth = value; width = new((0, startWidth), (1, endWidth)); } }
    public Color StartColor { get => startColor; set { startColor = value; Colors = new((0, startColor), (1, endColor)); } }
    public Color EndColor { get => endColor; set { endColor = value; Colors = new((0, startColor), (1, endColor)); } }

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
            float way = length > 0 ? along / length : 0;
            band.Add(new(InWorld ? point : Node.ToWorld(point) + shift, Width.At(way) * WidthScale, Colors.At(way) * Material.Color, along));
        }
        batch.DrawBand(Closed, Halo, Dash, Material.Offset.X);
    }
}
