namespace Lanternwood.Engine;

/// <summary>Places what layout components look after: once a frame, or when somebody needs the places now.</summary>
public static class Layout {
    private static readonly List<(LayoutPart Part, int Depth)> parts = [];

    internal static void Reset() {
        parts.Clear();
        Canvas.Reset();
        Control.Reset();
        Joystick.Reset();
        Pictures.Reset();
        Text.Translate = null;
    }

    internal static void Add(LayoutPart part) => parts.Add((part, 0));
    internal static void Remove(LayoutPart part) => parts.RemoveAll(p => p.Part == part);

    public static void Run() {
        // Parents first: they ask their children for what they want and then give them their places.
        for (int i = 0; i < parts.Count; i++) parts[i] = (parts[i].Part, Depth(parts[i].Part.Node));
        parts.InsertionSort(static entry => entry.Depth);
        for (int i = 0; i < parts.Count; i++) {
            var part = parts[i].Part;
            if (part.Node.Rect is not { } rect) continue;
            try { part.Arrange(rect); }
            catch (Exception error) { Log.Exception(error, part.Node.Path); }
        }
    }

    private static int Depth(Node node) {
        int depth = 0;
        for (var above = node.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }

    /// <summary>A widget's size, or the one its size fitter is going to give it; for the width it is about to get, if that is known.</summary>
    internal static Vector2 SizeOf(Node node, float? width = null) {
        var size = node.Rect!.Size;
        size.X = width ?? size.X;
        return node.Get<SizeFitter>() is { Enabled: true } fitter ? fitter.Fitted(size) : size;
    }
}
