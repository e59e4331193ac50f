namespace Lanternwood.Engine;

/// <summary>Templates and clips can set this member, and copies take it over. All others are state of the running game.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
