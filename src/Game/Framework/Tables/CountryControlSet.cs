namespace Lanternwood.Game;

/// <summary>A country and the group whose tables it uses.</summary>
public readonly record struct CountryControlSet(string group, string country);
