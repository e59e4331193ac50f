namespace Lanternwood.Engine;

/// <summary>
/// A label: white with a thick dark edge unless told otherwise. Understands line breaks and colour tags. It is measured without a window.
/// </summary>
public sealed class Text : Graphic, ISized {
    private static readonly TextLines measurer = new();

    private readonly TextLines lines = new();
    private string value = "", key = "";
    private int size = 28, minSize = 10;
    private float spacing = 1, laidWidth = -1, laidHeight = -1;
    private Align laidAlign;
    private int movesSeen;
    private bool still;
    private bool wrap = true, tags = true, bestFit, parsed, laidOut;

    /// <summary>Finds the words for a key in the player's language; set by the game.</summary>
    public static Func<string, string>? Translate { get; set; }

    [Authored]
    public string Value {
        get => value;
        set {
            if (this.value == value) return;
            this.value = value ?? "";
            parsed = laidOut = false;
        }
    }
    /// <summary>Names words of the game's texts, which are shown each time the label appears.</summary>
    [Authored]
    public string Key {
        get => key;
        set {
            key = value;
            ShowTranslation();
        }
    }
    [Authored]
    public int Size {
        get => size;
        set {
            if (size == value) return;
            size = value;
            laidOut = false;
        }
    }
    [Authored]
    public float LineSpacing {
        get => spacing;
        set {
            if (spacing == value) return;
            spacing = value;
            laidOut = false;
        }
    }
    [Authored]
    public bool Wrap {
        get => wrap;
        set {
            if (wrap == value) return;
            wrap = value;
            laidOut = false;
        }
    }
    [Authored]
    public bool Tags {
        get => tags;
        set {
            if (tags == value) return;
            tags = value;
            parsed = laidOut = false;
        }
    }
    /// <summary>Takes the largest size, up to its own, in which the text fits its rectangle.</summary>
    [Authored]
    public bool BestFit {
        get => bestFit;
        set {
            if (bestFit == value) return;
            bestFit = value;
            laidOut = false;
        }
    }
    [Authored]
    public int MinSize {
        get => minSize;
        set {
            if (minSize == value) return;
            minSize = value;
            laidOut = false;
        }
    }

    [Authored] public Align Align = Align.MiddleCenter;
    /// <summary>The letters' colour at their foot, if it is another one.</summary>
    [Authored] public Color? FootColor;
    /// <summary>Width of the dark edge as a share of the size; 0 for none.</summary>
    [Authored] public float Outline = 0.1f;
    [Authored] public Color OutlineColor = new(0.29f, 0.165f, 0.07f);
    /// <summary>How far a shadow in the edge's colour falls, as a share of the size.</summary>
    [Authored] public Vector2 Shadow = new(0, -0.055f);

    public Text() => Touchable = false;

    /// <summary>The size it is drawn in, which best fit may lower.</summary>
    public int ShownSize { get; private set; }

    protected internal override void OnEnabled() => ShowTranslation();
    private void ShowTranslation() {
        if (key.Length > 0 && Translate is not null) Value = Translate(key);
    }

    public float PreferredWidth => Measure(float.PositiveInfinity).X;
    /// <summary>Height of the text, broken at the rectangle's width.</summary>
    public float PreferredHeight => Measure(wrap && Node.Rect is { } rect ? rect.Size.X : float.PositiveInfinity).Y;
    public int CharacterCount {
        get {
            LayOut();
            return lines.Characters.Count;
        }
    }
    public IReadOnlyList<TextLine> Lines {
        get {
            LayOut();
            return lines.Lines;
        }
    }

    public Vector2 PreferredSize(float width) => Measure(wrap ? width : float.PositiveInfinity);

    /// <summary>The upper left of a character, or of the end, in the label's own space.</summary>
    public Vector2 Cursor(int character) {
        LayOut();
        if (lines.Lines.Count == 0) return Vector2.Zero;
        int at = 0;
        while (at < lines.Lines.Count - 1 && lines.Lines[at + 1].Start <= character) at++;
        var line = lines.Lines[at];
        float x = Left(line);
        if (character < lines.Characters.Count) x += lines.Characters[character].X;
        else if (line.Count > 0 && lines.Characters[^1] is var last && last.Code != '\n') x += last.X + last.Advance * ShownSize;
        return new(x, line.Top);
    }

