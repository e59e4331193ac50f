namespace Lanternwood.Game;

/// <summary>
/// The game's only door to the store channel. A call that expects an answer carries a request code, and its callback is kept under
/// that code until the answer arrives as a message: result 0 is success. There are no time-outs.
/// </summary>
public static class VekChannelManager {
    /// <summary>Between the fields of a login's answer.</summary>
    public const string ChannelEventDelims = "949k4pg|e";
    internal const string EventName = "VekChannelEvent", ResultName = "CommonResult";
    private const int HighestExtraBit = 30;

    private static readonly Dictionary<int, Action<int, string?>> callbackers = [];
    private static int globalRequestCode;
    private static bool isNativeInit, isInit;

    public static event Action? OnChannelLogOutEvent;
    /// <summary>With the ad's placement.</summary>
    public static event Action<string?>? OnClickAdsEvent;

    /// <summary>The latest answer to <see cref="CheckAntiAddictionType"/>, for callers that cannot wait for one.</summary>
    public static AntiAddictionType LastAntiAddictionType { get; private set; } = AntiAddictionType.未认证_可以继续;

    private static string InArgsFile => Device.DataFolder + "/temp_args_in";
    private static string OutArgsFile => Device.DataFolder + "/temp_args_out";

    public static void NativeInit() {
        if (isNativeInit) return;
        isNativeInit = true;
        VekExtend.AddEventListener(null, EventName, OnPlatformMessage);
    }

    public static bool IsInit() {
        isInit = isInit || DesktopChannel.IsInit;
        return isInit;
    }

    /// <summary>At once if the channel has started, else in the frame in which it does.</summary>
    public static void WaitInitFinished(Action callback) => PerFrameCallbacker.Instance.Schedule(Guid.NewGuid().ToString(), _ => {
        if (!IsInit()) return true;
        callback();
        return false;
    });

    /// <summary>The message of a success is the user's id, nickname and picture address.</summary>
    public static void LogIn(Action<int, string?>? onResult) => DesktopChannel.LogIn(Keep(onResult));
    public static void LogOut() => DesktopChannel.LogOut();
    public static bool IsLogIn() => DesktopChannel.IsLogIn;

    public static int GetChannelExtraCode() => DesktopChannel.ExtraCode;
    public static bool CheckChannelExtraCodeBitwise(int n) => n is >= 0 and <= HighestExtraBit && (GetChannelExtraCode() & (1 << n)) != 0;
    public static string GetChannelUserArgs() => SDKManager.GetPlatformResStringUserArgs();

    public static void RequestAdsPermissions(Action<int, string?>? onResult) => DesktopChannel.Accept(Keep(onResult));
    public static void LoadAds(string placement, bool isVideo, Action<int, string?>? onResult) =>
        DesktopChannel.LoadAds(Keep(onResult), placement, isVideo);
    public static bool IsAdsReady(string placement, bool isVideo) => DesktopChannel.IsAdsReady(placement, isVideo);
    /// <summary>Success is "watched to the end".</summary>
    public static void ShowAds(string placement, bool isVideo, Action<int, string?>? onResult) =>
        DesktopChannel.ShowAds(Keep(onResult), placement, isVideo);
    public static void DisposeAds(string placement, bool isVideo) => DesktopChannel.DisposeAds(placement, isVideo);
    public static void SetAcceptAdsPolicy(bool isAccept) => DesktopChannel.IsAcceptAdsPolicy = isAccept;

    /// <summary>Success is "bought": the caller then grants the pack. Name and price are shown to the player as they are.</summary>
    public static void Pay(string packId, string packName, string priceText, Action<int, string?>? onResult) {
        Log.Message($"VekChannelManager: Pay {packId}");
        DesktopChannel.Pay(Keep(onResult), packName, priceText);
    }

    public static void CheckAntiAddictionType(Action<AntiAddictionType>? onResult) => DesktopChannel.CheckAntiAddictionType(Keep((result, _) => {
        LastAntiAddictionType = Enum.IsDefined((AntiAddictionType)result) ? (AntiAddictionType)result : AntiAddictionType.未认证_可以继续;
        onResult?.Invoke(LastAntiAddictionType);
    }));

    /// <param name="progress">0 to 100.</param>
    public static void ReportAchievement(string achievementID, float progress, Action<int, string?>? onReportResult) =>
        DesktopChannel.Accept(Keep(onReportResult));
    public static void ReportScore(string leaderboardID, long score, Action<int, string?>? onReportResult) =>
        DesktopChannel.Accept(Keep(onReportResult));
    public static void LoadScores(string leaderboardID, Action<int, string?>? onResult) => DesktopChannel.Accept(Keep(onResult));

