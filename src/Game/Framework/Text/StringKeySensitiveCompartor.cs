namespace Lanternwood.Game;

/// <summary>Pairs by the codes of their keys' characters.</summary>
public sealed class StringKeySensitiveCompartor<T> : IComparer<KeyValuePair<string, T>> {
    public int Compare(KeyValuePair<string, T> x, KeyValuePair<string, T> y) => string.CompareOrdinal(x.Key, y.Key);
}
