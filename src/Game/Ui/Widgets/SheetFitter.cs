namespace Lanternwood.Game;

/// <summary>Makes a sheet as high as the scrolling text on it needs; from its greatest height on, the text scrolls.</summary>
public sealed class SheetFitter : Component {
    [Authored] public Text text = null!;
    /// <summary>What the sheet needs above and below the text together.</summary>
    [Authored] public float margins;
    [Authored] public float minHeight, maxHeight;

    protected override void OnLate() {
        var sheet = Node.Rect!;
        sheet.Size = sheet.Size with { Y = Math.Clamp(text.Node.Rect!.Size.Y + margins, minHeight, maxHeight) };
    }
}
