namespace Lanternwood.Game;

public sealed class AutoSaveHashSet<V>(string key, HashSet<V>? defaultValue = null) : AutoSaveValue<HashSet<V>>(key, defaultValue!) {
    /// <summary>False if it was there already.</summary>
    public bool AddAndSave(V item) {
        if (!Value.Add(item)) return false;
        Save();
        return true;
    }
}
