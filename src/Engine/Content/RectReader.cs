using System.Xml.Linq;

namespace Lanternwood.Engine;

/// <summary>Reads a widget's rectangle from its attributes.</summary>
internal static class RectReader {
    private static readonly string[] names = ["x", "y", "w", "h", "anchor", "pivot", "stretch", "left", "right", "top", "bottom"];

    public static bool Knows(string name) => Array.IndexOf(names, name) >= 0;

    public static void Read(XElement element, Node node, Node? parent, Action<XObject, string> reportError) {
        bool named = element.Attributes().Any(a => Knows(a.Name.LocalName));
        if (!named && (parent?.Rect is null || node.Rect is not null || element.Attribute("at") is not null)) return;
        var rect = node.Rect ??= new Rect();
        try {
            if (Text("anchor") is { } anchor) rect.AnchorMin = rect.AnchorMax = Point(anchor);
            if (Text("pivot") is { } pivot) rect.Pivot = Point(pivot);
            if (Text("stretch") is { } stretch) {
                bool x = stretch is "all" or "x";
                bool y = stretch is "all" or "y";
                if (!x && !y) throw new FormatException($"'{stretch}' is not all, x or y");
                rect.AnchorMin = new(x ? 0 : rect.AnchorMin.X, y ? 0 : rect.AnchorMin.Y);
                rect.AnchorMax = new(x ? 1 : rect.AnchorMax.X, y ? 1 : rect.AnchorMax.Y);
                rect.SizeDelta = new(x ? 0 : rect.SizeDelta.X, y ? 0 : rect.SizeDelta.Y);
                rect.AnchoredPosition = Vector2.Zero;
            }
            if (Number("w") is { } w) rect.SizeDelta = rect.SizeDelta with { X = w };
            if (Number("h") is { } h) rect.SizeDelta = rect.SizeDelta with { Y = h };
            if (Number("x") is { } px) rect.AnchoredPosition = rect.AnchoredPosition with { X = px };
            if (Number("y") is { } py) rect.AnchoredPosition = rect.AnchoredPosition with { Y = py };
            // Distances from the stretched edges, inwards.
            if (Number("left") is { } left) rect.OffsetMin = rect.OffsetMin with { X = left };
            if (Number("bottom") is { } bottom) rect.OffsetMin = rect.OffsetMin with { Y = bottom };
            if (Number("right") is { } right) rect.OffsetMax = rect.OffsetMax with { X = -right };
            if (Number("top") is { } top) rect.OffsetMax = rect.OffsetMax with { Y = -top };
        }
        catch (FormatException error) { reportError(element, error.Message); }

        string? Text(string name) => element.Attribute(name)?.Value;
        float? Number(string name) => Text(name) is { } text ? (float)Fields.Parse(typeof(float), text)! : null;
    }

    /// <summary>"0.5 1", or words such as "top left".</summary>
    private static Vector2 Point(string text) {
        if (text.Length > 0 && (char.IsAsciiDigit(text[0]) || text[0] is '-' or '.')) return (Vector2)Fields.Parse(typeof(Vector2), text)!;
        var point = new Vector2(0.5f);
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries)) {
            switch (word) {
                case "left": point.X = 0; break;
                case "right": point.X = 1; break;
                case "top": point.Y = 1; break;
                case "bottom": point.Y = 0; break;
                case "center": break;
                default: throw new FormatException($"'{word}' is no place");
            }
        }
        return point;
    }
}
