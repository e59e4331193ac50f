namespace Lanternwood.Game;

public sealed class AutoSaveHashSet<V>(string key, HashSet<V>? defaultValue = null) : AutoSaveValue<HashSet<V>>(key, defaultValue!);
