namespace Lanternwood.Game;

// Collections bound to a save key. Changes inside them are written by Save() only.

public sealed class AutoSaveList<V>(string key, List<V>? defaultValue = null) : AutoSaveValue<List<V>>(key, defaultValue!);
