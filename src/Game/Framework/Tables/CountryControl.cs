namespace Lanternwood.Game;

/// <summary>Lets a group of countries have tables and texts of its own, file by file.</summary>
public static class CountryControl {
    private static Dictionary<string, CountryControlSet>? countrySets;

    public static void Init() => ReloadCountrySets();

    public static void ReloadCountrySets() {
        countrySets = [];
        var downloaded = HotFix.LocalVersion.IsLocalVersionFromPersistentDataPath
            ? IniReader.ReadFromFile(HotFix.CloudUsePath + "TableVersion.txt")
            : null;
        (downloaded ?? IniReader.ReadFromResource("table/TableVersion"))?.keyValues.ForEachInMap((group, section) => {
            foreach (string country in section["Country"].AsString.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries))
                countrySets.TryAdd(country, new(group, country));
            return true;
        });
    }

    /// <summary>"table/x" becomes "table/GROUP/x".</summary>
    public static string ConvertToCountryPath(string path, CountryControlSet set) => path.Insert(path.IndexOf('/') + 1, set.group + "/");

    public static string GetCountryTablePathFromResource(string path) =>
        CountryPath(path) is { } own && DataCoder.GetStringFromAssetsResources(own) is not null ? own : path;

    /// <summary>The same for a path that may have an extension; the answer has none.</summary>
    public static string GetCountryAssetsPathFromResource(string path) {
        int dot = path.LastIndexOf('.');
        return GetCountryTablePathFromResource(dot > 0 && dot > path.LastIndexOf('/') ? path[..dot] : path);
    }

    public static string GetCountryTablePathFromPersistentDataPath(string path) => DownloadedPath(path, ".json");
    public static string GetCountryAssetsPathFromPersistentDataPath(string path) => DownloadedPath(path, "");

    // Downloaded language files lie beside the tables.
    private static string DownloadedPath(string path, string extension) {
        if (path.StartsWith("text/", StringComparison.Ordinal)) path = "table/" + path["text/".Length..];
        return CountryPath(path) is { } own && File.Exists(HotFix.CloudSavePath + own + extension) ? own : path;
    }

    private static string? CountryPath(string path) {
        // Tables are read before this service has its turn in the start-up.
        if (countrySets is null) ReloadCountrySets();
        return countrySets!.TryGetValue(Device.Region, out var set) ? ConvertToCountryPath(path, set) : null;
    }
}
