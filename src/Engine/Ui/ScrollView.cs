namespace Lanternwood.Engine;

/// <summary>
/// A window on something larger that follows the finger, glides on and springs back at its ends. It shows the content's rectangle, so a
/// size fitter there is enough for a list.
/// </summary>
public sealed class ScrollView : Component, IPointerDown, IDragBegin, IDrag, IDragEnd, IWheel {
    [Authored] public Node? Content;
    [Authored] public bool Horizontal;
    [Authored] public bool Vertical = true;
    [Authored] public ScrollBar? Bar;
    [Authored] public EventList Changed = new();

    private Vector2 speed;
    private bool dragging, passing;

    /// <summary>0 at the left and bottom, 1 at the right and top; beyond when it is pulled too far.</summary>
    [Authored]
    public Vector2 Position {
        get {
            Measure(out var low, out var room);
            return new(room.X <= 0 ? 0 : -low.X / room.X, room.Y <= 0 ? 0 : -low.Y / room.Y);
        }
        set {
            Measure(out var low, out var room);
            Shift(new((room.X <= 0 ? 0 : -value.X * room.X) - low.X, (room.Y <= 0 ? room.Y : -value.Y * room.Y) - low.Y));
        }
    }
    [Authored] public float HorizontalPosition { get => Position.X; set => Position = Position with { X = value }; }
    [Authored] public float VerticalPosition { get => Position.Y; set => Position = Position with { Y = value }; }

    /// <summary>Ends its gliding.</summary>
    public void Stop() => speed = Vector2.Zero;

    /// <summary>The content's lower left as seen from the view's, and how much wider and higher it is.</summary>
    private void Measure(out Vector2 low, out Vector2 room) {
        low = room = default;
        if (!Content.Alive() || Content.Rect is not { } content || Node.Rect is not { } view) return;
        Vector3 place = Content.LocalPosition;
        var min = new Vector2(place.X, place.Y) + content.Min * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
        // The content may lie in a window node inside the view.
        for (var node = Content.Parent; node is not null && node != Node; node = node.Parent) min += new Vector2(node.LocalPosition.X, node.LocalPosition.Y);
        low = min - view.Min;
        room = content.Size * new Vector2(Content.LocalScale.X, Content.LocalScale.Y) - view.Size;
    }

    private void Shift(Vector2 by) {
        if (!Horizontal) by.X = 0;
        if (!Vertical) by.Y = 0;
        if (by == Vector2.Zero || !Content.Alive()) return;
        Content.LocalPosition += new Vector3(by, 0);
        Changed.Invoke();
    }

    /// <summary>How far each axis lies beyond its end.</summary>
    private Vector2 Beyond() {
        Measure(out var low, out var room);
        return new(Horizontal ? Over(low.X, room.X, true) : 0, Vertical ? Over(low.Y, room.Y, false) : 0);

        // What is smaller than the view rests at its left or upper end.
        static float Over(float low, float room, bool left) => room <= 0 ? low - (left ? 0 : -room) : low > 0 ? low : low < -room ? low + room : 0;
    }

    public void OnPointerDown(PointerEvent e) => Stop();

    public void OnDragBegin(PointerEvent e) {
        var way = e.Position - e.PressPosition;
        // A list inside a pager leaves sideways drags to it.
        passing = Horizontal != Vertical && (MathF.Abs(way.X) > MathF.Abs(way.Y)) != Horizontal && Outer is not null;
        dragging = !passing;
        if (passing) {
            foreach (var part in Outer!.ComponentList) {
                if (part.Active && part is IDragBegin taker) taker.OnDragBegin(e);
            }
        }
    }

    public void OnDrag(PointerEvent e) {
        if (passing) {
            foreach (var part in Outer!.ComponentList) {
                if (part.Active && part is IDrag taker) taker.OnDrag(e);
            }
            return;
        }
        var size = Node.Rect!.Size;
        var beyond = Beyond();
        // The further out, the harder it pulls back.
        var move = new Vector2(e.Delta.X * Give(beyond.X, e.Delta.X, size.X), e.Delta.Y * Give(beyond.Y, e.Delta.Y, size.Y));
        Shift(move);
        if (Time.RealDelta > 0) speed = Vector2.Lerp(speed, move / Time.RealDelta, 0.5f);

        static float Give(float beyond, float move, float size) => beyond * move <= 0 ? 1 : MathF.Max(0, 0.6f - MathF.Abs(beyond) / size * 1.5f);
    }

    public void OnDragEnd(PointerEvent e) {
        if (passing) {
            foreach (var part in Outer!.ComponentList) {
                if (part.Active && part is IDragEnd taker) taker.OnDragEnd(e);
            }
        }
        dragging = passing = false;
    }

    private Node? Outer => Node.Parent?.GetAbove<ScrollView>()?.Node;

    public void OnWheel(float turn) {
        if (Vertical) speed.Y -= turn * 900;
        else speed.X += turn * 900;
    }

    protected internal override void OnEnabled() {
        if (Bar.Alive()) Bar.View = this;
    }

    protected internal override void OnLate() {
        float delta = MathF.Min(Time.RealDelta, 0.05f);
        if (!dragging) {
            var beyond = Beyond();
            if (speed != Vector2.Zero || beyond != Vector2.Zero) {
                speed *= MathF.Exp(-delta * 4);
                if (beyond.X != 0) speed.X *= MathF.Exp(-delta * 18);
                if (beyond.Y != 0) speed.Y *= MathF.Exp(-delta * 18);
                if (speed.LengthSquared() < 25) speed = Vector2.Zero;
                var back = beyond * (1 - MathF.Exp(-delta * 12));
                if (MathF.Abs(beyond.X) < 0.3f) back.X = beyond.X;
                if (MathF.Abs(beyond.Y) < 0.3f) back.Y = beyond.Y;
                Shift(speed * delta - back);
            }
        }
        else speed *= MathF.Exp(-delta * 6);
        if (!Bar.Alive()) return;
        Measure(out _, out var room);
        float length = Vertical ? Node.Rect!.Size.Y : Node.Rect!.Size.X;
        Bar.Show(Vertical ? VerticalPosition : HorizontalPosition, length / (length + MathF.Max(Vertical ? room.Y : room.X, 0)));
    }

    protected internal override void OnDisabled() {
        dragging = passing = false;
        speed = Vector2.Zero;
    }
}
