using System.Buffers.Binary;
using System.Text;

namespace Lanternwood.Game;

/// <summary>
/// The save store: one scrambled file per key in the folder "DC", and an index that alone decides which keys there are. Saves
/// take effect at once and reach the disk in the background, all of a frame together. Without a data folder everything stays in
/// memory.
/// </summary>
public static partial class DataCoder {
    public const string FolderName = "DC";
    private const string keySavePath = "D_CKF_", keySavePathBackup = "_-E-";
    // A damaged length must not allocate gigabytes.
    private const int LongestValue = 64 << 20;

    private static readonly HashSet<string> allKeys = [];
    private static SafeFolder folder = new(path: null);
    private static bool saveKeyDirty, started;

    public static readonly Encoding textEncoding = new UTF8Encoding(false);

    /// <summary>While off, saves are refused; loads and removals go on.</summary>
    public static bool enableSave = true;

    /// <summary>False while changes wait for the disk; after the last flush that means that they are lost.</summary>
    public static bool IsAllWritten => folder.IsAllWritten;

    /// <summary>The save folder with a slash at its end.</summary>
    public static string dataCoderDirPath { get; private set; } = "";

    /// <summary>Opens the store in the app's data folder. Further calls change nothing.</summary>
    public static void Init() {
        Loop.Exiting -= End;
        Loop.Exiting += End;
        if (started) return;
        started = true;
        enableSave = true;
        saveKeyDirty = false;
        if (Device.DataFolder.Length == 0) Log.Warning("no data folder: progress is kept in memory only");
        else {
            dataCoderDirPath = $"{Device.DataFolder}/{FolderName}/";
            folder = new SafeFolder($"{Device.DataFolder}/{FolderName}");
        }
        ReloadInternalKeys();
        KeepUnlistedSave();
    }

    /// <summary>Writes what is left and forgets everything, as the end of the process does.</summary>
    public static void Reset() {
        CheckDirtyToSaveKeys();
        folder.Dispose();
        folder = new SafeFolder(path: null);
        allKeys.Clear();
        boundValues.Clear();
        dataCoderDirPath = "";
        saveKeyDirty = started = false;
        enableSave = true;
        DynamicGroup.Reset();
    }

    private static void End() {
        ReportUnsavedChanges();
        Flush();
    }

    /// <summary>Waits until everything saved so far is on the disk.</summary>
    public static void Flush() {
        CheckDirtyToSaveKeys();
        if (!folder.Flush()) Log.Error("the last progress could not be written");
    }

    /// <summary>False, and nothing changes, while saving is off or when the key is no legal file name.</summary>
    public static bool SaveToEncodeBytes(string key, byte[] bytes) {
        if (!enableSave) return false;
        if (!IsKey(key)) {
            Log.Error($"'{key}' cannot be a save key");
            return false;
        }
        folder.Put(EncodeKey(key), Scramble(bytes));
        AddInternalKey(key);
        return true;
    }

    /// <summary>None for an absent key and for an empty value. What is missing of a file cut short reads as zeros.</summary>
    public static byte[]? LoadFromEncodeBytes(string key) {
        if (!allKeys.Contains(key)) return null;
        byte[]? file = folder.Read(EncodeKey(key));
        int length = file?.Length >= 4 ? BinaryPrimitives.ReadInt32LittleEndian(file) : -1;
        if (length == 0 && file!.Length == 4) return null;
        if (!IsWhole(file)) Log.Error($"the saved value of '{key}' is missing or damaged");
        // Nothing ever follows a value, so with more bytes than announced the length itself is wrong.
        if (length is < 0 or > LongestValue || file!.Length - 4 > length) return null;
        byte[] value = new byte[length];
        Unscramble(file.AsSpan(4, Math.Min(length, file!.Length - 4)), value);
        return value;
    }

    /// <summary>The key's file is there and as long as it says.</summary>
    public static bool IsWhole(string key) => allKeys.Contains(key) && IsWhole(folder.Read(EncodeKey(key)));
    public static bool HasKey(string key) => allKeys.Contains(key);
    public static HashSet<string> GetAllKeys() => allKeys;

    public static void RemoveKey(string key) {
        if (!DeleteInternalKey(key)) return;
        folder.Delete(EncodeKey(key));
    }

    /// <summary>Empties the store and its folder.</summary>
    public static void RemoveAllKeys() {
        allKeys.Clear();
        // An index still to be written would be that of the old keys.
        saveKeyDirty = false;
        folder.Clear();
    }

    public static void AddInternalKey(string key) => saveKeyDirty |= allKeys.Add(key);

    /// <summary>Ends a frame's saves: writes the index when it changed and hands all over to the disk.</summary>
    public static void CheckDirtyToSaveKeys() {
        if (saveKeyDirty) {
            saveKeyDirty = false;
            if (allKeys.Count == 0) {
                RemoveFile(keySavePath);
                RemoveFile(keySavePathBackup);
            }
            else {
                string keys = string.Join('|', allKeys);
                WriteStringToFile(keys, keySavePath);
                WriteStringToFile(keys, keySavePathBackup);
            }
        }
        folder.Commit();
    }

    public static void ReloadInternalKeys() {
        // Keys of this very frame are not in the written index yet.
        CheckDirtyToSaveKeys();
        DynamicGroup.Reset();
        allKeys.Clear();
        string keys = GetStringFromFile(keySavePath) ?? "";
        string backup = GetStringFromFile(keySavePathBackup) ?? "";
        allKeys.UnionWith(KeysIn(keys.Length > 0 ? keys : backup));
        if (keys == backup) return;
        // A store that came from the cloud has no backup yet.
        if (backup.Length == 0) WriteStringToFile(keys, keySavePathBackup);
        else Log.Error($"the index of the saves, {keySavePath}, is missing or damaged");
        if (keys.Length == 0 || backup.Length == 0) return;
        // Both are always written together. Where they differ, every key of either that has a file is kept.
        allKeys.UnionWith(KeysIn(backup));
        allKeys.RemoveWhere(static key => !folder.Has(EncodeKey(key)));
        saveKeyDirty = true;
    }

    public static bool WriteStringToFile(string str, string fileRelativePath) {
        if (!SafeFolder.IsFileName(fileRelativePath)) return false;
        folder.Put(fileRelativePath, textEncoding.GetBytes(str));
        return true;
    }

    public static string? GetStringFromFile(string fileRelativePath) => folder.Read(fileRelativePath) is { } bytes ? TextOf(bytes) : null;

    public static void RemoveFile(string filePath) => folder.Delete(filePath);

    private static bool IsWhole(byte[]? file) => file?.Length >= 4 && file.Length == 4L + BinaryPrimitives.ReadInt32LittleEndian(file);

    private static bool DeleteInternalKey(string key) {
        bool known = allKeys.Remove(key);
        saveKeyDirty |= known;
        return known;
    }

    private static string TextOf(byte[] file) => textEncoding.GetString(file).TrimStart('\uFEFF');

    private static IEnumerable<string> KeysIn(string index) => index.Split('|').Where(IsKey);

    private static bool IsKey(string key) {
        string name = EncodeKey(key);
        return name is not (keySavePath or keySavePathBackup) && SafeFolder.IsFileName(name);
    }
}
