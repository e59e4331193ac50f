namespace Lanternwood.Game;

/// <summary>The place of a field among the parts of a record that is written in one table cell.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OrdinalAttribute(int ordinal) : Attribute {
    public int Ordinal { get; set; } = ordinal;
}
