using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>The table of one row type. Play never changes it; a reload brings new row objects.</summary>
public static class StaticGroup<T> where T : StaticInfo, new() {
    public static bool HasReloaded { get; private set; }
    /// <summary>Whether the table was last read with texts as ids.</summary>
    public static bool IsStrId { get; private set; }

    /// <summary>All rows in the order of the table.</summary>
    public static Dictionary<int, T> Infos { get; } = [];
    public static Dictionary<string, T> StrIdInfos { get; } = [];

    /// <summary>The row type's own table.</summary>
    public static string Path => TableAttribute.Of(typeof(T)).Path;

    private static bool isReadAhead;

    // Last of the static fields: it notes the first values of those above.
    private static readonly bool enlisted = Statics.Enlist(typeof(StaticGroup<T>));

    /// <summary>Reads a large table on any thread, so that the next reload finds it done.</summary>
    public static void ReadAhead() => isReadAhead = Reload();

    /// <summary>Reads the row type's own table; false if there is none or it is empty.</summary>
    public static bool Reload(bool mayBeDownloaded = true) {
        if (isReadAhead) {
            isReadAhead = false;
            return true;
        }
        bool hasTextIds = TableAttribute.Of(typeof(T)).HasTextIds;
        return mayBeDownloaded ? ReloadFromJsonFile(Path, hasTextIds) : ReloadFromLocalJsonFile(Path, hasTextIds);
    }

    /// <summary>Reads the downloaded table if there is one, else the built-in one; false if there is none or it is empty.</summary>
    public static bool ReloadFromJsonFile(string path, bool asStrId = false) {
        if (HotFix.LocalVersion.IsLocalVersionFromPersistentDataPath) {
            string downloaded = CountryControl.GetCountryTablePathFromPersistentDataPath(path);
            // A bad download must not keep the game from starting as long as it brought its own table along.
            try {
                if (HotFix.GetJsonFromPersistentDataPath(downloaded) is { } document) return Fill(document, asStrId);
            }
            catch (Exception error) { Log.Exception(error, downloaded); }
        }
        return ReloadFromLocalJsonFile(path, asStrId);
    }

    public static bool ReloadFromLocalJsonFile(string path, bool asStrId = false) {
        string file = CountryControl.GetCountryTablePathFromResource(path);
        if (DataCoder.GetJsonFromAssetsResources(file) is not { } document) return false;
        try { return Fill(document, asStrId); }
        catch (Exception error) {
            // With the rows before the wrong one the game can go on.
            string last = (asStrId ? StrIdInfos.Keys.LastOrDefault() : Infos.Keys.LastOrDefault().ToString()) ?? "";
            string text = DataCoder.GetStringFromAssetsResources(file)!;
            int line = text.AsSpan(0, Math.Max(text.IndexOf($"\"{last}\":", StringComparison.Ordinal), 0)).Count('\n') + 1;
            Resources.ReportError(file + ".json", line, $"the table ends at row '{last}': {error.Message}");
            return (asStrId ? StrIdInfos.Count : Infos.Count) > 0;
        }
    }

    public static T? GetStaticInfoById(int id) => Infos.GetValueOrDefault(id);
    public static T? GetStaticInfoById(string id) => StrIdInfos.GetValueOrDefault(id);

    private static bool Fill(JsonNode document, bool asStrId) {
        HasReloaded = true;
        IsStrId = asStrId;
        if (asStrId) DataCoder.ReloadDictFromJsonDataGroup(StrIdInfos, document, OfferCellToRow);
        else DataCoder.ReloadDictFromJsonDataGroup(Infos, document, OfferCellToRow);
        return (asStrId ? StrIdInfos.Count : Infos.Count) > 0;
    }

    private static bool OfferCellToRow(FieldLoadProgressInfo progress) => ((T)progress.ObjectInstance!).OnFieldLoadProgress(progress);
}
