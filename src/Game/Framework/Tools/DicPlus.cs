namespace Lanternwood.Game;

/// <summary>A dictionary that remembers in which order its keys came.</summary>
public sealed class DicPlus<K, V> where K : notnull {
    public readonly Dictionary<K, V> dic = [];
    public readonly List<K> keys = [];

    public void Add(K key, V value) {
        dic.Add(key, value);
        keys.Add(key);
    }

    public void Clear() {
        dic.Clear();
        keys.Clear();
    }
}
