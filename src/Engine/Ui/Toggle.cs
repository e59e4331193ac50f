namespace Lanternwood.Engine;

/// <summary>On or off. In a <see cref="ToggleGroup"/> only one is on.</summary>
public sealed class Toggle : Control, IPointerClick {
    private bool on;

    /// <summary>Shown while it is on.</summary>
    [Authored] public Node? Mark;
    /// <summary>Shown while it is off.</summary>
    [Authored] public Node? Blank;
    [Authored] public EventList Changed = new();

    [Authored]
    public bool On {
        get => on;
        // Content and copies set it before anyone listens.
        set => Set(value, HasCreated);
    }

    public Toggle() => TakesDoubleClicks = false;

    public ToggleGroup? Group => Node.GetAbove<ToggleGroup>();

    public void Set(bool value, bool notify = true) {
        if (on == value) {
            Show();
            return;
        }
        on = value;
        Show();
        if (on) Group?.TurnOffOthers(this, notify);
        if (notify) Changed.Invoke(on);
    }

    public void OnPointerClick(PointerEvent e) {
        if (!Reacts || (on && Group is { MayBeNone: false })) return;
        Set(!on);
    }

    protected internal override void OnEnabled() => Show();

    private void Show() {
        if (Mark.Alive()) Mark.Active = on;
        if (Blank.Alive()) Blank.Active = !on;
    }
}
