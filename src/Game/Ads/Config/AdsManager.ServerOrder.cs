using System.Text.Json.Nodes;

namespace Lanternwood.Game;

// The ad order of the configuration server. It is saved for the next start; the running game keeps the tables it began with.
partial class AdsManager {
    private const int OrderTimeoutSeconds = 20;

    private static readonly AutoSaveValue<long> m_serverBitwiseVersion = new("AM_SBV");
    private static int m_serverControlVersion;

    public static bool m_inRequireServerAds { get; private set; }
    /// <summary>The last request got a readable reply.</summary>
    public static bool m_lastRequireServerResult { get; private set; }

    public static int GetServerControlVersion() => m_serverControlVersion != 0 ? m_serverControlVersion : m_adsSetting.controlVersion;
    public static bool CheckServerBitwiseVersionContain(int code) => (m_serverBitwiseVersion.Value >> (code & 31) & 1) != 0;

    public static void RequireServerAdsOrder() {
        if (m_inRequireServerAds) return;
        m_inRequireServerAds = true;
        var form = new Dictionary<string, string> { ["gameId"] = SDKManager.SDKSettings.AppIDWithPlatform, ["table"] = "5" };
        VekServerArgs.DownloadBaseData("advertisA.json", form, OnOrderReply, OrderTimeoutSeconds);
    }

    private static void OnOrderReply(CorvaneHttpResponse reply) {
        m_inRequireServerAds = false;
        m_lastRequireServerResult = !reply.IsHttpError && reply.resultCode != CorvaneHttpResponse.NotJson;
        if (reply.IsHttpError) Log.Message("AdsManager: Server request failed!");
        else if (!m_lastRequireServerResult) Log.Message("AdsManager: Server json parse failed!");
        else if (reply.data.HasError) Log.Message("AdsGroupController: Request order failed!");
        else {
            Log.Message("AdsManager: Request order succeed!");
            if (!reply.data["version"].HasError) TakeOrder(reply.data);
        }
    }

    private static void TakeOrder(ToleranceJsonData order) {
        string[] numbers = order["version"].AsString.Split(',');
        int versionNeed = numbers.ElementAtOrDefault(0).TryParseTo<int>();
        int version = numbers.ElementAtOrDefault(1).TryParseTo<int>();
        m_serverControlVersion = numbers.ElementAtOrDefault(2).TryParseTo<int>();
        long bits = numbers.ElementAtOrDefault(3).TryParseTo<long>();
        if (bits != m_serverBitwiseVersion.Value) m_serverBitwiseVersion.Value = bits;
        if (!order["two"].HasError) SaveServerAdsArgs(order["two"]);
        int current = m_adsSetting.version;
        if (current < versionNeed) Log.Message($"AdsManager: Server version need {versionNeed}, but this version is {current}, exit!");
        else if (version < current) Log.Message($"AdsGroupController: Server version is {version}, but this version is higher {current}, exit!");
        else if (order["four"].HasError) return;
        else if (order["thr"].HasError || order["one"].HasError) DeleteServerAdsInfos();
        else {
            SaveServerAdsGroup(order["four"]);
            SaveServerAdsUnits(order["thr"]);
            SaveServerAdsScene(order["one"]);
            SaveServerAdsVersion(versionNeed, version, m_serverControlVersion);
        }
    }

    public static void SaveServerAdsGroup(ToleranceJsonData groups) {
        var table = new JsonObject();
        foreach (var (id, group) in Members(groups)) {
            var row = ObjectIn(group["keydata"].AsString);
            string order = group["idData"].AsString.Replace(',', '|');
            row["id"] = id;
            row["type"] = group["state"].AsString;
            row["order"] = order.EndsWith('|') ? order[..^1] : order;
            if (new ToleranceJsonData(row)["subQueue"].AsInt == 0) row["subQueue"] = 1;
            table[id] = row;
        }
        DataCoder.SaveValue(ServerGroupsKey, table.ToJsonString());
    }

    /// <summary>Each is its name, a comma and a JSON object.</summary>
    public static void SaveServerAdsUnits(ToleranceJsonData units) {
        var table = new JsonObject();
        foreach (var (id, unit) in Members(units)) {
            if (unit.AsString.Split(',', 2) is not [var name, var fields]) continue;
            var row = ObjectIn(fields);
            if (new ToleranceJsonData(row)["type"].AsInt == 0) continue;
            row["id"] = id;
            row["name"] = name;
            table[id] = row;
        }
        DataCoder.SaveValue(ServerUnitsKey, table.ToJsonString());
    }

    /// <summary>Each is its name, a comma and its queue.</summary>
    public static void SaveServerAdsScene(ToleranceJsonData scenes) {
        var table = new JsonObject();
        foreach (var (_, scene) in Members(scenes)) {
            if (scene.AsString.Split(',', StringSplitOptions.RemoveEmptyEntries) is not [var id, .. var rest]) continue;
            table[id] = new JsonObject { ["id"] = id, ["queueID"] = rest.FirstOrDefault("0") };
        }
        DataCoder.SaveValue(ServerScenesKey, table.ToJsonString());
    }

    public static void SaveServerAdsArgs(ToleranceJsonData args) => DataCoder.SaveValue(ServerArgsKey, Members(args).FirstOrDefault().Value.AsString);

    public static void SaveServerAdsVersion(int versionNeed, int version, int controlVersion) =>
        DataCoder.SaveList<int>(ServerVersionKey, [versionNeed, version, controlVersion]);

    /// <summary>The next start uses the built-in tables. The extra arguments stay.</summary>
    public static void DeleteServerAdsInfos() {
        foreach (string key in (string[])[ServerVersionKey, ServerGroupsKey, ServerUnitsKey, ServerScenesKey]) DataCoder.RemoveKey(key);
    }

    private static JsonObject ObjectIn(string text) => Json.Parse(text) as JsonObject ?? [];
}
