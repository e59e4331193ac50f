namespace Lanternwood.Game;

// The whole store as one array of bytes, for the journey to the cloud and back.
public static partial class DataCoder {
    /// <summary>None for a store that never wrote a key, and when a file cannot be read: better no copy than one with a hole.</summary>
    public static byte[]? GetSavedDataBytes() {
        if (folder.Read(keySavePath) is null) return null;
        PerFrameCallbacker.SaveTotalPlayedTime();
        CheckDirtyToSaveKeys();
        var files = new List<KeyValuePair<string, byte[]?>>();
        foreach (string name in allKeys.Select(EncodeKey).Prepend(keySavePath)) {
            byte[]? data = folder.Read(name);
            if (data is null && folder.Has(name)) return null;
            files.Add(new(name, data ?? []));
        }
        return SavedDataBytes.Pack(files);
    }

    /// <summary>
    /// Exchanges all saves for those of the bytes. Unless the keys are read anew, the store then stands still, so that nobody writes
    /// the old game over the new one before the restart. Damaged bytes raise an error and change nothing.
    /// </summary>
    public static void ReplaceSavesFromSavedDataBytes(byte[]? savedDataBytes, bool reloadKeysAfterReplace) {
        if (savedDataBytes is null or []) return;
        var files = SavedDataBytes.Unpack(savedDataBytes);
        RemoveAllKeys();
        if (!reloadKeysAfterReplace) enableSave = false;
        foreach (var (name, data) in files)
            if (IsFileName(name)) folder.Put(name, data ?? []);
        folder.Commit();
        if (reloadKeysAfterReplace) ReloadInternalKeys();
    }
}
