namespace Lanternwood.Engine;

/// <summary>Place of a component type in every pass: lower numbers first, 0 where nothing is said.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int value) : Attribute {
    public int Value { get; } = value;
}
