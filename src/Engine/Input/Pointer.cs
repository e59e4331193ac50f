namespace Lanternwood.Engine;

/// <summary>
/// Dispatches pointer events to the widgets: the topmost graphic takes a touch, and the nearest node from there upwards with a
/// fitting handler gets the event, all its components in order.
/// </summary>
public static class Pointer {
    /// <summary>Distance in virtual pixels after which a press becomes a drag.</summary>
    private const float DragThreshold = 10;
    /// <summary>
    /// Presses that follow each other this closely, in virtual pixels and seconds, come from one hand without a look in between: they
    /// count only for the widget that it clicked last, not for what has appeared there since.
    /// </summary>
    private const float SamePlace = 20, QuickPress = 0.35f;
    /// <summary>
    /// Seconds after which a hand that clicks on and on reaches the new widget all the same: as a rule, and where a pause was asked for.
    /// </summary>
    private const float LongestRun = 1, LongestAwaitedRun = 1.5f;

    private static readonly PointerEvent current = new();
    private static readonly List<Component> receivers = [];
    private static Node? over, pressed, clicked, dragged;
    private static bool touching;

    private static Node? lastClicked;
    private static Vector2 lastClickPosition;
    private static double lastClickTime, lastPressTime, awaitedPause;
    /// <summary>Seconds in which the player could see what happened: a frame that hangs counts as a short one.</summary>
    private static double now;

    /// <summary>The last widget that was pressed.</summary>
    public static Node? Selected { get; set; }

    internal static void Reset() {
        over = pressed = clicked = dragged = Selected = lastClicked = null;
        touching = false;
        lastClickTime = lastPressTime = double.NegativeInfinity;
        awaitedPause = now = 0;
    }

    /// <summary>All graphics under a place on screen, topmost first.</summary>
    public static List<Graphic> All(Vector2 position) {
        var found = new List<Graphic>();
        Canvas.Pick(position, found);
        return found;
    }

    /// <summary>A press there would count as the second half of a double click, and be lost on any widget but the one clicked last.</summary>
    public static bool IsRepeated(Vector2 position) {
        if (Vector2.Distance(position, lastClickPosition) >= SamePlace) return false;
        double pause = now - lastPressTime;
        double run = now - lastClickTime;
        return (pause < awaitedPause && run < LongestAwaitedRun) || (pause < QuickPress && run < LongestRun);
    }

    /// <summary>
    /// For a screen that was clicked through, as it closes: at this place, other widgets wait until the hand has rested for so many seconds.
    /// </summary>
    public static void AwaitPause(float seconds) => awaitedPause = seconds;

    /// <summary>Ends a press as if the finger left the screen, without a click.</summary>
    public static void Release() {
        if (!touching) return;
        clicked = null;
        Up();
    }

    internal static void Dispatch() {
        now += MathF.Min(Time.RealDelta, 0.1f);
        current.Delta = Input.PointerPosition - current.Position;
        current.Position = Input.PointerPosition;
        var top = Canvas.Pick(current.Position);
        MoveOver(top?.Node);
        if (Input.Touching && !touching) Down();
        else if (touching) {
            // A flick can be over before its first frame.
            if (Input.Touching || !current.Dragging) Drag();
            if (!Input.Touching) Up();
        }
        if (Input.Wheel != 0 && NearestHandler<IWheel>(over) is { } wheeled) Send<IWheel>(wheeled, static (h, _) => h.OnWheel(Input.Wheel));
        Control.MoveAll(Time.RealDelta);
    }

    private static void MoveOver(Node? entered) {
        if (entered == over) return;
        var left = over.OrNone();
        over = entered;
        for (; left is not null; left = left.Parent)
            if (!IsAtOrBelow(entered, left) && Has<IPointerExit>(left)) Send<IPointerExit>(left, static (h, e) => h.OnPointerExit(e));
    }

    private static void Down() {
        touching = true;
        current.PressPosition = current.Position;
        current.Pressed = over;
        current.Dragging = false;
        pressed = NearestHandler<IPointerDown>(over);
        clicked = NearestHandler<IPointerClick>(over);
        dragged = null;
        bool mayRepeat = clicked == lastClicked && clicked?.Get<Control>() is not { TakesDoubleClicks: false };
        if (clicked is not null && !mayRepeat && IsRepeated(current.Position)) pressed = clicked = null;
        Selected = pressed ?? clicked;
        if (pressed is not null) Send<IPointerDown>(pressed, static (h, e) => h.OnPointerDown(e));
    }

    private static void Drag() {
        if (!current.Dragging) {
            if ((current.Position - current.PressPosition).Length() < DragThreshold) return;
            dragged = NearestHandler<IDrag>(current.Pressed.OrNone());
            if (dragged is null) return;
            current.Dragging = true;
            clicked = null;
            // A pressed widget other than the dragged one is released, so that a button in a list springs back.
            if (pressed is not null && pressed != dragged) {
                Send<IPointerUp>(pressed, static (h, e) => h.OnPointerUp(e));
                pressed = null;
            }
            Send<IDragBegin>(dragged, static (h, e) => h.OnDragBegin(e));
        }
        if (current.Delta != Vector2.Zero && dragged is not null) Send<IDrag>(dragged, static (h, e) => h.OnDrag(e));
    }

    private static void Up() {
        touching = false;
        lastPressTime = now;
        if (pressed is not null) Send<IPointerUp>(pressed, static (h, e) => h.OnPointerUp(e));
        if (clicked is not null && clicked == NearestHandler<IPointerClick>(over)) {
            (lastClicked, lastClickPosition, lastClickTime, awaitedPause) = (clicked, current.Position, now, 0);
            Send<IPointerClick>(clicked, static (h, e) => h.OnPointerClick(e));
        }
        if (dragged is not null) Send<IDragEnd>(dragged, static (h, e) => h.OnDragEnd(e));
        current.Dragging = false;
        pressed = clicked = dragged = null;
    }

    private static bool IsAtOrBelow(Node? node, Node above) {
        for (; node is not null; node = node.Parent) {
            if (node == above) return true;
        }
        return false;
    }

    private static Node? NearestHandler<T>(Node? node) where T : class {
        for (; node is not null; node = node.Parent) {
            if (Has<T>(node)) return node;
        }
        return null;
    }

    private static bool Has<T>(Node node) {
        foreach (var component in node.ComponentList) {
            if (component is T && component.Enabled) return true;
        }
        return false;
    }

    private static void Send<T>(Node node, Action<T, PointerEvent> handle) where T : class {
        if (!node.Alive()) return;
        // A handler may add or destroy components, and may cause further events.
        int first = receivers.Count;
        foreach (var component in node.ComponentList) {
            if (component is T) receivers.Add(component);
        }
        int last = receivers.Count;
        for (int i = first; i < last; i++) {
            if (!receivers[i].Active) continue;
            try { handle((receivers[i] as T)!, current); }
            catch (Exception error) { Log.Exception(error, node.Path); }
        }
        receivers.RemoveRange(first, receivers.Count - first);
    }
}
