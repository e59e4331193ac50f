namespace Lanternwood.Game;

// The whole store as one array of bytes, for the cloud save.
public static partial class DataCoder {
    /// <summary>The save that was replaced or wiped last lies in this folder beside the store; renamed, it is a store again.</summary>
    public const string ReplacedFolderName = FolderName + ".replaced";
    /// <summary>The same for a save that was played on elsewhere and came back. With two devices that happens daily.</summary>
    public const string OutdatedFolderName = FolderName + ".outdated";

    /// <summary>None for a store that never wrote a key, and when a file cannot be read: better no copy than one with a hole.</summary>
    public static byte[]? GetSavedDataBytes() => SnapshotSavedDataBytes()();

    /// <summary>
    /// The same in two steps. This one is quick and fixes the store as it is now; the function reads the files, on any thread. It
    /// must be called once, since nothing reaches the disk until then.
    /// </summary>
    public static Func<byte[]?> SnapshotSavedDataBytes() {
        if (!folder.Has(keySavePath)) return static () => null;
        PerFrameCallbacker.SaveTotalPlayedTime();
        CheckDirtyToSaveKeys();
        string[] keys = [.. allKeys];
        var snapshot = folder.TakeSnapshot();
        return () => {
            using (snapshot) return Pack(snapshot, keys);
        };
    }

    /// <summary>
    /// Replaces all saves with those in the bytes. Unless the keys are reloaded, saving is then off, so that the running game does
    /// not overwrite the new save before the restart. Damaged bytes throw <see cref="InvalidDataException"/>, and a disk without
    /// room for a copy of the old save <see cref="IOException"/>; both change nothing.
    /// </summary>
    public static void ReplaceSavesFromSavedDataBytes(byte[]? savedDataBytes, bool reloadKeysAfterReplace, string copyName = ReplacedFolderName) {
        if (savedDataBytes is null or []) return;
        var files = SavedDataBytes.Unpack(savedDataBytes);
        if (!IsWholeStore(files)) throw new InvalidDataException("the saved data is incomplete");
        KeepReplacedCopy(copyName);
        RemoveAllKeys();
        if (!reloadKeysAfterReplace) enableSave = false;
        foreach (var (name, data) in files) {
            if (SafeFolder.IsFileName(name)) folder.Put(name, data ?? []);
        }
        folder.Commit();
        if (reloadKeysAfterReplace) ReloadInternalKeys();
    }

    /// <summary>Whether the bytes of a whole store have this value under a key.</summary>
    public static bool HasValue(byte[] savedDataBytes, string key, string value) {
        string name = EncodeKey(key);
        byte[] wanted = Scramble(GetValueBytes(value));
        try { return SavedDataBytes.Unpack(savedDataBytes).Exists(file => file.Key == name && wanted.AsSpan().SequenceEqual(file.Value)); }
        catch (InvalidDataException) { return false; }
    }

    /// <summary>Keeps a copy as a replacement does, empties the store and switches saving off.</summary>
    public static void WipeUntilRestart() {
        KeepReplacedCopy(ReplacedFolderName);
        RemoveAllKeys();
        enableSave = false;
    }

    /// <summary>Runs saves that must reach the store even while saving is off.</summary>
    /// <param name="reloadKeys">After a replacement: otherwise the new index would name these keys alone.</param>
    public static void SaveForced(bool reloadKeys, Action saves) {
        bool wasEnabled = enableSave;
        enableSave = true;
        if (reloadKeys) ReloadInternalKeys();
        saves();
        CheckDirtyToSaveKeys();
        enableSave = wasEnabled;
    }

    private static byte[]? Pack(SafeFolder.Snapshot snapshot, string[] keys) {
        var files = new List<KeyValuePair<string, byte[]?>>();
        foreach (string name in keys.Select(EncodeKey).Prepend(keySavePath)) {
            if (!snapshot.TryRead(name, out byte[]? data)) return null;
            files.Add(new(name, data ?? []));
        }
        return SavedDataBytes.Pack(files);
    }

    /// <summary>The index comes first, and every key in it has a file.</summary>
    private static bool IsWholeStore(List<KeyValuePair<string, byte[]?>> files) {
        if (files is not [{ Key: keySavePath, Value: { } index }, ..]) return false;
        var names = files.Select(static file => file.Key).ToHashSet();
        return KeysIn(TextOf(index)).All(key => names.Contains(EncodeKey(key)));
    }

    private static void KeepReplacedCopy(string copyName) {
        if (dataCoderDirPath.Length == 0 || allKeys.Count == 0) return;
        CheckDirtyToSaveKeys();
        CopyTo(copyName, allKeys);
    }

    /// <summary>Without its index a store begins anew, under the same file names. What it held is copied before that overwrites it.</summary>
    private static void KeepUnlistedSave() {
        if (dataCoderDirPath.Length == 0 || allKeys.Any(static key => folder.Has(EncodeKey(key)))) return;
        folder.Flush();
        string[] keys = [.. Directory.GetFiles(dataCoderDirPath).Select(static file => DecodeKey(Path.GetFileName(file))).Where(IsKey)];
        if (keys.Length == 0) return;
        string path = dataCoderDirPath;
        try { path = CopyTo(ReplacedFolderName, keys); }
        catch (IOException error) { Log.Error(error.Message); }
        Log.Error($"the index of the saves is lost and the game begins anew; the old save lies in {path}");
    }

    /// <summary>Copies the values of the keys and writes an index for them, so that the folder is a store of its own.</summary>
    private static string CopyTo(string copyName, IReadOnlyCollection<string> keys) {
        string path = Path.Combine(Device.DataFolder, copyName);
        using var copy = new SafeFolder(path);
        copy.Clear();
        foreach (string name in keys.Select(EncodeKey)) {
            if (folder.Read(name) is { } data) copy.Put(name, data);
        }
        copy.Put(keySavePath, textEncoding.GetBytes(string.Join('|', keys)));
        if (!Directory.Exists(path) || !copy.Flush()) throw new IOException("the old save cannot be kept");
        return path;
    }
}
