namespace Lanternwood.Game;

// The whole store as one array of bytes, for the cloud save.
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
    /// Replaces all saves with those in the bytes. Unless the keys are reloaded, saving is then off, so that the running game does
    /// not overwrite the new save before the restart. Damaged bytes throw <see cref="InvalidDataException"/> and change nothing.
    /// </summary>
    public static void ReplaceSavesFromSavedDataBytes(byte[]? savedDataBytes, bool reloadKeysAfterReplace) {
        if (savedDataBytes is null or []) return;
        var files = SavedDataBytes.Unpack(savedDataBytes);
        if (!IsWholeStore(files)) throw new InvalidDataException("the saved data is incomplete");
        RemoveAllKeys();
        if (!reloadKeysAfterReplace) enableSave = false;
        foreach (var (name, data) in files) {
            if (SafeFolder.IsFileName(name)) folder.Put(name, data ?? []);
        }
        folder.Commit();
        if (reloadKeysAfterReplace) ReloadInternalKeys();
    }

    /// <summary>The index comes first, and every key in it has a file.</summary>
    private static bool IsWholeStore(List<KeyValuePair<string, byte[]?>> files) {
        if (files is not [{ Key: keySavePath, Value: { } index }, ..]) return false;
        var names = files.Select(static file => file.Key).ToHashSet();
        return KeysIn(TextOf(index)).All(key => names.Contains(EncodeKey(key)));
    }
}
