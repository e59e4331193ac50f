using System.Globalization;
using System.Runtime.CompilerServices;

namespace Lanternwood.Bot;

/// <summary>
/// Uses the game as a player does: with the pointer, through the hit test, and never waiting without a limit. A path such as
/// "PausePanel/home" names active nodes, each anywhere below the one before; "row[2]" is the third of that name.
/// </summary>
/// <param name="step">Runs one frame.</param>
public sealed class Screen(Action step) {
    public const float Frame = 1 / 50f;
    /// <summary>Frames that a widget gets to appear and unfold before a tap fails.</summary>
    private const int TapLimit = 50;
    /// <summary>Pixels a frame up to which a widget counts as standing still.</summary>
    private const float MaxDrift = 2;
    private const int DefaultLimit = 1000;

    public Screen() : this(static () => Loop.Frame(Frame)) { }

    /// <summary>The panel on top of the stack, if any.</summary>
    public static BasePanel? Top => UIManager.Instance.mPanelStack.TryPeek(out var top) ? top : null;

    public void Frames(int count) {
        for (int i = 0; i < count; i++) step();
    }

    public void Wait(float seconds) => Frames((int)MathF.Round(seconds / Frame));

    public void Until(Func<bool> condition, int frames = DefaultLimit, [CallerArgumentExpression(nameof(condition))] string what = "") {
        for (int i = 0; !condition(); i++) {
            if (i == frames) throw new ScreenException($"not within {frames} frames: {what} (scene {Scenes.Active}, on top: {Top?.Node.Name ?? "nothing"})");
            step();
        }
    }

    /// <summary>Waits until a panel of this class is on top.</summary>
    public T Until<T>(int frames = DefaultLimit) where T : BasePanel {
        Until(static () => Top is T, frames, typeof(T).Name);
        return (T)Top!;
    }

    public void UntilScene(string scene, int frames = DefaultLimit) => Until(() => Scenes.Active == scene, frames, scene);

    /// <summary>Fails if the widget is missing, covered, off screen or locked, and stays so for a second.</summary>
    public void Tap(string path) => Tap(() => Search(path), path);
    public void Tap(Component widget) => Tap(widget.Node);
    public void Tap(Node widget) => Tap(() => widget, widget.Path);

    /// <summary>Presses again at the same place a moment later, whatever lies there by then.</summary>
    public void DoubleTap(string path) {
        const float pause = 0.12f;
        Tap(path);
        Wait(pause);
        TapAt(Input.PointerPosition);
    }

    /// <summary>Presses whatever is there, in virtual pixels from the lower left.</summary>
    public void TapAt(Vector2 position, float holdSeconds = 0) {
        Input.Tell(position, touching: true);
        step();
        Wait(holdSeconds);
        Input.Tell(position, touching: false);
        step();
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 10) {
        for (int i = 0; i <= frames; i++) {
            Input.Tell(Vector2.Lerp(from, to, i / (float)frames), touching: true);
            step();
        }
        Input.Tell(to, touching: false);
        step();
    }

    /// <summary>Turns the wheel over the upright list that holds a widget, if it is not well inside the list's window.</summary>
    public void ScrollTo(Node widget) {
        const float pixelsPerTurn = 225, margin = 40;
        if (widget.GetAllAbove<ScrollView>().Find(static view => view.Vertical) is not { Node: var list }) return;
        // The wheel's swing ends a few per cent short, which can be a whole screen in a long list.
        for (int turns = 0; turns == 0 || (turns < 3 && HitTest.IsClipped(widget)); turns++) {
            var middle = HitTest.Middle(list);
            float below = middle.Y - HitTest.Middle(widget).Y;
            if (MathF.Abs(below) + widget.Rect!.Size.Y / 2 < list.Rect!.Size.Y / 2 - margin) return;
            Input.Tell(middle, touching: false);
            step();
            Input.TellWheel(-below / pixelsPerTurn);
            Wait(2);
        }
    }

    public void Press(Key key) {
        Input.Tell(key, down: true);
        step();
        Input.Tell(key, down: false);
        step();
    }

    /// <summary>Types into the field that was tapped last.</summary>
    public void Type(string text) {
        Input.TellTyped(text);
        step();
    }

    public Node Find(string path) => Search(path) ?? throw new ScreenException($"'{path}' is not shown");
    public bool IsShown(string path) => Search(path) is not null;
    public bool CanTap(string path) => Search(path) is { } widget && HitTest.Obstacle(widget, out _) is null;
    /// <summary>The words of the first label on or below a node.</summary>
    public string Read(string path) => Find(path).GetBelow<Text>()?.Value ?? throw new ScreenException($"'{path}' shows no text");

    private void Tap(Func<Node?> find, string name) {
        var before = new Vector2(float.MaxValue);
        for (int i = 0; ; i++) {
            Vector2 position = default;
            string? obstacle = find() is { } widget ? HitTest.Obstacle(widget, out position) : "is not shown";
            if (Vector2.Distance(position, before) > MaxDrift) obstacle ??= "keeps moving";
            if (Pointer.IsRepeated(position)) obstacle ??= "was clicked a moment ago, or what lay there";
            before = position;
            if (obstacle is null) {
                TapAt(position);
                return;
            }
            if (i == TapLimit) throw new ScreenException($"'{name}' {obstacle}");
            step();
        }
    }

    private static Node? Search(string path) {
        List<Node>? found = null;
        foreach (string segment in path.Split('/')) {
            string[] parts = segment.TrimEnd(']').Split('[');
            List<Node> named = [];
            foreach (var nodes in found?.Select(static node => node.Children) ?? [Scenes.Roots]) CollectActive(nodes, parts[0], named);
            found = parts.Length > 1 ? [.. named.Skip(int.Parse(parts[1], CultureInfo.InvariantCulture)).Take(1)] : named;
        }
        return found!.FirstOrDefault();
    }

    private static void CollectActive(ChildList nodes, string name, List<Node> found) {
        for (int i = 0; i < nodes.Count; i++) {
            var node = nodes[i];
            if (!node.ActiveInTree) continue;
            if (node.Name == name && !found.Contains(node)) found.Add(node);
            CollectActive(node.Children, name, found);
        }
    }
}
