namespace Lanternwood.Game;

/// <summary>The hub of the ad layer. The game asks it by the name of an ad scene; a scene without a queue has no ads.</summary>
public static partial class AdsManager {
    private static readonly AutoSaveValue<bool> m_isNoAds = new("ads_noads"), m_isNoVideoAds = new("AM_N_V_ADS"), m_isAdsMuted = new("ADMUTE");
    private static string m_tempExtraMessage = "";

    public static void Init() {
        ReloadStaticInfos();
        PerFrameCallbacker.OnApplicationPauseEvent -= OnApplicationPause;
        PerFrameCallbacker.OnApplicationPauseEvent += OnApplicationPause;
    }

    private static void OnApplicationPause(bool isPaused) {
        if (!isPaused) AdsPlatformTool.CheckToShowBackgroundPage();
    }

    public static void LoadNoAds() => m_isNoAds.Reload(defaultValue: false);
    public static bool IsNoAds() => m_isNoAds.Value;
    /// <summary>Then no queue loads at all.</summary>
    internal static bool IsNoVideoAds => m_isNoVideoAds.Value;

    /// <summary>An earlier removal without videos is not widened.</summary>
    public static void RemoveAds(bool includeVideo) {
        if (IsNoAds()) return;
        m_isNoAds.Value = true;
        if (includeVideo) m_isNoVideoAds.Value = true;
    }

    public static void RestoreAds() {
        if (!IsNoAds()) return;
        m_isNoAds.Value = false;
        m_isNoVideoAds.Value = false;
    }

    public static void ReloadNeededSave() {
        LoadNoAds();
        m_isNoVideoAds.Reload(defaultValue: false);
    }

    public static bool IsAdsMuted() => m_isAdsMuted.Value;
    public static void RefreshAdsMutedToPlatform() => AdsPlatformTool.SetAdsMuted(IsAdsMuted());

    public static void SetAdsMuted(bool isMuted) {
        AdsPlatformTool.SetAdsMuted(isMuted);
        if (isMuted != IsAdsMuted()) m_isAdsMuted.Value = isMuted;
    }

    public static void SetBackgroundPageEnabled(bool enabled) => AdsPlatformTool.SetBackgroundPageEnabled(enabled);
    public static bool IsBackgroundPageEnabled() => AdsPlatformTool.IsBackgroundPageEnabled();
    public static void SetTempExtraMessage(string text) => m_tempExtraMessage = text;
    public static string GetTempExtraMessage() => m_tempExtraMessage;

    public static void LoadAdsScene(string sceneId, bool forcedTimeoutLoadMethod = false, bool forcedCancelLastLoad = false) =>
        GetAdsQueue(sceneId)?.Load(forcedTimeoutLoadMethod, forcedCancelLastLoad);

    public static void LoadAllAdsScene() {
        foreach (string sceneId in m_adsScene.Keys) LoadAdsScene(sceneId);
    }

    public static bool IsAdsSceneReady(string sceneId, int subQueueIndexForInvisibleMode = 0) =>
        GetAdsQueue(sceneId)?.IsReady(subQueueIndexForInvisibleMode) ?? false;

    public static void CancelAdsSceneLoading(string sceneId) => GetAdsQueue(sceneId)?.CancelLoading();

    /// <summary>Asks the networks about every unit of the scene. True if any is ready.</summary>
    public static bool RefreshAdsSceneReadyStatusSmartly(string sceneId, bool includeAutoLoadUnit) =>
        GetAdsQueue(sceneId) is { IsRemoved: false } queue && queue.RefreshUnits(includeAutoLoadUnit);

    public static AdsUnit? ShowAdsScene(AdsPlacementInfo placementInfo, Action<AdsUnit?, bool>? onClosed) =>
        ShowAdsScene(placementInfo.AdsSceneID, placementInfo.ExtraMessage, onClosed);

    public static AdsUnit? ShowAdsScene(string sceneId, string extraMessage = "", Action<AdsUnit?, bool>? onClosed = null) {
        if (GetAdsQueue(sceneId) is not { } queue) {
            onClosed?.Invoke(null, false);
            return null;
        }
        queue._lastAdsScene = sceneId;
        queue._lastExtraMessage = extraMessage;
        return queue.Show(onClosed);
    }

