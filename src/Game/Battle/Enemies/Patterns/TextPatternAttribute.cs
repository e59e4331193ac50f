namespace Lanternwood.Game;

/// <summary>
/// A pattern that takes one text of fields between "_". The format names the kind of each field, so that a wrong text is found when
/// it is loaded: int, number, flag, digits (six), buff, layer, pool (a pool name), name (anything), and pattern, whose own text
/// stands in the next field. Kinds between "+" are sub-fields, of which only the first is required. A field after "[" may be left
/// out with all behind it; "..." repeats the last kind.
/// </summary>
public sealed class TextPatternAttribute(string format) : PatternAttribute {
    private const string Repeat = "...";

    public override void Check(string argument) {
        string[] kinds = format.Replace("]", "").Replace("[_", "_[").Replace(Repeat, "").Split('_');
        string[] fields = argument.Length == 0 ? [] : argument.Split('_');
        bool isComplete = fields.Length >= kinds.Length || kinds[fields.Length].StartsWith('[');
        if (!isComplete || (fields.Length > kinds.Length && !format.Contains(Repeat))) throw new FormatException($"'{argument}' must be {format}");
        for (int i = 0; i < fields.Length; i++) {
            string kind = kinds[Math.Min(i, kinds.Length - 1)].TrimStart('[');
            if (kind == "pattern") CheckFollowUp(new(argument), i);
            else if (!Fits(kind, fields[i])) throw new FormatException($"'{fields[i]}' in '{argument}' is no {kind}");
        }
    }

    private static void CheckFollowUp(PatternText text, int field) {
        if (text[field] == PatternText.NoPattern) return;
        var pattern = CharacterEnemy.FindTextPattern(text.Inner(field))
            ?? throw new FormatException($"there is no pattern '{text[field]}' that takes a text");
        pattern.Check(text.Inner(field + 1));
    }

    private static bool Fits(string kind, string field) {
        if (kind.Contains('+')) return field.Split('+').Zip(kind.Split('+')).All(static pair => Fits(pair.Second, pair.First));
        return kind switch {
            "int" => int.TryParse(field, out _),
            "number" => float.TryParse(field, out _),
            "flag" => bool.TryParse(field, out _),
            "digits" => field.Length >= 6 && field.All(char.IsAsciiDigit),
            "buff" => Enum.TryParse<AdditionType>(field, out _),
            "layer" => Layers.Number(field) >= 0,
            "pool" => ObjectPool.instance is not { } pool || pool.GetPathByName(field) is not null,
            _ => true,
        };
    }
}
