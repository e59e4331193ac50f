namespace Lanternwood.Engine;

/// <summary>Shows a scroll view's position and visible share. Without a view it can serve as a progress bar.</summary>
public sealed class ScrollBar : Control, IDrag {
    private float value, size = 1;

    [Authored] public Node? Knob;
    [Authored] public bool Vertical = true;
    /// <summary>What it moves when it is dragged.</summary>
    internal ScrollView? View;

    public ScrollBar() {
        PressScale = 1;
        GreyWhenOff = false;
    }

    /// <summary>0 at the left or bottom.</summary>
    [Authored] public float Value { get => value; set => Show(value, size); }
    /// <summary>The knob's share of the line.</summary>
    [Authored] public float Size { get => size; set => Show(this.value, value); }

    internal void Show(float at, float share) {
        value = Math.Clamp(at, 0, 1);
        size = Math.Clamp(share, 0, 1);
        if (!Knob.Alive() || Knob.Rect is not { } knob) return;
        float low = value * (1 - size);
        float high = low + size;
        knob.AnchorMin = Vertical ? new(0, low) : new(low, 0);
        knob.AnchorMax = Vertical ? new(1, high) : new(high, 1);
    }

    protected internal override void OnEnabled() => Show(value, size);

    public void OnDrag(PointerEvent e) {
        if (!Reacts || size >= 1 || Node.Rect is not { } rect) return;
        float moved = Vertical ? e.Delta.Y / rect.Size.Y : e.Delta.X / rect.Size.X;
        Value += moved / (1 - size);
        if (!View.Alive()) return;
        if (Vertical) View.VerticalPosition = value;
        else View.HorizontalPosition = value;
    }
}
