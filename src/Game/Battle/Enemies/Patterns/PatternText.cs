using System.Globalization;

namespace Lanternwood.Game;

/// <summary>The argument of a pattern: fields between "_", and "+" inside a field.</summary>
public readonly struct PatternText(string text, char separator = '_') {
    /// <summary>In place of a follow-up pattern: none.</summary>
    public const string NoPattern = "None";

    private readonly string[] fields = text.Length == 0 ? [] : text.Split(separator);

    public string this[int field] => fields[field];

    /// <summary>It has a field of this number.</summary>
    public bool Has(int field) => field < fields.Length;

    public int Int(int field) => int.Parse(fields[field], CultureInfo.InvariantCulture);
    public float Number(int field) => float.Parse(fields[field], CultureInfo.InvariantCulture);
    public float Number(int field, float otherwise) => Has(field) ? Number(field) : otherwise;
    public bool Flag(int field) => bool.Parse(fields[field]);
    public bool Flag(int field, bool otherwise) => Has(field) ? Flag(field) : otherwise;

    /// <summary>This field and all behind it.</summary>
    public float[] NumbersFrom(int field) => [.. fields.Skip(field).Select(static text => float.Parse(text, CultureInfo.InvariantCulture))];

    /// <summary>The sub-fields of a field; none if it is left out.</summary>
    public PatternText Sub(int field) => new(Has(field) ? fields[field] : "", '+');

    /// <summary>The text of another pattern that a field holds, perhaps in brackets.</summary>
    public string Inner(int field) => fields[field].Replace("(", "").Replace(")", "").Replace('+', '_');
}
