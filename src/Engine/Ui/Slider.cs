namespace Lanternwood.Engine;

/// <summary>A value on a line, to be dragged or only to be shown.</summary>
public sealed class Slider : Control, IDrag {
    private float value, min, max = 1;

    /// <summary>Grows with the value: an image that is filled, or else a node that is stretched.</summary>
    [Authored] public Node? Bar;
    /// <summary>Stands at the value.</summary>
    [Authored] public Node? Knob;
    [Authored] public bool Vertical;
    /// <summary>Whole numbers only.</summary>
    [Authored] public bool Whole;
    [Authored] public EventList Changed = new();

    public Slider() {
        PressScale = 1;
        GreyWhenOff = false;
    }

    [Authored]
    public float Min {
        get => min;
        set {
            min = value;
            Set(this.value, notify: false);
        }
    }
    [Authored]
    public float Max {
        get => max;
        set {
            max = value;
            Set(this.value, notify: false);
        }
    }
    [Authored] public float Value { get => value; set => Set(value, HasCreated); }
    public float Share => max == min ? 0 : (value - min) / (max - min);

    public void Set(float to, bool notify = true) {
        to = Math.Clamp(Whole ? MathF.Round(to) : to, MathF.Min(min, max), MathF.Max(min, max));
        bool changed = to != value;
        value = to;
        Show();
        if (changed && notify) Changed.Invoke(value);
    }

    protected internal override void OnEnabled() => Show();

    private void Show() {
        if (Bar.Alive()) {
            if (Bar.Get<Image>() is { Fill: not Fill.Whole } image) image.Amount = Share;
            else if (Bar.Rect is { } bar) bar.AnchorMax = Vertical ? bar.AnchorMax with { Y = Share } : bar.AnchorMax with { X = Share };
        }
        if (Knob.Alive() && Knob.Rect is { } knob)
            knob.AnchorMin = knob.AnchorMax = Vertical ? knob.AnchorMin with { Y = Share } : knob.AnchorMin with { X = Share };
    }

    public override void OnPointerDown(PointerEvent e) {
        base.OnPointerDown(e);
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e) {
        // The knob runs in its parent's rectangle, which may be narrower than what takes the touch.
        if (!Reacts || (Knob?.Parent ?? Node).Rect is not { } rect) return;
        var place = (Knob?.Parent ?? Node).ToLocal(new(e.Position, 0));
        float share = Vertical ? (place.Y - rect.Min.Y) / rect.Size.Y : (place.X - rect.Min.X) / rect.Size.X;
        Set(min + (max - min) * Math.Clamp(share, 0, 1));
    }
}
