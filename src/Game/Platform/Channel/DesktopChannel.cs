using System.Globalization;

namespace Lanternwood.Game;

/// <summary>
/// The store channel of the desktop: the far side of <see cref="VekChannelManager"/>. It answers every request once, later, by
/// message. Its ad is a card of our own and its purchase takes no money. Tests set its properties to play another store.
/// </summary>
public static class DesktopChannel {
    private const int Success = 0, Failure = 1, SyncFailed = 2;
    private const float AdLoadSeconds = 0.5f;
    private const string PolicyKey = "Channel.AcceptAdsPolicy", LoginKey = "Channel.IsLogIn", UserKey = "Channel.User";

    private sealed class Ad {
        public bool IsReady;
    }

    private static readonly Dictionary<(string Placement, bool IsVideo), Ad> ads = [];
    private static bool hasShownAd;

    public static bool IsInit { get; set; } = true;
    public static ChannelFlags Flags { get; set; } = ChannelFlags.PlayAdsMute | ChannelFlags.AdsPolicyButton;
    public static int ExtraCode { get; set; }
    /// <summary>Off: loads fail, as when a network has nothing to show.</summary>
    public static bool HasAds { get; set; } = true;

    public static bool IsLogIn {
        get => StoredSettings.GetString(LoginKey) == bool.TrueString;
        private set => StoredSettings.SetString(LoginKey, value.ToString());
    }

    public static bool IsAcceptAdsPolicy {
        get => StoredSettings.GetString(PolicyKey) == bool.TrueString;
        set => StoredSettings.SetString(PolicyKey, value.ToString());
    }

    public static void LogIn(int code) {
        string user = ServiceSettings.Channel("User") is { Length: > 0 } named ? named : DeviceSecrets.GetOrCreate(UserKey);
        IsLogIn = true;
        Answer(code, Success, string.Join(VekChannelManager.ChannelEventDelims, $"{SDKManager.GetPlatformChannel()}-{user}", "Player", "-"));
    }

    public static void LogOut() => IsLogIn = false;

    public static void CheckAntiAddictionType(int code) => Answer(code, ServiceSettings.Channel("Age").TryParseTo<int>());

    public static void LoadAds(int code, string placement, bool isVideo) {
        if (!ads.TryGetValue((placement, isVideo), out var ad)) ad = new Ad();
        ads[(placement, isVideo)] = ad;
        // After an ad the pointer still rests on its button, which takes diamonds until the next one is ready.
        PerFrameCallbacker.Instance.DelayCall(hasShownAd ? 0 : AdLoadSeconds, () => {
            // A load that was disposed stays unanswered: the game would book a late answer on its next load.
            if (ads.GetValueOrDefault((placement, isVideo)) != ad) return;
            ad.IsReady = HasAds;
            Answer(code, HasAds ? Success : Failure, HasAds ? "" : "No fill");
        });
    }

    public static bool IsAdsReady(string placement, bool isVideo) => ads.GetValueOrDefault((placement, isVideo)) is { IsReady: true };
    public static void DisposeAds(string placement, bool isVideo) => ads.Remove((placement, isVideo));

    public static void ShowAds(int code, string placement, bool isVideo) {
        if (!IsAdsReady(placement, isVideo)) {
            Answer(code, Failure, "No ad is loaded");
            return;
        }
        DisposeAds(placement, isVideo);
        hasShownAd = true;
        ChannelOverlay.Open<ChannelAd>(isWatched => Answer(code, isWatched ? Success : Failure));
    }

    public static void Pay(int code, string packName, string priceText) =>
        ChannelOverlay.Open<ChannelPurchase>(isTaken => Answer(code, isTaken ? Success : Failure))?.Init(packName, priceText);

    /// <summary>There is no page to report to, so every report counts as delivered.</summary>
    public static void Accept(int code) => Answer(code, Success);

    /// <summary>This channel keeps no saves.</summary>
    public static void SyncSave(int code) => Answer(code, SyncFailed);

    private static void Answer(int code, int result, string message = "") => DesktopSystem.SendMessage(delay: 0,
        VekChannelManager.EventName, VekChannelManager.ResultName,
        code.ToString(CultureInfo.InvariantCulture), result.ToString(CultureInfo.InvariantCulture), message);
}
