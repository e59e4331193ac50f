namespace Lanternwood.Engine;

/// <summary>Makes a field that is not public part of its record's text all the same.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute : Attribute;
