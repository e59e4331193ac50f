using System.Globalization;

namespace Lanternwood.Game;

/// <summary>The argument of a pattern: fields between "_", and "+" inside a field.</summary>
public readonly struct PatternText(string text) {
    private readonly string[] fields = text.Split('_');

    public string this[int field] => fields[field];

    /// <summary>It has a field of this number.</summary>
    public bool Has(int field) => field < fields.Length;

    public int Int(int field) => int.Parse(fields[field], CultureInfo.InvariantCulture);
    public float Number(int field) => float.Parse(fields[field], CultureInfo.InvariantCulture);
    public bool Flag(int field) => bool.Parse(fields[field]);
    public bool Flag(int field, bool otherwise) => Has(field) ? Flag(field) : otherwise;

    /// <summary>The text of another pattern that a field holds.</summary>
    public string Inner(int field) => fields[field].Replace('+', '_');
}
