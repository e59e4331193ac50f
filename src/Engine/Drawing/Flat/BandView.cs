namespace Lanternwood.Engine;

/// <summary>A band whose width and colour change over its length, from its start (0) to its end (1).</summary>
public abstract class BandView : FlatView {
    private float startWidth, endWidth;
    private Color startColor = Color.White, endColor;

    // Width and Colors must stay fields: a copy takes fields after properties, and the properties below overwrite them.
    [Authored] public Ramp Width;
    [Authored] public Gradient Colors;
    /// <summary>Multiplies <see cref="Width"/>.</summary>
    [Authored] public float WidthScale = 1;
    /// <summary>A band of light around it, as wide as so many bands; 0 for none.</summary>
    [Authored] public float Halo;

    protected BandView(float startWidth, float endWidth, Color endColor) {
        (this.startWidth, this.endWidth, this.endColor) = (startWidth, endWidth, endColor);
        Width = new((0, startWidth), (1, endWidth));
        Colors = new((0, startColor), (1, endColor));
    }

    public Material Material { get; set; } = new();

    [Authored]
    public float StartWidth {
        get => startWidth;
        set {
            startWidth = value;
            Width = new((0, startWidth), (1, endWidth));
        }
    }
    [Authored]
    public float EndWidth {
        get => endWidth;
        set {
            endWidth = value;
            Width = new((0, startWidth), (1, endWidth));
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
}