    private Vector2 Measure(float width) {
        measurer.Read(value, tags);
        measurer.Break(size, width, spacing);
        return new(measurer.Width, measurer.Height);
    }

    private float Left(in TextLine line) => Node.Rect is { } rect ? rect.Min.X + (rect.Size.X - line.Width) * Align.Share().X : 0;

    private void LayOut() {
        var box = Node.Rect?.Size ?? new(float.PositiveInfinity);
        if (laidOut && laidWidth == box.X && laidHeight == box.Y && laidAlign == Align) return;
        if (!parsed) lines.Read(value, tags);
        parsed = laidOut = true;
        (laidWidth, laidHeight, laidAlign) = (box.X, box.Y, Align);
        float width = wrap ? box.X : float.PositiveInfinity;
        ShownSize = size;
        lines.Break(size, width, spacing);
        if (bestFit && !Fits(box)) {
            int low = Math.Min(minSize, size);
            int high = size;
            while (low < high) {
                ShownSize = (low + high + 1) / 2;
                lines.Break(ShownSize, width, spacing);
                if (Fits(box)) low = ShownSize;
                else high = ShownSize - 1;
            }
            ShownSize = low;
            lines.Break(low, width, spacing);
        }
        if (wrap && Align.Share().X == 0.5f && float.IsFinite(width)) lines.Balance(ShownSize, width, spacing);
        // Lines were placed from zero downwards; now the block finds its place in the rectangle.
        float top = (Node.Rect?.Min.Y ?? 0) + lines.Height + ((Node.Rect?.Size.Y ?? 0) - lines.Height) * Align.Share().Y;
        for (int i = 0; i < lines.Lines.Count; i++) lines.Lines[i] = lines.Lines[i] with { Top = lines.Lines[i].Top + top };
    }

    private Color? Faded(Color? color) => color?.WithAlpha(color.Value.A * Color.A);

    private bool Fits(Vector2 box) => lines.Height <= box.Y + 0.01f && lines.Width <= box.X + 0.01f && !lines.SplitsWord;

    protected internal override void Paint(Painter painter) {
        if (value.Length == 0 || Node.Rect is null) return;
        LayOut();
        // Only text at rest snaps to pixel rows; moving text would jitter.
        still = movesSeen == Node.Moves;
        movesSeen = Node.Moves;
        if (Outline > 0) {
            if (Shadow != Vector2.Zero) Paint(painter, Outline, Shadow * ShownSize);
            Paint(painter, Outline, Vector2.Zero);
        }
        else if (Shadow != Vector2.Zero && OutlineColor.A > 0) Paint(painter, 0, Shadow * ShownSize, edge: true);
        Paint(painter, 0, Vector2.Zero, edge: false);
    }

    private void Paint(Painter painter, float outline, Vector2 shift, bool edge = true) {
        float pixels = ShownSize * painter.Detail;
        var dark = OutlineColor.WithAlpha(OutlineColor.A * Color.A);
        foreach (var line in lines.Lines) {
            float left = Left(line) + shift.X;
            float foot = line.Top - line.Height + Glyphs.Baseline * ShownSize;
            foot = (still ? painter.SnapToPixelRow(foot) : foot) + shift.Y;
            for (int i = line.Start; i < line.Start + line.Count; i++) {
                var character = lines.Characters[i];
                if (character.Code is ' ' or '\n') continue;
                var glyph = Glyphs.Pixels(character.Code, pixels, outline * pixels);
                if (glyph.Size == Vector2.Zero) continue;
                var min = new Vector2(left + character.X, foot) + glyph.Offset * ShownSize;
                var top = edge ? dark : Faded(character.Color) ?? Color;
                var bottom = edge ? dark : Faded(FootColor) ?? top;
                painter.Letter(glyph.Region, min, min + glyph.Size * ShownSize, top, bottom);
            }
        }
    }
}
