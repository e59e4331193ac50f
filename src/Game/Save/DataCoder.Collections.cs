namespace Lanternwood.Game;

// Collections under one key each, written and read whole.
public static partial class DataCoder {
    public static void SaveList<T>(string key, List<T>? value) => SaveCollection(key, value);
    public static void SaveHashSet<T>(string key, HashSet<T>? value) => SaveCollection(key, value);
    public static void SaveDict<K, V>(string key, Dictionary<K, V>? value) where K : notnull => SaveCollection(key, value);
    public static void SaveSortedDict<K, V>(string key, SortedDictionary<K, V>? value) where K : notnull => SaveCollection(key, value);

    public static List<T>? LoadList<T>(string key) => LoadValue<List<T>>(key);
    public static HashSet<T>? LoadHashSet<T>(string key) => LoadValue<HashSet<T>>(key);
    public static Dictionary<K, V>? LoadDict<K, V>(string key) where K : notnull => LoadValue<Dictionary<K, V>>(key);
    public static SortedDictionary<K, V>? LoadSortedDict<K, V>(string key) where K : notnull => LoadValue<SortedDictionary<K, V>>(key);

    /// <summary>What cannot be written leaves the earlier save as it is.</summary>
    private static void SaveCollection<T>(string key, T? value) where T : class {
        try { SaveValue(key, value); }
        catch (ArgumentException error) { Log.Exception(error, key); }
    }
}
