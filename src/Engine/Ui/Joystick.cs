namespace Lanternwood.Engine;

/// <summary>
/// A stick that comes to the finger, anywhere in its node's rectangle. Arrow keys and WASD hold it all the way out.
/// </summary>
public sealed class Joystick : Component, IPointerDown, IPointerUp, IDrag {
    private static readonly List<Joystick> all = [];

    /// <summary>Off while letters mean something else.</summary>
    public static bool LettersSteer { get; set; } = true;

    /// <summary>The ring that goes to the finger, and the knob in it.</summary>
    [Authored] public Node? Ring, Knob;
    /// <summary>Distance of the knob from the middle at full speed.</summary>
    [Authored] public float Reach = 72;
    /// <summary>Of the ring while no pointer holds it, so that it hides nothing of the fight.</summary>
    [Authored] public float RestingAlpha = 0.25f;

    private Vector2 deflection;
    private Vector3 restPosition;
    private bool touched;

    /// <summary>Where it points, at most 1 long.</summary>
    public Vector2 Direction => !Active ? Vector2.Zero : touched ? deflection : Keys;
    public bool Held => Active && (touched || Keys != Vector2.Zero);

    internal static void Reset() {
        all.Clear();
        LettersSteer = true;
    }

    /// <summary>Called when a panel opens or the window loses the focus.</summary>
    public static void ReleaseAll() {
        foreach (var stick in all) stick.Release();
    }

    public void Release() {
        touched = false;
        deflection = Vector2.Zero;
        if (Ring.Alive()) Ring.LocalPosition = restPosition;
    }

    protected internal override void OnCreated() {
        if (Ring.Alive()) restPosition = Ring.LocalPosition;
    }
    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() {
        all.Remove(this);
        Release();
    }

    public void OnPointerDown(PointerEvent e) {
        touched = true;
        deflection = Vector2.Zero;
        if (Ring.Alive()) Ring.Position = new(e.Position, Ring.Position.Z);
    }

    public void OnDrag(PointerEvent e) {
        if (!touched) return;
        deflection = (e.Position - (Ring.Alive() ? new Vector2(Ring.Position.X, Ring.Position.Y) : e.PressPosition)) / Reach;
        if (deflection.LengthSquared() > 1) deflection = Vector2.Normalize(deflection);
    }

    public void OnPointerUp(PointerEvent e) => Release();

    private static Vector2 Keys {
        get {
            float x = KeyValue(Key.Right, Key.D) - KeyValue(Key.Left, Key.A);
            float y = KeyValue(Key.Up, Key.W) - KeyValue(Key.Down, Key.S);
            return x == 0 && y == 0 ? Vector2.Zero : Vector2.Normalize(new(x, y));

            static float KeyValue(Key arrow, Key letter) => Input.Held(arrow) || (LettersSteer && Input.Held(letter)) ? 1 : 0;
        }
    }

    protected internal override void OnLate() {
        if (Knob.Alive()) Knob.LocalPosition = new(Direction * Reach, 0);
        if (Ring.Alive()) Ring.Get<Group>()?.Alpha = touched ? 1 : RestingAlpha;
    }
}
