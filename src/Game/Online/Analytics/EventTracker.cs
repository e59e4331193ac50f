using System.Globalization;
using static Lanternwood.Game.EventTrackerPlatform;

namespace Lanternwood.Game;

/// <summary>
/// Where every subsystem reports analytics. It passes reports on to the services that have keys, counts start days and ads, and
/// turns some counts into milestones. A milestone fires only when it is hit exactly.
/// </summary>
public static class EventTracker {
    private const string StartDays = "_ET_1", VideosToday = "_ET_5", PagesToday = "_ET_6";
    private const int NoReYunEvent = 0, LastReYunEvent = 12;
    private const float ChinaHours = 8, PacificHours = -8;

    // Each milestone with the number of its ReYun event.
    private static readonly Dictionary<int, int> levelMilestones =
        new() { [1] = 0, [3] = 10, [5] = 0, [7] = 0, [10] = 11, [15] = 0, [20] = 0, [30] = 0, [50] = 12 };
    private static readonly Dictionary<int, int> stageMilestones =
        new() { [1] = 0, [3] = 0, [5] = 0, [7] = 0, [10] = 8, [15] = 0, [20] = 0, [30] = 9, [50] = 0 };
    private static readonly Dictionary<int, int> lookMilestones = new() { [3] = 0, [6] = 0, [8] = 0, [12] = 4, [18] = 0, [25] = 0, [30] = 5 };
    private static readonly Dictionary<int, int> clickMilestones = new() { [1] = 0, [3] = 6, [5] = 0, [10] = 7, [20] = 0 };
    private static readonly Dictionary<int, (string Name, int ReYunEvent)> dayMilestones = new() {
        [2] = ("Login_Next_Day", 1),
        [3] = ("Login_Three_Day", 2),
        [7] = ("Login_Seven_Day", 3),
    };

    private static readonly UniPair<string, int> videoShows = new("_ET_7", 0), pageShows = new("_ET_8", 0);
    private static readonly UniPair<string, int> videoClicks = new("_ET_2", 0), pageClicks = new("_ET_3", 0);
    /// <summary>The highest that have passed the milestone check.</summary>
    private static readonly UniPair<string, int> checkedLevel = new("_ET_11", 0), checkedStage = new("_ET_12", 0);
    private static readonly UniPair<string, HashSet<string>> trackedPoints = new("_ET_9", []);
    private static readonly AutoSaveValue<int> highestLevel = new("_ET_HL");
    private static readonly AutoSaveValue<bool> isFirstSetUp = new("_ET_ISF", defaultValue: true);
    private static bool isInit, trackFirstActive;

    /// <summary>Every event with its value, whether or not a service listens.</summary>
    public static event Action<string, string?>? Tracked;
    /// <summary>The attribution service's conversion data, a JSON object.</summary>
    public static event Action<string>? OnAFReceiveConversionDataEvent;

    public static int TotalActiveDays => DayImpression.GetDayImpressionsCount(StartDays);
    /// <summary>1 on the day of the first start.</summary>
    public static int DaysSinceFirstActive => DayImpression.GetDaysSinceFirstImpression(StartDays);
    public static float PayMoney => VekUserInfo.PayValue;
    public static int AdsVideoShowCountToday => DayImpression.GetTodaySubImpressions(VideosToday);
    public static int AdsPageShowCountToday => DayImpression.GetTodaySubImpressions(PagesToday);
    public static int TotalAdsVideoShow => videoShows.Value;
    public static int TotalAdsPageShow => pageShows.Value;
    public static int TotalAdsVideoClick => videoClicks.Value;
    public static int TotalAdsPageClick => pageClicks.Value;

    public static void Init() {
        if (isInit) return;
        isInit = true;
        AFControlInfo.Init();
        InitPlatforms();
        ReloadNeededSave(resetSaveFirst: false);
        if (isFirstSetUp.Value) isFirstSetUp.Value = false;
    }

    public static void ReloadNeededSave(bool resetSaveFirst) {
        if (resetSaveFirst) {
            highestLevel.Reload(0);
            trackedPoints.Value = [];
        }
        trackedPoints.Load();
        foreach (var counter in (ReadOnlySpan<UniPair<string, int>>)[videoShows, pageShows, videoClicks, pageClicks, checkedLevel, checkedStage]) {
            if (resetSaveFirst) counter.Value = 0;
            counter.Load();
        }
        OnStartGame();
    }

