namespace Lanternwood.Engine;

/// <summary>A small class or struct that content can write field by field, copied with its owner.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class RecordAttribute : Attribute;

/// <summary>Templates and clips can set this member, and copies take it over. All others are state of the running game.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
