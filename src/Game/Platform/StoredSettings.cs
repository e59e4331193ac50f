using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>
/// Small preferences of this device, such as volumes. They are no part of the player's progress and do not travel with it.
/// </summary>
public static class StoredSettings {
    private const string FileName = "settings.json";

    private static SafeFolder folder = new(path: null);
    private static JsonObject values = [];

    public static void Init() {
        Reset();
        if (Device.DataFolder.Length == 0) return;
        folder = new SafeFolder(Device.DataFolder + "/settings");
        if (folder.Read(FileName) is not { } bytes) return;
        if (Json.Parse(DataCoder.textEncoding.GetString(bytes)) is JsonObject stored) values = stored;
        else Log.Error($"{FileName} is damaged: the settings start anew");
    }

    /// <summary>Writes what is left and forgets everything.</summary>
    public static void Reset() {
        folder.Dispose();
        folder = new SafeFolder(path: null);
        values = [];
    }

    public static bool HasKey(string key) => values.ContainsKey(key);
    public static float GetFloat(string key, float otherwise = 0) => HasKey(key) ? new ToleranceJsonData(values[key]).AsFloat : otherwise;
    public static string GetString(string key, string otherwise = "") => HasKey(key) ? new ToleranceJsonData(values[key]).AsString : otherwise;

    public static void SetFloat(string key, float value) => Set(key, value);
    public static void SetString(string key, string value) => Set(key, value);

    public static void DeleteKey(string key) {
        if (values.Remove(key)) Write();
    }

    private static void Set(string key, JsonNode value) {
        values[key] = value;
        Write();
    }

    private static void Write() {
        folder.Put(FileName, DataCoder.textEncoding.GetBytes(Json.Text(values)));
        folder.Commit();
    }
}
