namespace Lanternwood.Game;

/// <summary>Passes a unit's requests to its network's controller and the answers back. In debug mode it plays the network itself.</summary>
public static class AdsPlatformTool {
    private const string BackgroundScene = "Background";
    private const float editorLoadAdsDuration = 2, editorShowAdsDuration = 1;
    /// <summary>Seconds from the return to the game until its page ad, and after another ad in which a return shows none.</summary>
    private const float BackgroundDelay = 0.3f, BackgroundPause = 0.5f;

    private static readonly Dictionary<AdsPlatform, AdsController> controllers = [];
    private static bool m_backgroundPageEnabled = true, m_cancelBackgroundPage, m_isInDelayBackgroundCall;

    private static PerFrameCallbacker Host => PerFrameCallbacker.Instance;

    public static void Init() {
        controllers[AdsPlatform.Facebook] = new AdsFacebookController();
        controllers[AdsPlatform.Admob] = new AdsAdmobController();
        controllers[AdsPlatform.Engine] = new AdsEngineController();
        controllers[AdsPlatform.Max] = new AdsMaxController();
        controllers[AdsPlatform.VekChannel] = new AdsVekChannelController();
        AdsManager.Init();
        if (AdsManager.GetAdsSetting().version == 0) {
            Log.Warning("AdsPlatformTool: 找不到广告表或者广告表版本为0！");
            return;
        }
        foreach (var unit in AdsManager.GetInitUnits()) DoAdsInit(unit);
        AdsManager.RefreshAdsMutedToPlatform();
        AdsManager.CheckAllAdsQueueLoadOnInit();
        AdsManager.RequireServerAdsOrder();
        AdsManager.StartAutoLoadUnitsSchedule();
    }

    private static AdsController? ControllerOf(AdsUnit unit) => controllers.GetValueOrDefault(unit.adsPlatform);

    public static void DoAdsInit(AdsUnit unit) {
        Log.Message($"AdsPlatformTool: On Ads Init -> {unit.adsPlatform}, {unit.type}");
        ControllerOf(unit)?.Init(unit.appID);
    }

    public static bool IsAdsReady(AdsUnit unit) =>
        VekUtils.IsDebugMode() ? unit.IsReady() : ControllerOf(unit)?.IsAdsReady(unit.type, unit.placementID) ?? false;

    public static void LoadAds(AdsUnit unit) {
        if (VekUtils.IsDebugMode()) Host.DelayCall(editorLoadAdsDuration, () => OnAdsReady(unit.placementID));
        else ControllerOf(unit)?.LoadAds(unit.type, unit.placementID);
    }

    public static void ShowAds(AdsUnit unit) {
        if (VekUtils.IsDebugMode()) {
            Host.DelayCall(editorShowAdsDuration, () => OnAdsClosed(unit.id, success: true));
            return;
        }
        if (unit.IsFullScreen) m_cancelBackgroundPage = true;
        ControllerOf(unit)?.ShowAds(unit.type, unit.id, unit.placementID);
    }

    public static void DoAdsClose(AdsUnit unit) {
        if (unit.type == AdsType.Native && !VekUtils.IsDebugMode()) ControllerOf(unit)?.DoAdsClose(unit.type, unit.placementID);
    }

    public static bool HasAdsPermissions(AdsPlatform platform) =>
        platform is not (AdsPlatform.VekChannel or AdsPlatform.Union) || SDKManager.HasCommonAdsPermissions();

    public static void SetAdsMuted(bool isMuted) {
        foreach (var controller in controllers.Values) controller.SetAdsMuted(isMuted);
    }

    // None of our networks has banners.
    public static void CloseBannerInShown() { }
    public static void SetBannerVisible(bool value) { }
    public static bool IsBannerInShown() => false;

    public static bool IsNoAds() => AdsManager.IsNoAds();
    public static void SetBackgroundPageEnabled(bool value) => m_backgroundPageEnabled = value;
    public static bool IsBackgroundPageEnabled() => m_backgroundPageEnabled;

    public static void OnAdsReady(string placement) {
        if (AdsManager.GetPlacementUnits(placement) is not [var unit, ..]) return;
        if (!unit.isAutoLoad) Log.Message($"On Ads Ready: {unit.name}");
        AdsManager.OnPlacementReady(placement, includeAutoLoadUnit: false);
    }

    public static void OnAdsLoadError(string placement, bool isNoFill) {
        if (AdsManager.GetPlacementUnits(placement) is not [var unit, ..]) return;
        if (!unit.isAutoLoad) Log.Message(isNoFill ? $"On Ads Load Error by No Fill: {unit.name}" : $"On Ads Load Error: {unit.name}");
        AdsManager.OnPlacementLoadError(placement, isNoFill, includeAutoLoadUnit: false);
    }

    /// <summary>Any thread may report this.</summary>
    public static void OnAdsClosed(int unitID, bool success) => PerFrameCallbacker.RunOnMainThread(() => {
        if (AdsManager.GetAdsUnit(unitID) is not { } unit) return;
        Log.Message($"On Ads Closed: {unit.id}, {unit.name}");
        AdsManager.OnUnitClosed(unit, success);
        if (unit.IsFullScreen) Host.DelayCall(BackgroundPause, static () => m_cancelBackgroundPage = false);
    });

    /// <summary>Any thread may report this.</summary>
    public static void OnAdsClicked(int unitID) => PerFrameCallbacker.RunOnMainThread(() => {
        if (AdsManager.GetAdsUnit(unitID) is not { } unit) return;
        Log.Message($"On Ads Clicked: {unit.id}, {unit.name}");
        AdsManager.OnUnitClicked(unit);
    });

    /// <summary>The player has returned to the game.</summary>
    public static void CheckToShowBackgroundPage() {
        Log.Message("AdsPlatformTool: Check to show background page!");
        if (IsNoAds() || !m_backgroundPageEnabled || m_cancelBackgroundPage) {
            Log.Message("AdsPlatformTool: Can not show background ads because of the cancel or manual block!");
            return;
        }
        if (m_isInDelayBackgroundCall) return;
        m_isInDelayBackgroundCall = true;
        Host.DelayCall(BackgroundDelay, static () => {
            m_isInDelayBackgroundCall = false;
            ShowBackgroundAdsScene();
        });
    }

    public static void ShowBackgroundAdsScene() {
        if (IsNoAds()) return;
        bool canShow = AdsManager.RefreshAdsSceneReadyStatusSmartly(BackgroundScene, includeAutoLoadUnit: true);
        if (!AdsManager.DelegateBackgroundAdsWillShow(canShow)) return;
        AdsManager.CountAdsSceneRequire(BackgroundScene);
        if (canShow) AdsManager.ShowAdsScene(BackgroundScene);
    }
}
