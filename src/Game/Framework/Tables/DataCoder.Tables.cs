using System.Text.Json.Nodes;

namespace Lanternwood.Game;

// Tables: one JSON object, a member per row, in it a member per cell.
public static partial class DataCoder {
    /// <summary>Fills the map anew, in the order of the document. The first cell or key that cannot be read ends it with an error.</summary>
    public static void ReloadDictFromJsonDataGroup<K, T>(Dictionary<K, T> infos,
        JsonNode jsonData, Func<FieldLoadProgressInfo, bool>? onFieldLoad = null)
        where K : notnull where T : new() {
        infos.Clear();
        bool isStrId = typeof(K) == typeof(string);
        // The row type's own fields come before those it inherits.
        var fields = Records.FieldsOf(typeof(T)).Where(f => f.DeclaringType == typeof(T) || !f.IsPrivate)
            .GroupBy(f => f.DeclaringType).Reverse().SelectMany(f => f).ToArray();
        var names = fields.Select(f => f.Name).ToHashSet();
        var progress = new FieldLoadProgressInfo();
        foreach (var (key, row) in jsonData.AsObject()) {
            var info = new T();
            infos.Add((K)ConvertStringToUniversalValue(key, typeof(K)), info);
            progress.ObjectInstance = info;
            if (row is JsonObject cells) {
                foreach (var field in fields) {
                    if (!cells.TryGetPropertyValue(field.Name, out var cell) || cell is null) continue;
                    (progress.NowFieldInfo, progress.TableKey, progress.TableValue) = (field, field.Name, Json.Plain(cell));
                    if (onFieldLoad?.Invoke(progress) != true) progress.AutoSetTableValueToFieldInfo(isStrId);
                }
                progress.NowFieldInfo = null;
                foreach (var (column, cell) in cells) {
                    if (onFieldLoad is null || cell is null || names.Contains(column)) continue;
                    (progress.TableKey, progress.TableValue) = (column, Json.Plain(cell));
                    onFieldLoad(progress);
                }
            }
            onFieldLoad?.Invoke(new() { ObjectInstance = info, IsFinished = true });
        }
    }

    public static void ReloadIntDictFromJsonDataGroup<T>(Dictionary<int, T> infos,
        JsonNode jsonData, Func<FieldLoadProgressInfo, bool>? onFieldLoad = null)
        where T : new() => ReloadDictFromJsonDataGroup(infos, jsonData, onFieldLoad);
    public static void ReloadStringDictFromJsonDataGroup<T>(Dictionary<string, T> infos,
        JsonNode jsonData, Func<FieldLoadProgressInfo, bool>? onFieldLoad = null)
        where T : new() => ReloadDictFromJsonDataGroup(infos, jsonData, onFieldLoad);

    public static Dictionary<int, T>? GetIntDictFromAssetsResourcesJson<T>(string path, Func<FieldLoadProgressInfo, bool>? onFieldLoad = null)
        where T : new() => DictFromResource<int, T>(path, onFieldLoad);
    public static Dictionary<string, T>? GetStringDictFromAssetsResourcesJson<T>(string path, Func<FieldLoadProgressInfo, bool>? onFieldLoad = null)
        where T : new() => DictFromResource<string, T>(path, onFieldLoad);

    private static Dictionary<K, T>? DictFromResource<K, T>(string path,
        Func<FieldLoadProgressInfo, bool>? onFieldLoad) where K : notnull where T : new() {
        if (GetJsonFromAssetsResources(path) is not { } document) return null;
        var infos = new Dictionary<K, T>();
        ReloadDictFromJsonDataGroup(infos, document, onFieldLoad);
        return infos;
    }
}
