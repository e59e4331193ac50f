namespace Lanternwood.Engine;

/// <summary>A line that the player types into.</summary>
public sealed class InputField : Control {
    private string value = "";

    [Authored] public Text? Label;
    /// <summary>Shown while nothing is typed.</summary>
    [Authored] public Node? Hint;
    [Authored] public int MaxLength = 64;
    /// <summary>Shows dots instead of letters.</summary>
    [Authored] public bool Hidden;
    [Authored] public EventList Changed = new();
    /// <summary>Enter was pressed, or the player touched something else.</summary>
    [Authored] public EventList Finished = new();

    private Node? caret;
    private float repeat, blink;
    private bool focused;

    public InputField() => PressScale = 1;

    [Authored] public string Value { get => value; set => Set(value, HasCreated); }

    public void Set(string to, bool notify = true) {
        if (to.Length > MaxLength) to = to[..MaxLength];
        if (to == value) return;
        value = to;
        Show();
        if (notify) Changed.Invoke(value);
    }

    protected internal override void OnEnabled() => Show();
    protected internal override void OnDisabled() {
        base.OnDisabled();
        Leave();
    }

    protected internal override void OnFrame() {
        bool selected = Pointer.Selected == Node && Reacts;
        if (selected != focused) {
            if (!selected) {
                Leave();
                return;
            }
            focused = true;
            blink = 0;
        }
        if (!focused) return;
        if (Input.Typed.Length > 0) Set(value + Input.Typed);
        if (Input.WantsToPaste()) Set(value + Window.CopiedText());
        if (Input.Held(Key.Backspace)) {
            // The first letter goes at once, the others after a moment.
            if (Input.WentDown(Key.Backspace) || repeat <= 0) {
                if (value.Length > 0) Set(value[..^(char.IsLowSurrogate(value[^1]) && value.Length > 1 ? 2 : 1)]);
                repeat = Input.WentDown(Key.Backspace) ? 0.4f : 0.05f;
            }
            repeat -= Time.RealDelta;
        }
        if (Input.WentDown(Key.Enter)) {
            Pointer.Selected = null;
            Leave();
            return;
        }
        blink += Time.RealDelta;
        ShowCaret();
    }

    private void Leave() {
        if (!focused) return;
        focused = false;
        if (caret.Alive()) caret.Active = false;
        Finished.Invoke(value);
    }

    private void Show() {
        if (Label.Alive()) Label.Value = Hidden ? new string('•', value.Length) : value;
        if (Hint.Alive()) Hint.Active = value.Length == 0;
    }

    private void ShowCaret() {
        if (!Label.Alive()) return;
        if (!caret.Alive()) {
            caret = new Node("caret", Label.Node) { Rect = new Rect { SizeDelta = new(4, Label.Size * 1.1f) } };
            caret.Add<Image>(i => {
                i.Color = Label.Color;
                i.Touchable = false;
            });
        }
        var place = Label.Cursor(Label.CharacterCount);
        caret.LocalPosition = new(place.X + 3, place.Y - Label.ShownSize * 0.6f, 0);
        caret.Active = blink % 1 < 0.5f;
    }
}
