using System.Text;

namespace Lanternwood.Engine;

/// <summary>Cuts a text into characters and colours, and those into lines. Lists are reused, so new texts cost no memory.</summary>
internal sealed class TextLines {
    internal struct Character {
        public int Code;
        public float X, Advance;
        public Color? Color;
    }

    private const string neverFirst = "，。！？、；：）》」』】”’…％,.!?;:)%", neverLast = "（《「『【“‘(";

    private const string pauses = "，。！？；：…,.!?;:";

    private const int FirstPunctuation = 0x2000;
    /// <summary>The share of the width that a line must fill to end at a pause.</summary>
    private const float LeastLine = 0.35f;

    /// <summary>A word was too long for a line, and goes on in the next.</summary>
    public bool SplitsWord { get; private set; }

    public readonly List<Character> Characters = [];
    public readonly List<TextLine> Lines = [];
    private readonly List<Color> colors = [];
    /// <summary>How many lines were broken after punctuation.</summary>
    private int linesAtPauses;

    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>Takes tags out and keeps the colours they give.</summary>
    public void Read(string text, bool tags) {
        Characters.Clear();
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
            // The typeface sets these two as Chinese does: wide, the dots at mid height.
            if (tags && (text[i] is '…' or '’') && Characters.Count > 0 && Characters[^1].Code < FirstPunctuation) {
                foreach (char plain in text[i] == '…' ? "..." : "'") Add(plain);
                continue;
            }
            if (Rune.TryGetRuneAt(text, i, out var rune)) {
                Add(rune.Value);
                i += rune.Utf16SequenceLength - 1;
            }
        }

        void Add(int code) =>
            Characters.Add(new Character {
                Code = code,
                Advance = code == '\n' ? 0 : Glyphs.Of(code).Advance,
                Color = colors.Count > 0 ? colors[^1] : null,
            });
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
    /// <param name="atPauses">A line rather ends after punctuation, unless that leaves it short.</param>
    public void Break(float size, float width, float spacing, bool atPauses = false) {
        Lines.Clear();
        Width = 0;
        SplitsWord = false;
        linesAtPauses = 0;
        float height = size * Glyphs.LineHeight;
        var characters = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Characters);
        int start = 0;
        int lastBreak = -1;
        int lastPause = -1;
        float x = 0;
        for (int i = 0; i < characters.Length; i++) {
            ref var character = ref characters[i];
            if (i > start && MayBreak(characters[i - 1].Code, character.Code)) lastBreak = i;
            if (atPauses && lastBreak == i && x > width * LeastLine && FollowsPause(characters, i)) lastPause = i;
            float advance = character.Advance * size;
            if (x + InkWidth(character) * size > width + 0.01f && i > start && character.Code is not (' ' or '\n')) {
                SplitsWord |= lastBreak <= start;
                int next = lastBreak > start ? lastBreak : i;
                if (lastPause > start) next = lastPause;
                if (FollowsPause(characters, next)) linesAtPauses++;
                End(characters, next);
                // What goes down to the next line starts at its left.
                for (int j = next; j < i; j++) {
                    characters[j].X = x;
                    x += characters[j].Advance * size;
                }
            }
            character.X = x;
            x += advance;
            if (character.Code == '\n') End(characters, i + 1);
        }
        if (start < characters.Length || characters.Length == 0 || characters[^1].Code == '\n') End(characters, characters.Length);
        Height = Lines.Count == 0 ? 0 : height + (Lines.Count - 1) * height * spacing;

        void End(Span<Character> characters, int next) {
            int last = next - 1;
            while (last >= start && characters[last].Code is ' ' or '\n') last--;
            float wide = last < start ? 0 : characters[last].X + InkWidth(characters[last]) * size;
            Lines.Add(new(start, next - start, -Lines.Count * height * spacing, height, wide));
            Width = MathF.Max(Width, wide);
            start = next;
            x = 0;
        }
    }

    /// <summary>
    /// Breaks again at the least width that needs no more lines, so that the last line is no orphan; after punctuation where it can.
    /// </summary>
    public void Balance(float size, float width, float spacing) {
        if (Lines.Count < 2 || SplitsWord) return;
        int count = Lines.Count;
        float narrow = Width / 2;
        float wide = Width;
        while (wide - narrow > 1) {
            float middle = (narrow + wide) / 2;
            Break(size, middle, spacing);
            if (Lines.Count > count || SplitsWord) narrow = middle;
            else wide = middle;
        }
        Break(size, wide, spacing);
        var best = (Width: wide, AtPauses: false, Pauses: linesAtPauses);
        for (float tried = wide; tried < width + size && best.Pauses < count - 1; tried += size) {
            Break(size, MathF.Min(tried, width), spacing, atPauses: true);
            if (Lines.Count <= count && Width <= width && linesAtPauses > best.Pauses) best = (MathF.Min(tried, width), true, linesAtPauses);
        }
        Break(size, best.Width, spacing, best.AtPauses);
    }

    /// <summary>Chinese punctuation fills only the left half of its square: at a line's end the rest must not push the line off centre.</summary>
    private static float InkWidth(in Character character) =>
        character.Code is '，' or '。' or '！' or '？' or '、' or '；' ? character.Advance / 2 : character.Advance;

    private static bool FollowsPause(Span<Character> characters, int at) =>
        Has(pauses, characters[characters[at - 1].Code == ' ' && at > 1 ? at - 2 : at - 1].Code);

    private static bool MayBreak(int before, int code) {
        if (before is ' ' or '-') return code != ' ';
        return (before >= 0x2E80 || code >= 0x2E80) && code != ' ' && !Has(neverFirst, code) && !Has(neverLast, before);
    }

    private static bool Has(string characters, int code) => code <= char.MaxValue && characters.Contains((char)code);
}