    public static void CountAdsSceneRequire(string sceneId, string extraMessage = "") {
        if (GetAdsQueue(sceneId) is { } queue && queue.GetFirstUnitType(out var type))
            EventTracker.TrackAdsRequire(type, WithReason(sceneId, extraMessage));
    }

    private static string WithReason(string message, string extraMessage) =>
        string.IsNullOrEmpty(extraMessage) ? message : $"{message} by {extraMessage}";

    /// <summary>Shows a page ad if one is ready. The caller hears of it either way.</summary>
    public static void TypicalForcedShowAds(string sceneId, string extraMessage, Action<AdsUnit?, bool>? onFinished, bool checkNoAds) {
        if (!checkNoAds || !IsNoAds()) {
            CountAdsSceneRequire(sceneId, extraMessage);
            bool isReady = RefreshAdsSceneReadyStatusSmartly(sceneId, includeAutoLoadUnit: true);
            CorvaneTracker.PostRequestAds(AdsType.Page, sceneId, isReady);
            if (isReady) {
                ShowAdsScene(sceneId, extraMessage, onFinished);
                return;
            }
        }
        onFinished?.Invoke(null, false);
    }

    /// <summary>False if no page ad is shown; the caller then hears nothing more.</summary>
    public static bool StepTrackAndShowPageAdsWithNoAdsCheck(string sceneId, string extraMessage, Action<AdsUnit?, bool>? onFinished) {
        if (IsNoAds()) return false;
        CountAdsSceneRequire(sceneId, extraMessage);
        if (!RefreshAdsSceneReadyStatusSmartly(sceneId, includeAutoLoadUnit: true)) return false;
        ShowAdsScene(sceneId, extraMessage, onFinished);
        return true;
    }

    public static void SmartLoadOrShowBanner(string bannerScene) {
        if (IsNoAds()) return;
        if (IsAdsSceneReady(bannerScene)) ShowAdsScene(bannerScene);
        else LoadAdsScene(bannerScene);
    }

    public static bool IsBannerInShown() => AdsPlatformTool.IsBannerInShown();
    public static void CloseBannerInShown() => AdsPlatformTool.CloseBannerInShown();
    public static void SetBannerVisible(bool value) => AdsPlatformTool.SetBannerVisible(value);
    public static void CloseAdsUnit(AdsUnit unit) => AdsPlatformTool.DoAdsClose(unit);

    public static float GetAdsSceneLoadingPercent(string sceneId,
        out int notLoadingFinishedCount, out int allLoadingCount, out int loadingSubQueueIndex) {
        (notLoadingFinishedCount, allLoadingCount, loadingSubQueueIndex) = (0, 0, 0);
        return 100 * (GetAdsQueue(sceneId)?.GetLoadingProgress(out notLoadingFinishedCount, out allLoadingCount, out loadingSubQueueIndex) ?? 1);
    }

    public static int GetAdsSceneSubQueueCount(string sceneId) => GetAdsQueue(sceneId)?.GetSubQueueCount() ?? 0;
    public static int GetAdsSceneSubQueueMembersCount(string sceneId) => GetAdsQueue(sceneId)?.subQueueMembersCountInPriority ?? 0;
    public static int GetAdsSceneLoadingDuration(string sceneId) => GetAdsQueue(sceneId)?.duration ?? 0;
    public static int GetAdsSceneSubQueueTimeout(string sceneId) => GetAdsQueue(sceneId)?.subQueueLoadTimeout ?? 0;

    /// <summary>The sub-queues that one has to wait for: those with a unit that does not load itself.</summary>
    public static int GetAdsSceneSubQueueCountExcludePureAutoLoadUnitsQueue(string sceneId, bool alsoExcludeInvisibleUnit) {
        if (GetAdsQueue(sceneId) is not { } queue) return 0;
        return queue.adsUnitsInfos.Chunk(queue.subQueueMembersCountInPriority).Count(units => units.Any(IsWaitedFor));

        bool IsWaitedFor(AdsUnit unit) => !unit.isAutoLoad && !(alsoExcludeInvisibleUnit && unit.invisibleMode);
    }
}