    /// <summary>Any of them.</summary>
    public static bool IsPlatformAvailable(EventTrackerPlatform platform) => (AnalyticsServices.Available & platform) != 0;
    public static bool IsAFConversionDataAvailable() => IsPlatformAvailable(Potting | AppsFlyer);
    public static bool RefreshFacebookInitStatus() => IsPlatformAvailable(Facebook);
    public static string? TryGetDeviceFromAForTD() => IsPlatformAvailable(TalkingData) ? DeviceSecrets.GetOrCreate(nameof(TalkingData)) : null;
    public static void triggerAFReceiveConversionDataEvent(string conversionData) => OnAFReceiveConversionDataEvent?.Invoke(conversionData);

    public static void TrackEvent(string eventName) => Send(eventName, label: null, parameters: null);
    public static void TrackEvent(string eventName, string value) => Send(eventName, value, $"{eventName}={value}");

    public static void TrackEvent(string eventName, IReadOnlyDictionary<string, object> keyValues) {
        string pairs = string.Join(", ", keyValues.Select(static pair => $"{pair.Key}={pair.Value}"));
        Send(eventName, pairs, pairs);
    }

    /// <summary>A step on the player's way through the game; false if it is reported only once and was before.</summary>
    public static bool TrackPoint(string pointName, bool onlyTrackOnce, bool needCountryFlag) {
        if (onlyTrackOnce) {
            if (!trackedPoints.Value.Add(pointName)) return false;
            trackedPoints.Save();
        }
        TrackEvent("Point", needCountryFlag ? $"{SDKManager.GetCountryShortName()}-{pointName}" : pointName);
        return true;
    }

    public static bool HasTrackedPoint(string pointName, bool partOfName = false) =>
        partOfName ? trackedPoints.Value.Any(point => point.Contains(pointName)) : trackedPoints.Value.Contains(pointName);

    public static void TrackPlayerLevel(int level) {
        if (highestLevel.Value < level) highestLevel.Value = level;
        AnalyticsServices.Call(友盟, $"user level {level}");
        AnalyticsServices.Call(TalkingData, $"account level {level}");
        if (Raise(checkedLevel, level)) TrackMilestone(levelMilestones, level, "Level_Achieve_");
    }

    public static void TrackStageStart(string stageName) => TrackStage("stage_start", stageName, "level start", $"mission begin {stageName}");

    public static void TrackStageFailed(string stageName, string failReason) =>
        TrackStage("stage_failed", stageName, "level fail", $"mission failed {stageName} {failReason}");

    public static void TrackStageSuccess(string stageName) {
        TrackStage("stage_success", stageName, "level finish", $"mission completed {stageName}");
        int stage = TryGetStageFromStageString(stageName);
        if (Raise(checkedStage, stage)) TrackMilestone(stageMilestones, stage, "Through_Stage_");
    }

    /// <summary>The room of "E-3-12" is 12; 0 if the name does not end in a number.</summary>
    public static int TryGetStageFromStageString(string stageName) =>
        stageName.Split(['-', '_'], StringSplitOptions.RemoveEmptyEntries).LastOrDefault().TryParseTo<int>();

    public static void TrackAdsRequire(AdsType adsType, string? message) {
        if (VekUtils.IsDebugMode()) return;
        Log.Message($"Ads_{adsType}_Require {message}");
        TrackEvent($"Ads_{adsType}_Require", message ?? "");
        TrackEvent("Ads_All_Require", message ?? "");
    }

    public static void TrackAdsShow(AdsType adsType, string? message) {
        if (VekUtils.IsDebugMode()) return;
        TrackEvent($"Ads_{adsType}_Show", message ?? "");
        TrackEvent("Ads_All_Show", message ?? "");
        if (adsType == AdsType.Page) {
            Count(pageShows);
            DayImpression.GainTodaySubImpressionCount(PagesToday, 1);
        }
        else if (adsType == AdsType.Video) {
            Count(videoShows);
            DayImpression.GainTodaySubImpressionCount(VideosToday, 1);
            TrackMilestone(lookMilestones, videoShows.Value, $"{adsType}_Look_");
            CorvaneLogin.SendInitiativeAdsCount();
        }
    }

