using System.Text.RegularExpressions;

namespace Lanternwood.Bot;

/// <summary>Finds what is wrong with a screen as it stands: dead buttons, and texts that are empty, too large, too small or in the wrong language.</summary>
public static partial class Inspection {
    /// <summary>Share of the font size by which lines may be higher than their box: that much of a line is blank.</summary>
    private const float Leading = 0.4f;
    private const int SmallestReadable = 16;

    public static List<string> Faults(Node root, IReadOnlyCollection<string>? mayBeEmpty = null) {
        var faults = new List<string>();
        foreach (var control in root.GetAllBelow<Control>(inactive: true)) Add(control, Fault(control));
        foreach (var label in root.GetAllBelow<Text>()) Add(label, Fault(label, mayBeEmpty ?? []));
        return faults;

        void Add(Component widget, string? fault) {
            if (fault is not null) faults.Add($"{widget.Node.Path} {fault}");
        }
    }

    private static string? Fault(Control control) {
        var button = control as Button;
        if (button?.Clicked.Entries.FirstOrDefault(entry => !HasReceiver(button, entry)) is { } lost) return $"calls '{lost.Operation}', but nothing above it has an [Operation] of that name";
        if (control is ScrollBar || !control.Reacts || HitTest.IsClipped(control.Node) || control.Node.GetAllAbove<Engine.Group>().Exists(static g => !g.Touchable) || IsFadedOut(control)) return null;
        if (button is { Clicked.Count: 0 } && !control.Node.GetAll<Component>().Exists(static c => c is not Control and (IPointerDown or IPointerClick))) return "does nothing";
        return HitTest.Obstacle(control.Node, out _);
    }

    private static bool IsFadedOut(Component widget) => widget.Node.GetAllAbove<Engine.Group>().Exists(static g => g.Alpha == 0);

    private static bool HasReceiver(Button button, EventEntry entry) {
        var receivers = entry.Target is { } target ? [target] : button.Node.GetAllAbove<Component>(inactive: true);
        return receivers.Exists(receiver => Operations.Of(receiver.GetType()).Contains(entry.Operation));
    }

    private static string? Fault(Text label, IReadOnlyCollection<string> mayBeEmpty) {
        string words = Tag().Replace(label.Value, "");
        if (!label.Enabled || IsFadedOut(label) || label.Node.GetAbove<InputField>() is not null) return null;
        if (words.Length == 0) return mayBeEmpty.Contains(label.Node.Name) ? null : "is empty";
        if (Placeholder().IsMatch(words)) return $"has an unfilled placeholder: {words}";
        if (label.Node.Name != "native" && (Device.Language == "English" ? Chinese() : EnglishWords()).IsMatch(words)) return $"is in the other language: {words}";
        if (label.Node.Rect is not { } box) return null;
        var lines = label.Lines;
        float width = lines.Max(static line => line.Width);
        float height = lines[0].Top - lines[^1].Top + lines[^1].Height - label.ShownSize * Leading;
        if (label.ShownSize < SmallestReadable) return $"has shrunk to size {label.ShownSize}: {words}";
        if (width > box.Size.X + 1 || height > box.Size.Y + 1) return $"needs {width:0} x {height:0} and has {box.Size.X:0} x {box.Size.Y:0}: {words}";
        return label.Node.GetAbove<Mask>() is null && !HitTest.IsOnScreen(HitTest.Middle(label.Node)) ? "is off screen" : null;
    }

    [GeneratedRegex("</?(color|size|b|i)[^>]*>")] private static partial Regex Tag();
    [GeneratedRegex(@"\{\d\}")] private static partial Regex Placeholder();
    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")] private static partial Regex Chinese();
    [GeneratedRegex("[A-Za-z]{2,} [a-z]{3,}")] private static partial Regex EnglishWords();
}
