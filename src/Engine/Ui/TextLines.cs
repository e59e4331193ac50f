using System.Text;

namespace Lanternwood.Engine;

/// <summary>Cuts a text into characters and colours, and those into lines. Lists are reused, so new texts cost no memory.</summary>
internal sealed class TextLines {
    internal struct Sign {
        public int Code;
        public float X, Advance;
        public Color? Color;
    }

    private const string neverFirst = "，。！？、；：）》」』】”’…％,.!?;:)%", neverLast = "（《「『【“‘(";

    public readonly List<Sign> Signs = [];
    public readonly List<TextLine> Lines = [];
    private readonly List<Color> colors = [];

    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>Takes tags out and keeps the colours they give.</summary>
    public void Read(string text, bool tags) {
        Signs.Clear();
        colors.Clear();
        for (int i = 0; i < text.Length; i++) {
            if (tags && text[i] == '<' && text.IndexOf('>', i) is var end and > 0 && Tag(text.AsSpan(i + 1, end - i - 1))) {
                i = end;
                continue;
            }
            if (text[i] == '\r') continue;
            if (text[i] == '\\' && i + 1 < text.Length && text[i + 1] == 'n') {
                i++;
                Add('\n');
                continue;
            }
            if (Rune.TryGetRuneAt(text, i, out var rune)) {
                Add(rune.Value);
                i += rune.Utf16SequenceLength - 1;
            }
        }

        void Add(int code) => Signs.Add(new Sign { Code = code, Advance = code == '\n' ? 0 : Letters.Of(code).Advance, Color = colors.Count > 0 ? colors[^1] : null });
    }

    private bool Tag(ReadOnlySpan<char> tag) {
        if (tag.SequenceEqual("/color")) {
            if (colors.Count > 0) colors.RemoveAt(colors.Count - 1);
            return true;
        }
        if (tag.StartsWith("color=")) {
            colors.Add(Color.TryParse(tag[6..].Trim("\"' ").ToString(), out var color) ? color : colors.Count > 0 ? colors[^1] : Color.White);
            return true;
        }
        return tag is "b" or "/b" or "i" or "/i" or "/size" || tag.StartsWith("size=");
    }

    /// <summary>Breaks lines at a width and places every sign from its line's left.</summary>
    public void Break(float size, float width, float spacing) {
        Lines.Clear();
        Width = 0;
        float height = size * Letters.LineHeight;
        var signs = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Signs);
        int start = 0;
        int gap = -1;
        float x = 0;
        for (int i = 0; i < signs.Length; i++) {
            ref var sign = ref signs[i];
            if (i > start && MayBreak(signs[i - 1].Code, sign.Code)) gap = i;
            float advance = sign.Advance * size;
            if (x + advance > width + 0.01f && i > start && sign.Code is not (' ' or '\n')) {
                int next = gap > start ? gap : i;
                End(signs, next);
                // What goes down to the next line starts at its left.
                for (int j = next; j < i; j++) {
                    signs[j].X = x;
                    x += signs[j].Advance * size;
                }
            }
            sign.X = x;
            x += advance;
            if (sign.Code == '\n') End(signs, i + 1);
        }
        if (start < signs.Length || signs.Length == 0 || signs[^1].Code == '\n') End(signs, signs.Length);
        Height = Lines.Count == 0 ? 0 : height + (Lines.Count - 1) * height * spacing;

        void End(Span<Sign> signs, int next) {
            int last = next - 1;
            while (last >= start && signs[last].Code is ' ' or '\n') last--;
            float wide = last < start ? 0 : signs[last].X + signs[last].Advance * size;
            Lines.Add(new(start, next - start, -Lines.Count * height * spacing, height, wide));
            Width = MathF.Max(Width, wide);
            start = next;
            x = 0;
        }
    }

    private static bool MayBreak(int before, int code) {
        if (before is ' ' or '-') return code != ' ';
        return (before >= 0x2E80 || code >= 0x2E80) && code != ' ' && !Has(neverFirst, code) && !Has(neverLast, before);

        static bool Has(string signs, int code) => code <= char.MaxValue && signs.Contains((char)code);
    }
}
