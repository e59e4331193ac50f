namespace Lanternwood.Engine;

public sealed class Button : Control, IPointerClick {
    [Authored] public EventList Clicked = new();

    /// <summary>The words on it.</summary>
    [Authored]
    public string Text {
        get => Node.GetBelow<Text>(inactive: true)?.Value ?? "";
        set {
            if (Node.GetBelow<Text>(inactive: true) is { } label) label.Value = value;
        }
    }

    public void OnPointerClick(PointerEvent e) {
        if (Reacts) Clicked.Invoke();
    }

    /// <summary>Does what a press would do.</summary>
    public void Click() => Clicked.Invoke();
}
