namespace Lanternwood.Game;

/// <summary>Texts by the codes of their characters, whatever the language.</summary>
public sealed class StringSensitiveCompartor : IComparer<string?> {
    public int Compare(string? x, string? y) => string.CompareOrdinal(x, y);
}
