namespace Lanternwood.Game;

/// <summary>Draws a rule under, through or over each line of the label on its node, and dims it while pressed.</summary>
public sealed class TextUnderline : Component, IPointerDown, IPointerUp {
    private const float PressedAlpha = 0.7f;

    [Authored] public LineType lineType = LineType.下划线;
    [Authored] public Color color = Color.Black;
    [Authored] public bool isUseTextColor = true;

    private readonly List<Image> _lines = [];
    private Text _text = null!;
    private int _curCharacterCount;

    /// <summary>For its owner to keep and call.</summary>
    public Action? ClickEvent { get; set; }

    public void OnPointerDown(PointerEvent e) => _lines.ForEach(line => line.Alpha = color.A * PressedAlpha);
    public void OnPointerUp(PointerEvent e) => _lines.ForEach(line => line.Alpha = color.A);

    protected override void OnStart() {
        _text = Get<Text>()!;
        if (isUseTextColor) color = _text.Color;
    }

    protected override void OnFrame() {
        if (_text.CharacterCount == _curCharacterCount) return;
        _curCharacterCount = _text.CharacterCount;
        foreach (var child in Node.Children) child.Destroy();
        _lines.Clear();
        foreach (var line in _text.Lines) AddRule(PropertyOf(line));
    }

    private UnderlineProperty PropertyOf(TextLine line) {
        var start = _text.Cursor(line.Start);
        float drop = lineType switch { LineType.中划线 => (int)line.Height / 2, LineType.下划线 => line.Height, _ => 0 };
        return new(color, new(start.X, start.Y - drop, 0), line.Width, Math.Max(_text.Size / 10, 1), _text.Align.Share());
    }

    private void AddRule(UnderlineProperty rule) {
        var node = new Node($"underline{_lines.Count}", Node) { Rect = new() { Pivot = rule._privot, SizeDelta = new(rule._width, rule._height) } };
        node.LocalPosition = rule._position + new Vector3(rule._width * rule._privot.X, 0, 0);
        _lines.Add(node.Add<Image>(image => image.Color = rule._color));
    }
}
