namespace Lanternwood.Game;

/// <summary>The hub of the ad layer. So far every scene plays the channel's video from one queue.</summary>
public static class AdsManager {
    private static readonly AutoSaveValue<bool> m_isNoAds = new("ads_noads"), m_isNoVideoAds = new("AM_N_V_ADS");
    private static readonly AdsQueue queue = new();

    public static event Action<AdsUnit>? OnAdsStartedEvent;
    /// <summary>With whether it was watched to the end.</summary>
    public static event Action<AdsUnit, bool>? OnAdsClosedEvent;

    public static bool IsNoAds() => m_isNoAds.Value;

    /// <summary>An earlier removal without videos is not widened.</summary>
    public static void RemoveAds(bool includeVideo) {
        if (IsNoAds()) return;
        m_isNoAds.Value = true;
        if (includeVideo) m_isNoVideoAds.Value = true;
    }

    public static void ReloadNeededSave() {
        m_isNoAds.Reload(defaultValue: false);
        m_isNoVideoAds.Reload(defaultValue: false);
    }

    public static AdsScene? GetAdsScene(string adsSceneID) => new() { id = adsSceneID, queueID = 1 };
    public static AdsQueue? GetQueue(int queueID) => queueID > 0 ? queue : null;

    /// <summary>Keeps an ad ready for a scene.</summary>
    public static void SmartStartLoadAdsScene(string adsSceneID, float globalLoadInterval, float globalFirstLoadDelay) => queue.Load();
    public static void LoadAdsScene(string adsSceneID, bool forcedTimeoutLoadMethod = false, bool forcedCancelLastLoad = false) => queue.Load();

    /// <summary>Plays a rewarded video and reports exactly one outcome.</summary>
    public static void TypicalLoadAndShowVideoAds(AdsPlacementInfo adsInfo, Action<AdsLoadAndShowError> onErrorCallback,
        Action<bool> onLoadingPanelShowHideCallback, Action onAdsShowSuccessCallback) {
        EventTracker.TrackAdsRequire(AdsType.Video, adsInfo.AdsSceneID);
        if (!SDKManager.IsNetworkAvailable()) onErrorCallback(AdsLoadAndShowError.NoNet);
        else if (!queue.IsReady(0, includeAutoLoadUnit: false)) onErrorCallback(AdsLoadAndShowError.LoadFail);
        else queue.Show(OnClosed);

        void OnClosed(AdsUnit unit, bool isWatched) {
            if (!isWatched) {
                onErrorCallback(AdsLoadAndShowError.ShowFail);
                return;
            }
            onAdsShowSuccessCallback();
            EventTracker.TrackAdsShow(unit.type, $"{unit.name} at {adsInfo.AdsSceneID}");
        }
    }

    internal static void DelegateAdsStarted(AdsUnit unit) => OnAdsStartedEvent?.Invoke(unit);
    internal static void DelegateAdsClosed(AdsUnit unit, bool success) => OnAdsClosedEvent?.Invoke(unit, success);
}
