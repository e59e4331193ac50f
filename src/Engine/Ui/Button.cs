namespace Lanternwood.Engine;

public sealed class Button : Control, IPointerClick {
    /// <summary>Every press that counts, for the sound; set by the game.</summary>
    public static Action<Button>? Sounds { get; set; }

    public EventList Clicked = new();
    /// <summary>The sound it makes; none: the usual one.</summary>
    public string Sound = "";

    /// <summary>The words on it.</summary>
    public string Text {
        get => Node.GetBelow<Text>(inactive: true)?.Value ?? "";
        set { if (Node.GetBelow<Text>(inactive: true) is { } label) label.Value = value; }
    }

    public void OnPointerClick(PointerEvent e) {
        if (!Reacts) return;
        Sounds?.Invoke(this);
        Clicked.Invoke();
    }

    /// <summary>Does what a press would do.</summary>
    [Operation] public void Click() => Clicked.Invoke();
}
