namespace Lanternwood.Engine;

/// <summary>A widget that reacts to touches. It shrinks while pressed and springs back.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerExit {
    private static readonly List<Control> moving = [];

    [Authored] public bool Interactable = true;
    /// <summary>Loses its colours while it is not interactable.</summary>
    [Authored] public bool GreyWhenOff = true;
    /// <summary>How large it is under the finger.</summary>
    [Authored] public float PressScale = 0.92f;

    /// <summary>Both halves of a double click count. Off where the second would undo the first, or where its result must be seen before.</summary>
    [Authored] public bool TakesDoubleClicks = true;

    private float speed;

    /// <summary>The pointer went down on it and has not left it since, whether it reacts or not.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Enabled, interactable, and so are all groups around it.</summary>
    public bool Reacts {
        get {
            if (!Active || !Interactable) return false;
            for (var node = Node; node is not null; node = node.Parent) {
                if (node.Get<Group>() is { Enabled: true, Interactable: false }) return false;
            }
            return true;
        }
    }

    /// <summary>Size it is drawn in. Only the picture changes, so neither tweens nor touches notice.</summary>
    internal float Squash { get; private set; } = 1;
    internal bool LooksOff => GreyWhenOff && !Interactable;

    internal static void Reset() => moving.Clear();

    public virtual void OnPointerDown(PointerEvent e) {
        IsHeld = true;
        if (Reacts && PressScale != 1 && !moving.Contains(this)) moving.Add(this);
    }
    public virtual void OnPointerUp(PointerEvent e) => IsHeld = false;
    public virtual void OnPointerExit(PointerEvent e) => IsHeld = false;

    protected internal override void OnDisabled() {
        IsHeld = false;
        speed = 0;
        Squash = 1;
    }

    internal static void MoveAll(float delta) {
        for (int i = moving.Count - 1; i >= 0; i--) {
            if (!moving[i].Move(MathF.Min(delta, 0.05f))) moving.RemoveAt(i);
        }
    }

    private bool Move(float delta) {
        if (!Active) return false;
        bool pressed = IsHeld && Interactable;
        float goal = pressed ? PressScale : 1;
        // A damped spring: underdamped when released, so that it bounces a little. Steps of 5 ms keep it stable.
        float stiffness = pressed ? 2600 : 900;
        float damping = pressed ? 90 : 24;
        for (float left = delta; left > 0; left -= 0.005f) {
            float step = MathF.Min(left, 0.005f);
            speed += ((goal - Squash) * stiffness - speed * damping) * step;
            Squash += speed * step;
        }
        if (pressed || MathF.Abs(speed) > 0.01f || MathF.Abs(Squash - 1) > 0.002f) return true;
        speed = 0;
        Squash = 1;
        return false;
    }
}