    public static void TrackAdsClick(AdsType adsType) {
        if (VekUtils.IsDebugMode()) return;
        if (adsType == AdsType.Page) Count(pageClicks);
        else if (adsType == AdsType.Video) {
            Count(videoClicks);
            TrackMilestone(clickMilestones, videoClicks.Value, $"{adsType}_Click_");
            CorvaneLogin.SendClickAdsCount();
        }
    }

    public static void TrackReYunTracking(int index) {
        if (index is > NoReYunEvent and <= LastReYunEvent) AnalyticsServices.Call(热云, $"event event_{index}");
    }

    /// <summary>Facebook's events are not started in this game.</summary>
    public static void FB_TrackPrefabEvent(string type, bool onlyTrackOnce = false) { }

    private static void InitPlatforms() {
        var settings = SDKManager.SDKSettings;
        string channel = SDKManager.GetPlatformChannel();
        if (settings.Umeng.Count >= 1) AnalyticsServices.Start(友盟, channel);
        if (settings.ReYun.Count >= 2) {
            AnalyticsServices.Start(热云, channel);
            if (isFirstSetUp.Value) AnalyticsServices.Call(热云, "register device");
            AnalyticsServices.Call(热云, "login device");
        }
        if (settings.TalkingData.Count >= 1) {
            PerFrameCallbacker.OnApplicationExitEvent += static () => AnalyticsServices.Call(TalkingData, "end");
            AnalyticsServices.Start(TalkingData, channel);
            AnalyticsServices.Call(TalkingData, "anonymous account of the device");
            AnalyticsServices.Call(TalkingData, "account level 1");
        }
    }

    private static void OnStartGame() {
        TrackEvent("Start_Game");
        if (!DayImpression.LogTodayImpression(StartDays)) return;
        if (TotalActiveDays == 1) trackFirstActive = true;
        // Two frames later the services are up.
        VekExtend.DelayCall(null, 0, static () => VekExtend.DelayCall(null, 0, TrackStartDay));
        CorvaneLogin.SendDailyLogin();
    }

    private static void TrackStartDay() {
        if (TotalActiveDays == 1) {
            TrackGameFirstActive(facebookTrack: false);
            TrackGameFirstActive(facebookTrack: true);
        }
        else if (dayMilestones.TryGetValue(TotalActiveDays, out var milestone)) {
            TrackEvent(milestone.Name);
            TrackReYunTracking(milestone.ReYunEvent);
        }
    }

    private static void TrackGameFirstActive(bool facebookTrack) {
        if (facebookTrack && !(trackFirstActive && IsPlatformAvailable(Facebook))) return;
        string name = facebookTrack ? "FirstBoot2" : "FirstBoot";
        Log.Message("EventTracker: Track Game First Active -> " + name);
        TrackEvent(name,
            new Dictionary<string, object> { ["Version"] = Device.Version, ["CST"] = DateAt(ChinaHours), ["PST"] = DateAt(PacificHours) });
        if (facebookTrack) trackFirstActive = false;

        static string DateAt(float hours) => WebTime.GetNowTimeByTimeZone(hours).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    private static void Send(string eventName, string? label, string? parameters) {
        Announce(eventName, label);
        AnalyticsServices.Call(友盟, $"event {eventName} {label}".TrimEnd());
        AnalyticsServices.Call(TalkingData, $"event {eventName} {parameters}".TrimEnd());
    }

    private static void TrackStage(string eventName, string stageName, string umengCall, string talkingDataCall) {
        Announce(eventName, stageName);
        AnalyticsServices.Call(友盟, $"event {eventName} {stageName}");
        AnalyticsServices.Call(友盟, $"{umengCall} {stageName}");
        AnalyticsServices.Call(TalkingData, talkingDataCall);
    }

    private static void Announce(string eventName, string? value) {
        AnalyticsServices.LogForDevelopers($"{eventName} {value}");
        Tracked?.Invoke(eventName, value);
    }

    private static void TrackMilestone(Dictionary<int, int> milestones, int reached, string namePrefix) {
        if (!milestones.TryGetValue(reached, out int reYunEvent)) return;
        TrackReYunTracking(reYunEvent);
        TrackEvent(namePrefix + reached);
    }

    private static void Count(UniPair<string, int> counter) => Raise(counter, counter.Value + 1);

    /// <summary>False, and nothing changes, unless the value is higher.</summary>
    private static bool Raise(UniPair<string, int> mark, int value) {
        if (value <= mark.Value) return false;
        mark.Value = value;
        mark.Save();
        return true;
    }
}
