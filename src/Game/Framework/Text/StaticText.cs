using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>All texts that players read, in one language at a time.</summary>
public static class StaticText {
    private const string DefaultLanguage = "Default";
    private static string? nowUseLanguage;

    /// <summary>Labels are also built by workers, which ask for their texts.</summary>
    public static ConcurrentDictionary<string, string> Texts { get; } = [];
    public static HashSet<string> AllowedLanguages { get; } = [];
    /// <summary>The device's language by its English name.</summary>
    public static string SystemLanguage { get; private set; } = "";

    /// <summary>Writing it switches the language, if the files offer it or a default.</summary>
    public static string NowUseLanguage {
        get => nowUseLanguage ?? "";
        set {
            if (value == nowUseLanguage) return;
            if (!AllowedLanguages.Contains(value)) {
                if (!AllowedLanguages.Contains(DefaultLanguage)) return;
                value = DefaultLanguage;
            }
            ReloadTextByLanguage(value);
        }
    }

    public static void Init() {
        nowUseLanguage = null;
        SystemLanguage = Device.Language;
        Text.Translate = GetText;
        ReloadTextByLanguage(SystemLanguage);
        if (nowUseLanguage is null) ReloadTextByLanguage(DefaultLanguage);
    }

    public static void Reload() {
        if (NowUseLanguage.Length > 0) ReloadTextByLanguage(NowUseLanguage);
    }

    /// <summary>The text of an id. An unknown id gives an empty text, and an error line the first time.</summary>
    public static string GetText(string? textId) {
        if (string.IsNullOrEmpty(textId) || Texts.IsEmpty) return "";
        return Texts.GetOrAdd(textId, static id => {
            Log.Error($"there is no text '{id}'");
            return "";
        });
    }

    /// <summary>For texts that may rightly be missing.</summary>
    public static bool HasText(string textId) => Texts.GetValueOrDefault(textId, "").Length > 0;

    public static void ReloadTextByLanguage(string lang) {
        AllowedLanguages.Clear();
        Texts.Clear();
        string files = DataCoder.GetStringFromAssetsResources("text/atx_files") ?? "";
        foreach (string path in files.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries)) {
            if (HotFix.GetJsonFromSmartPath(path, HasLanguageColumn) is JsonObject { Count: > 0 } file) ReadFile(file, lang);
            else Resources.ReportError(path, 0, "no texts here");
        }
    }

    private static bool HasLanguageColumn(JsonNode file) =>
        file is JsonObject rows
            && rows.FirstOrDefault().Value is JsonObject columns
            && columns.Any(static column => column.Key is [>= 'A' and <= 'Z', ..]);

    // A column may serve several languages: "Chinese|ChineseSimplified". The first row tells which columns there are.
    private static void ReadFile(JsonObject file, string lang) {
        string? column = null;
        bool hasDefault = false;
        foreach (var (key, _) in file.First().Value as JsonObject ?? []) {
            foreach (string name in key.Split('|')) {
                if (name.Length == 0 || name[0] is < 'A' or > 'Z') continue;
                if (name == lang) column ??= key;
                hasDefault |= name == DefaultLanguage;
                AllowedLanguages.Add(name);
            }
        }
        if (hasDefault) column ??= DefaultLanguage;
        if (column is null) return;
        nowUseLanguage = lang;
        foreach (var (textId, row) in file) {
            string text = Json.Plain(row.TryGetValue(column));
            if (text is "" or "-" && hasDefault) text = Json.Plain(row.TryGetValue(DefaultLanguage));
            Texts[textId] = text;
        }
    }
}