    public static void ShowAchievements() => DesktopSystem.Ignore(nameof(ShowAchievements));
    public static void ShowAllLeaderboards() => DesktopSystem.Ignore(nameof(ShowAllLeaderboards));
    public static void ShowLeaderboard(string leaderboardID, int timeSpan) => DesktopSystem.Ignore(nameof(ShowLeaderboard));
    public static void ShowForum() => DesktopSystem.Ignore(nameof(ShowForum));
    public static void ShowRateUs() => DesktopSystem.Ignore(nameof(ShowRateUs));
    public static void ShowExitPanel() => DesktopSystem.Ignore(nameof(ShowExitPanel));
    public static void ShowMoreGame() => DesktopSystem.Ignore(nameof(ShowMoreGame));

    public static bool IsNoGuestLogIn() => Has(ChannelFlags.NoGuestLogIn);
    public static bool IsEveryTimeStartNeedLogInThisChannel() => Has(ChannelFlags.LogInAtEveryStart);
    public static bool IsEveryTimeShowRequestAdsPermissions() => Has(ChannelFlags.AskPermissionsAtEveryAd);
    /// <summary>The game's music is silent while an ad plays.</summary>
    public static bool IsPlayAdsMute() => Has(ChannelFlags.PlayAdsMute);
    /// <summary>The channel takes whole-number prices only.</summary>
    public static bool IsIntegerPay() => Has(ChannelFlags.IntegerPay);
    public static bool IsHideAdsEntryWhenNoAdsLoad() => Has(ChannelFlags.HideAdsEntryWhenNoAdsLoad);
    public static bool HasAdsPermissions() => DesktopSystem.HasCommonAdsPermissions;
    public static bool IsAdsAutoLoad() => Has(ChannelFlags.AdsAutoLoad);
    public static bool IsAcceptAdsPolicy() => DesktopChannel.IsAcceptAdsPolicy;
    public static bool IsShowAdsPolicyButton() => Has(ChannelFlags.AdsPolicyButton);
    public static bool HasForum() => Has(ChannelFlags.Forum);
    public static bool HasRateUs() => Has(ChannelFlags.RateUs);
    public static bool HasMoreGame() => Has(ChannelFlags.MoreGame);
    public static bool HasExitPanel() => Has(ChannelFlags.ExitPanel);

    /// <summary>Hands a save to the channel's own cloud, through a file. A download comes back in another file.</summary>
    public static void SyncSave(byte[] saveData, long playedTime, bool downloadWhenNeeded, Action<SyncCloudSaveQueryResult>? onResult) {
        int code = Keep((result, _) => {
            TryFile(static () => File.Delete(InArgsFile));
            onResult?.Invoke(result switch {
                0 => SyncCloudSaveQueryResult.UploadSuccess,
                1 => SyncCloudSaveQueryResult.NeedDownload,
                _ => SyncCloudSaveQueryResult.SyncFailed,
            });
        });
        TryFile(() => File.WriteAllBytes(InArgsFile, saveData));
        DesktopChannel.SyncSave(code);
    }

    /// <summary>None when the file is missing or empty.</summary>
    public static byte[]? ReadLastDownloadedSaveThenDelete() {
        byte[]? bytes = SafeFolder.ReadFile(OutArgsFile);
        DeleteLastBridgeOutArgsFile();
        return bytes is [] ? null : bytes;
    }

    public static void DeleteLastBridgeOutArgsFile() => TryFile(static () => File.Delete(OutArgsFile));

    /// <summary>As if the channel had sent it: the answer's name and its fields, joined by the dispatcher's separator.</summary>
    public static void FakePlatformMessage(string message) =>
        PerFrameCallbacker.Instance.OnPlatformMessage(EventName + PerFrameCallbacker.PlatformEventDelims + message);

    private static bool Has(ChannelFlags flag) => (DesktopChannel.Flags & flag) != 0;

    /// <summary>The next request code, which is used up with or without a callback.</summary>
    private static int Keep(Action<int, string?>? callback) {
        globalRequestCode++;
        if (callback is not null) callbackers[globalRequestCode] = callback;
        return globalRequestCode;
    }

    private static void OnPlatformMessage(GameEvent message) {
        switch (Field(0)) {
            case "OnChannelLogOut": OnChannelLogOutEvent?.Invoke(); break;
            case "OnClickAds": OnClickAdsEvent?.Invoke(Field(1)); break;
            case ResultName when callbackers.Remove(Field(1).TryParseTo<int>(), out var callback):
                callback(Field(2).TryParseTo<int>(), Field(3));
                break;
        }

        string? Field(int index) => message.Args?.ElementAtOrDefault(index) as string;
    }

    private static void TryFile(Action change) {
        try { change(); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Error($"VekChannelManager: {error.Message}"); }
    }
}
