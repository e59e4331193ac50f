using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>Named values in one JSON file that is written safely at every change. Without a folder they stay in memory.</summary>
public sealed class SettingsFile : IDisposable {
    private const string FileName = "settings.json";

    private readonly SafeFolder folder;
    private readonly JsonObject values = [];

    public SettingsFile(string? path) {
        folder = new SafeFolder(path);
        if (folder.Read(FileName) is not { } bytes) return;
        if (Json.Parse(DataCoder.textEncoding.GetString(bytes)) is JsonObject stored) values = stored;
        else Log.Error($"{path}/{FileName} is damaged: these settings start anew");
    }

    public bool Has(string key) => values.ContainsKey(key);
    public ToleranceJsonData Get(string key) => values[key];

    public void Set(string key, JsonNode value) {
        values[key] = value;
        Write();
    }

    public void Delete(string key) {
        if (values.Remove(key)) Write();
    }

    public bool Flush() => folder.Flush();
    public void Dispose() => folder.Dispose();

    private void Write() {
        folder.Put(FileName, DataCoder.textEncoding.GetBytes(Json.Text(values)));
        folder.Commit();
    }
}
