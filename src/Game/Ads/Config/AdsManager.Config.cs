namespace Lanternwood.Game;

// The four tables, built in or as a server sent them during an earlier run of the game.
partial class AdsManager {
    public const string tableScenePath = "table/ads_scene", tableGroupPath = "table/ads_group";
    public const string tableUnitsPath = "table/ads_units", tableSettingsPath = "table/ads_setting";
    private const string ServerScenesKey = "ads_scene.server", ServerGroupsKey = "ads_group.server", ServerUnitsKey = "ads_units.server";
    private const string ServerVersionKey = "ads_setting.server", ServerArgsKey = "ads_args.server";
    private const int CopiesPerUnit = 100;

    private static readonly Dictionary<string, AdsScene> m_adsScene = [];
    private static readonly Dictionary<int, AdsQueue> m_adsQueueGroup = [];
    private static readonly Dictionary<int, AdsUnit> m_adsUnits = [];
    /// <summary>The copies of one placement, one for each queue that lists it. They change their state together.</summary>
    private static readonly Dictionary<string, List<AdsUnit>> m_adsPlacementUnits = [];
    private static AdsSetting m_adsSetting = new();

    public static AdsSetting GetAdsSetting() => m_adsSetting;
    public static int GetAdsControlVersion() => m_adsSetting.controlVersion;
    public static string GetAdsSettingExtraArgs(string key) => m_adsSetting.extraArgs.GetValueOrDefault(key, "");

    public static AdsScene? GetAdsScene(string sceneId) => m_adsScene.GetValueOrDefault(sceneId);
    public static AdsQueue? GetQueue(int queueId) => m_adsQueueGroup.GetValueOrDefault(queueId);
    public static AdsQueue? GetAdsQueue(string sceneId) => GetAdsScene(sceneId) is { queueID: > 0 } scene ? GetQueue(scene.queueID) : null;
    public static AdsUnit? GetAdsUnit(int unitId) => m_adsUnits.GetValueOrDefault(unitId);
    public static List<AdsUnit>? GetPlacementUnits(string placementId) => m_adsPlacementUnits.GetValueOrDefault(placementId);

    public static void ReloadStaticInfos() {
        m_adsScene.Clear();
        m_adsQueueGroup.Clear();
        m_adsUnits.Clear();
        m_adsPlacementUnits.Clear();
        LoadNoAds();
        m_isAdsMuted.Reload(defaultValue: false);
        ReloadSettingInfo();
        foreach (var row in Rows(tableScenePath, ServerScenesKey)) {
            var scene = new AdsScene(row["id"].AsString, QueueOfChannel(row["queueID"].AsString));
            m_adsScene[scene.id] = scene;
        }
        foreach (var queue in Rows(tableGroupPath, ServerGroupsKey).Select(AdsQueue.Read)) m_adsQueueGroup[queue.id] = queue;
        CopyUnitsIntoQueues([.. Rows(tableUnitsPath, ServerUnitsKey).Select(AdsUnit.Read)]);
        foreach (var copies in m_adsUnits.Values.Where(static unit => !unit.IsPlaceholder).GroupBy(static unit => unit.placementID))
            m_adsPlacementUnits[copies.Key] = [.. copies];
    }

    public static void ReloadSettingInfo() {
        var row = Members(DataCoder.GetJsonFromAssetsResources(tableSettingsPath)).FirstOrDefault().Value;
        m_adsSetting = new() { versionNeed = row["versionNeed"].AsInt, version = row["version"].AsInt, controlVersion = row["controlVersion"].AsInt };
        if (DataCoder.LoadList<int>(ServerVersionKey) is [var versionNeed, var version, var controlVersion] && version >= m_adsSetting.version)
            m_adsSetting = new() { versionNeed = versionNeed, version = version, controlVersion = controlVersion, fromServerInfo = true };
        string? serverArgs = DataCoder.LoadValue<string>(ServerArgsKey);
        m_adsSetting.RefreshAdsSettingWithExtraArgsStr(string.IsNullOrEmpty(serverArgs) ? row["extraArgs"].AsString : serverArgs);
    }

    private static IEnumerable<ToleranceJsonData> Rows(string tablePath, string serverKey) {
        var table = m_adsSetting.fromServerInfo
            ? Json.Parse(DataCoder.LoadValue<string>(serverKey))
            : DataCoder.GetJsonFromAssetsResources(tablePath);
        return Members(table).Select(static member => member.Value);
    }

    private static List<(string Key, ToleranceJsonData Value)> Members(ToleranceJsonData map) {
        var members = new List<(string, ToleranceJsonData)>();
        map.ForEachInMap((key, value) => {
            members.Add((key, value));
            return true;
        });
        return members;
    }

    /// <summary>A number, or one for each channel: "store:4;Default:2".</summary>
    private static int QueueOfChannel(string text) {
        VekUtils.SplitAndSetChannelString(ref text);
        return text.TryParseTo<int>();
    }

    /// <summary>Each queue gets a copy of its own of each unit that it lists: unit 7 becomes 700, 701 and so on.</summary>
    private static void CopyUnitsIntoQueues(List<AdsUnit> templates) {
        var placeholder = new AdsUnit();
        m_adsUnits[placeholder.id] = placeholder;
        var copyCounts = new Dictionary<int, int>();
        foreach (var queue in m_adsQueueGroup.Values) {
            var copies = new Dictionary<int, AdsUnit> { [placeholder.id] = placeholder };
            foreach (int id in queue.adsUnitsIDs) {
                if (!copies.ContainsKey(id) && templates.Find(unit => unit.id == id) is { } template) copies[id] = NewCopy(template, queue);
                if (copies.TryGetValue(id, out var copy)) queue.adsUnitsInfos.Add(copy);
            }
        }

        AdsUnit NewCopy(AdsUnit template, AdsQueue queue) {
            int number = copyCounts.GetValueOrDefault(template.id);
            copyCounts[template.id] = number + 1;
            var copy = template.Clone();
            copy.id = template.id * CopiesPerUnit + number;
            copy._queueID = queue.id;
            m_adsUnits.TryAdd(copy.id, copy);
            return copy;
        }
    }
}
