using System.Text.Json.Nodes;

namespace Lanternwood.Game;

// The tracking messages. They only go into the outbox, and not even there while the tracker is off.
partial class CorvaneTracker {
    private const int MostEventValues = 5;

    /// <summary>Messages stamped in this frame; it keeps their times apart.</summary>
    private static int postIndex;

    public static void PostLogin() => SaveMessage("login", new() { ["AppVersion"] = Device.Version });
    public static void PostOnlineTime() => SaveMessage("game_time", []);

    public static void PostOtherLogin(string type, string email, string? tel = null) {
        var message = new JsonObject { ["ThreeType"] = type, ["ThreeEmail"] = email };
        if (tel is not null) message["ThreeTel"] = tel;
        SaveMessage("three_login", message);
    }

    public static void PostRequestAds(AdsType adsType, string adsScene, bool isSuccess) =>
        SaveMessage("ad_request", new() { ["ButtonName"] = adsScene, ["AdType"] = adsType.ToString(), ["IsPlay"] = isSuccess ? 1 : 0 });

    public static void PostShowAds(AdsUnit adsUnit, string adsScene, int adEcpm = 0) => PostAds("ad_over", adsUnit, adsScene, adEcpm);
    public static void PostClickAds(AdsUnit adsUnit, string adsScene, int adEcpm = 0) => PostAds("ad_click", adsUnit, adsScene, adEcpm);
    public static void PostCloseAds(AdsUnit adsUnit, string adsScene, int adEcpm = 0) => PostAds("ad_close", adsUnit, adsScene, adEcpm);

    public static void PostEvent(string eventName, params string[] args) {
        if (!EnableTracker) return;
        var message = new JsonObject {
            ["InstallDay"] = EventTracker.DaysSinceFirstActive,
            ["LoginDay"] = EventTracker.TotalActiveDays,
            ["GameTime"] = (int)TimeSpan.FromSeconds(VekUtils.TotalPlayedTime).TotalMinutes,
            ["EventName"] = eventName,
        };
        foreach (var (index, value) in args.Take(MostEventValues).Index()) message[$"Value{index + 1}"] = value;
        SaveMessage("custom_event", message);
    }

    private static void PostAds(string switcher, AdsUnit adsUnit, string adsScene, int adEcpm) {
        if (!EnableTracker) return;
        var info = new CorvaneAdsUnitInfo(adsUnit);
        SaveMessage(switcher, new() {
            ["ButtonName"] = adsScene,
            ["AdPositionId"] = info.adPlacement,
            ["CountryCode"] = SDKManager.GetCountryShortName(),
            ["AdType"] = info.adType,
            ["AdSource"] = info.adSource,
            ["AdValue"] = info.adValue,
            ["AdEcpm"] = adEcpm != 0 ? adEcpm : info.adEcpm,
        });
    }

    private static void SaveMessage(string switcher, JsonObject message) {
        if (!EnableTracker) return;
        message["InterfaceName"] = switcher;
        message["DeviceTime"] = WebTime.NowUnixMilliseconds + postIndex;
        postIndex++;
        CorvaneRequestSaver.PostText(Json.Text(message));
    }
}
