namespace Lanternwood.Engine;

/// <summary>
/// The surface that widgets are drawn on. As an overlay one world unit is one virtual pixel, from the lower left of the screen; in the
/// world it is a plane like any other, seen through the main camera.
/// </summary>
public sealed class Canvas : Component {
    public const float Width = 720, Height = 1280;

    private static readonly List<Canvas> all = [];

    [Authored] public bool InWorld;
    /// <summary>
    /// Higher ones lie on top, those below 0 behind the models that the main camera sees. A canvas inside another keeps its place there
    /// while this is 0.
    /// </summary>
    [Authored] public int Order;

    /// <summary>Drawn by itself, not as a part of the canvas around it.</summary>
    internal bool Apart => Order != 0 || Node.Parent?.GetAbove<Canvas>() is null;

    /// <summary>In the world, and hidden by the models in front of it.</summary>
    internal bool IsAmongModels => Order < 0 && InWorld;

    internal bool IsBehind => Order < 0 && !InWorld && Camera.Main is not null;

    internal static void Reset() => all.Clear();

    protected internal override void OnCreated() {
        if (InWorld || Node.Parent?.GetAbove<Canvas>(inactive: true) is not null) return;
        var rect = Node.Rect ??= new Rect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f);
        rect.SizeDelta = new(Width, Height);
        Node.Position = new(Width / 2, Height / 2, 0);
    }

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    /// <summary>Those drawn by themselves, the lowest first.</summary>
    internal static List<Canvas> Sorted() {
        all.InsertionSort(static canvas => canvas.Order);
        return all;
    }

    /// <summary>The topmost graphic that takes a touch; with a list, all of them, topmost first.</summary>
    internal static Graphic? Pick(Vector2 place, List<Graphic>? found = null) {
        // In the bars beside the picture lie the unseen neighbours of a page, and no panel's mask covers them.
        if (place is not { X: >= 0 and <= Width, Y: >= 0 and <= Height }) return null;
        var canvases = Sorted();
        for (int i = canvases.Count - 1; i >= 0; i--) {
            var canvas = canvases[i];
            if (canvas.InWorld || !canvas.Apart) continue;
            if (Pick(canvas.Node, canvas, new(place, 0), found) is { } top) return top;
        }
        return null;
    }

    private static Graphic? Pick(Node node, Canvas canvas, Vector3 place, List<Graphic>? found) {
        if (!node.ActiveInTree) return null;
        Graphic? own = null;
        foreach (var component in node.ComponentList) {
            if (!component.Enabled) continue;
            if (component is Group { Touchable: false }) return null;
            if (component is Canvas inner && inner != canvas && inner.Apart) return null;
            if (component is Mask && node.Rect?.Contains(place) == false) return null;
            if (component is Graphic { Touchable: true } graphic) own = graphic;
        }
        for (int i = node.Children.Count - 1; i >= 0; i--) {
            if (Pick(node.Children[i], canvas, place, found) is { } top) return top;
        }
        if (own is null || node.Rect?.Contains(place) != true) return null;
        found?.Add(own);
        return found is null ? own : null;
    }
}
