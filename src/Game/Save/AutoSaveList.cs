namespace Lanternwood.Game;

/// <summary>A list bound to a save key. Like the other bound collections, changes inside it are written by Save() only.</summary>
public sealed class AutoSaveList<V>(string key, List<V>? defaultValue = null) : AutoSaveValue<List<V>>(key, defaultValue!);
