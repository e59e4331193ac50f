namespace Lanternwood.Game;

public sealed class AutoSaveDict<K, V>(string key, Dictionary<K, V>? defaultValue = null)
    : AutoSaveValue<Dictionary<K, V>>(key, defaultValue!) where K : notnull;
