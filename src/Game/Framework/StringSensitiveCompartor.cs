namespace Lanternwood.Game;

/// <summary>Texts by the codes of their characters, whatever the language.</summary>
public sealed class StringSensitiveCompartor : IComparer<string?> {
    public int Compare(string? x, string? y) => string.CompareOrdinal(x, y);
}

/// <summary>Pairs by the codes of their keys' characters.</summary>
public sealed class StringKeySensitiveCompartor<T> : IComparer<KeyValuePair<string, T>> {
    public int Compare(KeyValuePair<string, T> x, KeyValuePair<string, T> y) => string.CompareOrdinal(x.Key, y.Key);
}
