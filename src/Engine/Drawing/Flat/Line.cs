namespace Lanternwood.Engine;

/// <summary>A band through points: aiming lines, beams, lightning, blast rings.</summary>
public sealed class Line : FlatView {
    private const float CoreShare = 0.36f;

    private Ramp width = Ramp.One;
    private float startWidth = 1, endWidth = 1;
    private Color startColor = Color.White, endColor = Color.White;

    [Authored] public List<Vector3> Points = [];
    /// <summary>Points are places in the world, not in the node's own space.</summary>
    [Authored] public bool InWorld = true;
    /// <summary>The last point leads back to the first.</summary>
    [Authored] public bool Closed;
    /// <summary>Multiplies <see cref="Width"/>.</summary>
    [Authored] public float WidthScale = 1;
    /// <summary>Width over the length, 0 to 1.</summary>
    [Authored] public Ramp Width { get => width; set => width = value; }
    [Authored] public Gradient Colors = Gradient.White;
    /// <summary>A band of light around it, as wide as so many lines; 0 for none.</summary>
    [Authored] public float Halo;
    /// <summary>Of a narrow band along its middle; transparent for none.</summary>
    [Authored] public Color Core;
    /// <summary>Length of dashes; 0 for a whole line. The material's offset moves them along.</summary>
    [Authored] public float Dash;
    public Material Material { get; set; } = new();

    [Authored]
    public float StartWidth {
        get => startWidth;
        set {
            startWidth = value;
            width = new((0, startWidth), (1, endWidth));
        }
    }
    [Authored]
    public float EndWidth {
        get => endWidth;
        set {
            endWidth = value;
            width = new((0, startWidth), (1, endWidth));
        }
    }
    [Authored]
    public Color StartColor {
        get => startColor;
        set {
            startColor = value;
            Colors = new((0, startColor), (1, endColor));
        }
    }
    [Authored]
    public Color EndColor {
        get => endColor;
        set {
            endColor = value;
            Colors = new((0, startColor), (1, endColor));
        }
    }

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
            band.Add(new(InWorld ? point : Node.ToWorld(point) + shift, Width.At(progress) * WidthScale, Colors.At(progress) * Material.Color, along));
        }
        batch.DrawBand(Closed, Halo, Dash, Material.Offset.X);
        if (Core.A == 0) return;
        for (int i = 0; i < band.Count; i++) band[i] = band[i] with { Width = band[i].Width * CoreShare, Color = Core.WithAlpha(Core.A * band[i].Color.A) };
        batch.DrawBand(Closed, halo: 0, Dash, Material.Offset.X);
    }
}
