namespace Lanternwood.Engine;

/// <summary>A small class or struct that content can write field by field, copied with its owner.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class RecordAttribute : Attribute;
