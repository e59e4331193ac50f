namespace Lanternwood.Engine;

/// <summary>
/// Scrolls its content by drag or wheel, with inertia and elastic ends. It shows the content's rectangle, so a
/// size fitter there is enough for a list.
/// </summary>
public sealed class ScrollView : Component, IPointerDown, IDragBegin, IDrag, IDragEnd, IWheel {
    [Authored] public Node? Content;
    [Authored] public bool Horizontal;
    [Authored] public bool Vertical = true;
    [Authored] public ScrollBar? Bar;
    [Authored] public EventList Changed = new();

    private Vector2 velocity;
    private bool dragging, forwarding;

    /// <summary>0 at the left and bottom, 1 at the right and top; beyond when it is pulled too far.</summary>
    [Authored]
    public Vector2 Position {
        get {
            Measure(out var low, out var range);
            return new(range.X <= 0 ? 0 : -low.X / range.X, range.Y <= 0 ? 0 : -low.Y / range.Y);
        }
        set {
            Measure(out var low, out var range);
            Shift(new((range.X <= 0 ? 0 : -value.X * range.X) - low.X, (range.Y <= 0 ? -range.Y : -value.Y * range.Y) - low.Y));
        }
    }
    [Authored] public float HorizontalPosition { get => Position.X; set => Position = Position with { X = value }; }
    [Authored] public float VerticalPosition { get => Position.Y; set => Position = Position with { Y = value }; }

    /// <summary>Ends its gliding.</summary>
    public void Stop() => velocity = Vector2.Zero;

    /// <summary>Brings a row of the content to the place of the first one, or so far below the top, as far as the list's ends allow.</summary>
    public void ScrollTo(Node row, float? below = null) {
        float hidden = Content!.Rect!.Size.Y - Node.Rect!.Size.Y;
        float above = SpaceAbove(row) - (below ?? SpaceAbove(Content.Child(0)!));
        Stop();
        VerticalPosition = hidden > 0 ? Math.Clamp(1 - above / hidden, 0, 1) : 1;
    }

    /// <summary>Whether a row of the content is in view as a whole.</summary>
    public bool Shows(Node row) {
        float height = Node.Rect!.Size.Y;
        float above = SpaceAbove(row) - (1 - VerticalPosition) * (Content!.Rect!.Size.Y - height);
        return above >= 0 && above + row.Rect!.Size.Y <= height;
    }

    private static float SpaceAbove(Node row) => -row.LocalPosition.Y - row.Rect!.Size.Y / 2;

    /// <summary>The content's lower left as seen from the view's, and how much wider and higher it is.</summary>
    private void Measure(out Vector2 low, out Vector2 range) {
        low = range = default;
        if (!Content.Alive() || Content.Rect is not { } content || Node.Rect is not { } view) return;
        Vector3 place = Content.LocalPosition;
        var min = new Vector2(place.X, place.Y) + content.Min * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
        // The content may lie in a window node inside the view.
        for (var node = Content.Parent; node is not null && node != Node; node = node.Parent)
            min += new Vector2(node.LocalPosition.X, node.LocalPosition.Y);
        low = min - view.Min;
        range = content.Size * new Vector2(Content.LocalScale.X, Content.LocalScale.Y) - view.Size;
    }

    private void Shift(Vector2 by) {
        if (!Horizontal) by.X = 0;
        if (!Vertical) by.Y = 0;
        if (by == Vector2.Zero || !Content.Alive()) return;
        Content.LocalPosition += new Vector3(by, 0);
        Changed.Invoke();
    }

    /// <summary>How far each axis lies beyond its end.</summary>
    private Vector2 Overscroll() {
        Measure(out var low, out var range);
        return new(Horizontal ? OnAxis(low.X, range.X, left: true) : 0, Vertical ? OnAxis(low.Y, range.Y, left: false) : 0);

        // What is smaller than the view rests at its left or upper end.
        static float OnAxis(float low, float range, bool left) {
            if (range <= 0) return left ? low : low + range;
            return low - Math.Clamp(low, -range, 0);
        }
    }

    public void OnPointerDown(PointerEvent e) => Stop();

    public void OnDragBegin(PointerEvent e) {
        var dragged = e.Position - e.PressPosition;
        // A list inside a pager leaves sideways drags to it.
        forwarding = Horizontal != Vertical && (MathF.Abs(dragged.X) > MathF.Abs(dragged.Y)) != Horizontal && Outer is not null;
        dragging = !forwarding;
        if (forwarding) {
            foreach (var part in Outer!.ComponentList) {
                if (part.Active && part is IDragBegin handler) handler.OnDragBegin(e);
            }
        }
    }

    public void OnDrag(PointerEvent e) {
        if (forwarding) {
            foreach (var part in Outer!.ComponentList) {
                if (part.Active && part is IDrag handler) handler.OnDrag(e);
            }
            return;
        }
        var size = Node.Rect!.Size;
        var overscroll = Overscroll();
        // The further out, the harder it pulls back.
        var move = new Vector2(e.Delta.X * DragFactor(overscroll.X, e.Delta.X, size.X), e.Delta.Y * DragFactor(overscroll.Y, e.Delta.Y, size.Y));
        Shift(move);
        if (Time.RealDelta > 0) velocity = Vector2.Lerp(velocity, move / Time.RealDelta, 0.5f);

        static float DragFactor(float overscroll, float move, float size) =>
            overscroll * move <= 0 ? 1 : MathF.Max(0, 0.6f - MathF.Abs(overscroll) / size * 1.5f);
    }

    public void OnDragEnd(PointerEvent e) {
        if (forwarding) {
            foreach (var part in Outer!.ComponentList) {
                if (part.Active && part is IDragEnd handler) handler.OnDragEnd(e);
            }
        }
        dragging = forwarding = false;
    }

    private Node? Outer => Node.Parent?.GetAbove<ScrollView>()?.Node;

    public void OnWheel(float turn) {
        if (Vertical) velocity.Y -= turn * 900;
        else velocity.X += turn * 900;
    }

    protected internal override void OnEnabled() {
        if (Bar.Alive()) Bar.View = this;
    }

    protected internal override void OnLate() {
        float delta = MathF.Min(Time.RealDelta, 0.05f);
        if (!dragging) {
            var overscroll = Overscroll();
            if (velocity != Vector2.Zero || overscroll != Vector2.Zero) {
                velocity *= MathF.Exp(-delta * 4);
                if (overscroll.X != 0) velocity.X *= MathF.Exp(-delta * 18);
                if (overscroll.Y != 0) velocity.Y *= MathF.Exp(-delta * 18);
                if (velocity.LengthSquared() < 25) velocity = Vector2.Zero;
                var back = overscroll * (1 - MathF.Exp(-delta * 12));
                if (MathF.Abs(overscroll.X) < 0.3f) back.X = overscroll.X;
                if (MathF.Abs(overscroll.Y) < 0.3f) back.Y = overscroll.Y;
                Shift(velocity * delta - back);
            }
        }
        else velocity *= MathF.Exp(-delta * 6);
        if (!Bar.Alive()) return;
        Measure(out _, out var range);
        float length = Vertical ? Node.Rect!.Size.Y : Node.Rect!.Size.X;
        float hidden = MathF.Max(Vertical ? range.Y : range.X, 0);
        Bar.Knob?.Active = hidden >= 1;
        Bar.Show(Vertical ? VerticalPosition : HorizontalPosition, length / (length + hidden));
    }

    protected internal override void OnDisabled() {
        dragging = forwarding = false;
        velocity = Vector2.Zero;
    }
}
