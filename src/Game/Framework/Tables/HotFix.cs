using System.Text;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>
/// Which set of tables is in use, the built-in one or a newer one that was downloaded, and the texts of the latter. The other files
/// of this class, in Online/Updates, fetch new sets.
/// </summary>
public static partial class HotFix {
    private const string VersionFile = "TableVersion.txt";

    public static HotVersion LocalVersion { get; private set; } = new();
    /// <summary>Folder of everything downloaded, with a closing "/".</summary>
    public static string CloudSavePath => Device.DataFolder + "/HF/";
    /// <summary>Folder of the downloaded tables.</summary>
    public static string CloudUsePath => CloudSavePath + "table/";

    public static void Init() {
        CreateFolders();
        LocalVersion = ReloadResourceLocalVersion();
        if (!LocalVersion.IsAvailable) return;
        var downloaded = ReloadPersistentLocalVersion();
        if (downloaded.LeftVersionNumber != LocalVersion.LeftVersionNumber || downloaded <= LocalVersion) return;
        LocalVersion = downloaded;
        LocalVersion.IsLocalVersionFromPersistentDataPath = true;
    }

    public static HotVersion ReloadResourceLocalVersion() => VersionIn(IniReader.ReadFromResource("table/TableVersion"));
    public static HotVersion ReloadPersistentLocalVersion() => VersionInFolder(CloudUsePath);

    // Play does not need these folders, so a failure is only logged.
    private static void CreateFolders() {
        if (Device.DataFolder.Length == 0) return;
        foreach (string folder in (ReadOnlySpan<string>)["HF/table", "HF/table_back", "HF/unzip", "UA"]) {
            SafeFolder.TryCreateFolder(Path.Combine(Device.DataFolder, folder));
        }
    }

    private static HotVersion VersionInFolder(string folder) => VersionIn(IniReader.ReadFromFile(folder + VersionFile));

    private static HotVersion VersionIn(IniReader? ini) {
        string name = ini?.keyValues["Version"]["Version"].AsString ?? "";
        return name.Length > 0 ? new() { VersionName = name } : new();
    }

    /// <summary>A scrambled text below the download folder; none if there is no such file.</summary>
    public static string? GetTextFromPersistentDataPath(string filePath) {
        if (SafeFolder.ReadFile(CloudSavePath + filePath) is not { } file) return null;
        // Line feeds were put in between and do not count.
        var bytes = file.Where(static b => b != '\n').ToArray();
        for (int i = 0; i < bytes.Length; i++) bytes[i] = DataCoder.DecodeChar(bytes[i], i);
        return Encoding.UTF8.GetString(bytes);
    }

    public static JsonNode? GetJsonFromPersistentDataPath(string path) {
        if (GetTextFromPersistentDataPath(path + ".json") is not { } text) return null;
        var document = Json.Parse(text);
        if (document is null) Log.Error($"the downloaded {path} is no JSON");
        return document;
    }

    /// <summary>The downloaded text of a path with extension if downloaded tables are in use and have it, else the built-in one.</summary>
    public static string? GetTextFromSmartPath(string path) {
        string? text = LocalVersion.IsLocalVersionFromPersistentDataPath
            ? GetTextFromPersistentDataPath(CountryControl.GetCountryAssetsPathFromPersistentDataPath(path)) : null;
        return text ?? DataCoder.GetStringFromAssetsResources(CountryControl.GetCountryAssetsPathFromResource(path));
    }

    /// <summary>The same choice for a document, whose path has no extension; a damaged download leaves the built-in one in use.</summary>
    public static JsonNode? GetJsonFromSmartPath(string path, Predicate<JsonNode>? isUsable = null) {
        if (LocalVersion.IsLocalVersionFromPersistentDataPath
            && GetJsonFromPersistentDataPath(CountryControl.GetCountryTablePathFromPersistentDataPath(path)) is { } downloaded) {
            if (isUsable?.Invoke(downloaded) ?? true) return downloaded;
            Log.Error($"the downloaded {path} has the wrong form");
        }
        return DataCoder.GetJsonFromAssetsResources(CountryControl.GetCountryTablePathFromResource(path));
    }
}
