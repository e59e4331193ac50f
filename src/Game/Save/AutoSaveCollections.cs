namespace Lanternwood.Game;

// Collections bound to a save key. Changes inside them are written by Save() only.

public sealed class AutoSaveList<V>(string key, List<V>? defaultValue = null) : AutoSaveValue<List<V>>(key, defaultValue!);

public sealed class AutoSaveHashSet<V>(string key, HashSet<V>? defaultValue = null) : AutoSaveValue<HashSet<V>>(key, defaultValue!);

public sealed class AutoSaveDict<K, V>(string key, Dictionary<K, V>? defaultValue = null)
    : AutoSaveValue<Dictionary<K, V>>(key, defaultValue!) where K : notnull;

public sealed class AutoSaveSortedDict<K, V>(string key, SortedDictionary<K, V>? defaultValue = null)
    : AutoSaveValue<SortedDictionary<K, V>>(key, defaultValue!) where K : notnull;
