namespace Lanternwood.Engine;

/// <summary>
/// Brings the pointer's doings to the widgets: the topmost graphic takes a touch, and the nearest node from there upwards with a
/// fitting handler gets the event, all its components in order.
/// </summary>
public static class Pointer {
    /// <summary>The way after which a press becomes a drag.</summary>
    private const float DragStart = 10;

    private static readonly PointerEvent now = new();
    private static readonly List<Component> receivers = [];
    private static Node? over, pressed, clicked, dragged;
    private static bool touching;

    /// <summary>The last widget that was pressed.</summary>
    public static Node? Selected { get; set; }
    /// <summary>The topmost graphic under the pointer.</summary>
    public static Node? Over => over.OrNone();

    internal static void Reset() {
        over = pressed = clicked = dragged = Selected = null;
        touching = false;
    }

    /// <summary>All graphics under a place on screen, topmost first.</summary>
    public static List<Graphic> All(Vector2 place) {
        var found = new List<Graphic>();
        Canvas.Pick(place, found);
        return found;
    }

    /// <summary>Ends a press as if the finger left the screen, without a click.</summary>
    public static void Release() {
        if (!touching) return;
        clicked = null;
        Up();
    }

    internal static void Dispatch() {
        now.Delta = Input.PointerPosition - now.Position;
        now.Position = Input.PointerPosition;
        var top = Canvas.Pick(now.Position);
        now.Over = top?.Node;
        Leave(top?.Node);
        if (Input.Touching && !touching) Down();
        else if (touching && Input.Touching) Drag();
        else if (touching) Up();
        if (Input.Wheel != 0 && Holder<IWheel>(over) is { } wheeled) Tell<IWheel>(wheeled, static (h, _) => h.OnWheel(Input.Wheel));
        Control.MoveAll(Time.RealDelta);
    }

    private static void Leave(Node? entered) {
        if (entered == over) return;
        var left = over.OrNone();
        over = entered;
        for (; left is not null; left = left.Parent)
            if (!Within(entered, left) && Has<IPointerExit>(left)) Tell<IPointerExit>(left, static (h, e) => h.OnPointerExit(e));
    }

    private static void Down() {
        touching = true;
        now.PressPosition = now.Position;
        now.Pressed = over;
        now.Dragging = false;
        pressed = Holder<IPointerDown>(over);
        clicked = Holder<IPointerClick>(over);
        dragged = null;
        Selected = pressed ?? clicked;
        if (pressed is not null) Tell<IPointerDown>(pressed, static (h, e) => h.OnPointerDown(e));
    }

    private static void Drag() {
        if (!now.Dragging) {
            if ((now.Position - now.PressPosition).Length() < DragStart) return;
            dragged = Holder<IDrag>(now.Pressed.OrNone());
            if (dragged is null) return;
            now.Dragging = true;
            clicked = null;
            // Whoever is not dragged itself is let go, so that a button on a list springs back.
            if (pressed is not null && pressed != dragged) {
                Tell<IPointerUp>(pressed, static (h, e) => h.OnPointerUp(e));
                pressed = null;
            }
            Tell<IDragBegin>(dragged, static (h, e) => h.OnDragBegin(e));
        }
        if (now.Delta != Vector2.Zero && dragged is not null) Tell<IDrag>(dragged, static (h, e) => h.OnDrag(e));
    }

    private static void Up() {
        touching = false;
        if (pressed is not null) Tell<IPointerUp>(pressed, static (h, e) => h.OnPointerUp(e));
        if (clicked is not null && clicked == Holder<IPointerClick>(over)) Tell<IPointerClick>(clicked, static (h, e) => h.OnPointerClick(e));
        if (dragged is not null) Tell<IDragEnd>(dragged, static (h, e) => h.OnDragEnd(e));
        now.Dragging = false;
        pressed = clicked = dragged = null;
    }

    private static bool Within(Node? node, Node above) {
        for (; node is not null; node = node.Parent) {
            if (node == above) return true;
        }
        return false;
    }

    private static Node? Holder<T>(Node? node) where T : class {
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

    private static void Tell<T>(Node node, Action<T, PointerEvent> what) where T : class {
        if (!node.Alive()) return;
        // A handler may add or destroy components, and may cause further events.
        int first = receivers.Count;
        foreach (var component in node.ComponentList) {
            if (component is T) receivers.Add(component);
        }
        int last = receivers.Count;
        for (int i = first; i < last; i++) {
            if (!receivers[i].Active) continue;
            try { what((receivers[i] as T)!, now); }
            catch (Exception error) { Log.Exception(error, node.Path); }
        }
        receivers.RemoveRange(first, receivers.Count - first);
    }
}
