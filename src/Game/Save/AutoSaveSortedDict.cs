namespace Lanternwood.Game;

public sealed class AutoSaveSortedDict<K, V>(string key, SortedDictionary<K, V>? defaultValue = null)
    : AutoSaveValue<SortedDictionary<K, V>>(key, defaultValue!) where K : notnull;
