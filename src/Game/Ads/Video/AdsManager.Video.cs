namespace Lanternwood.Game;

// A rewarded video from the request to its one outcome.
partial class AdsManager {
    private const string SimplifiedChinese = "ChineseSimplified";
    /// <summary>Seconds to read why permissions are asked for, and for which the loading panel stays behind a video that starts.</summary>
    private const float PermissionDelay = 3, PanelStays = 1.2f;

    private static readonly AutoSaveValue<bool> isFirstPermissionCheck = new("A_M_isfirstpm", defaultValue: true);

    /// <summary>Asks for permissions, loads and shows. Exactly one of the error and the success callback runs.</summary>
    public static void TypicalLoadAndShowVideoAds(AdsPlacementInfo adsInfo, Action<AdsLoadAndShowError> onErrorCallback,
        Action<bool> onLoadingPanelShowHideCallback, Action onAdsShowSuccessCallback) {
        bool isPanelShown = false;
        if (NeedsPermissions(adsInfo.AdsSceneID)) {
            SetPanel(show: true);
            AskForPermissions(() => {
                SetPanel(show: false);
                Start();
            });
        }
        else Start();

        void Start() {
            switch (StepTrackAndPreloadAds(adsInfo)) {
                case AdsPreloadResult.NowReady:
                    // A pretended ad shows nothing else.
                    SetPanel(VekUtils.IsDebugMode());
                    ShowAdsScene(adsInfo, OnClosed);
                    break;
                case AdsPreloadResult.NeedLoading:
                    SetPanel(show: true);
                    StepStartLoadAds(adsInfo, onProgress: null, OnLoaded);
                    break;
                case AdsPreloadResult.ErrorByNoNet: onErrorCallback(AdsLoadAndShowError.NoNet); break;
                case AdsPreloadResult.ErrorByNoSuchScene: onErrorCallback(AdsLoadAndShowError.AdsSceneError); break;
            }
        }

        void OnLoaded(bool isLoaded) {
            if (isLoaded) {
                PerFrameCallbacker.Instance.DelayCall(PanelStays, () => SetPanel(show: false));
                ShowAdsScene(adsInfo, OnClosed);
                return;
            }
            onErrorCallback(AdsLoadAndShowError.LoadFail);
            SetPanel(show: false);
        }

        void OnClosed(AdsUnit? unit, bool isWatched) {
            SetPanel(show: false);
            if (isWatched) onAdsShowSuccessCallback();
            else onErrorCallback(AdsLoadAndShowError.ShowFail);
        }

        void SetPanel(bool show) {
            if (show == isPanelShown) return;
            isPanelShown = show;
            onLoadingPanelShowHideCallback(show);
        }
    }

    private static bool NeedsPermissions(string sceneId) {
        if (!VekChannelManager.IsEveryTimeShowRequestAdsPermissions()) {
            if (!isFirstPermissionCheck.Value) return false;
            isFirstPermissionCheck.Value = false;
        }
        bool isAskedHere = Device.Language == SimplifiedChinese || VekServerArgs.Preset_CheckForcedCheckAdsPermissionsWhenFirstPlayAdsCountry();
        return isAskedHere && !HasAdsPermissions(sceneId);
    }

    private static void AskForPermissions(Action onAnswered) {
        ShowToastForRequestAdsPermissions();
        PerFrameCallbacker.Instance.DelayCall(PermissionDelay, () => RequestAdsPermissions(isGranted => {
            if (!isGranted && Device.Language == SimplifiedChinese)
                SDKManager.ShowToast("授权失败，请进入手机 设置->应用->应用管理->" + SDKManager.SDKSettings.chineseName + " 手动开启权限");
            onAnswered();
        }));
    }

    public static bool HasAdsPermissions(string sceneId) =>
        GetAdsQueue(sceneId)?.adsUnitsInfos.TrueForAll(static unit => AdsPlatformTool.HasAdsPermissions(unit.adsPlatform)) ?? true;

    public static void RequestAdsPermissions(Action<bool>? onResult) => SDKManager.RequestCommonAdsPermissions(onResult);
    public static void ShowToastForRequestAdsPermissions() => SDKManager.ShowToastForRequestAdsPermissions();

    public static AdsPreloadResult StepTrackAndPreloadAds(AdsPlacementInfo info) {
        string scene = info.AdsSceneID;
        CountAdsSceneRequire(scene, info.ExtraMessage);
        bool isOnline = SDKManager.IsNetworkAvailable();
        if (!isOnline || info.adsQueue is null) {
            CorvaneTracker.PostRequestAds(AdsType.Video, scene, false);
            return isOnline ? AdsPreloadResult.ErrorByNoSuchScene : AdsPreloadResult.ErrorByNoNet;
        }
        RefreshAdsSceneReadyStatusSmartly(scene, includeAutoLoadUnit: false);
        bool isReady = IsAdsSceneReady(scene, info.IsInvisibleMode ? 1 : 0);
        CancelAdsSceneLoading(scene);
        if (!isReady) return AdsPreloadResult.NeedLoading;
        CorvaneTracker.PostRequestAds(AdsType.Video, scene, true);
        return AdsPreloadResult.NowReady;
    }

    /// <summary>Loads for as long as the queue's bar runs. Progress is in percent.</summary>
    public static void StepStartLoadAds(AdsPlacementInfo info, Action<float>? onProgress, Action<bool>? onLoadResultCallback) {
        if (info.adsQueue is null) {
            onLoadResultCallback?.Invoke(false);
            return;
        }
        SetBackgroundPageEnabled(false);
        info.adsQueue.Load(forcedTimeoutLoad: true);
        PerFrameCallbacker.Instance.Run(StepStartLoadAdsHelper(info, onProgress, onLoadResultCallback));
    }

    private static System.Collections.IEnumerator StepStartLoadAdsHelper(AdsPlacementInfo info,
        Action<float>? onProgress, Action<bool>? onLoadResultCallback) {
        const float resultDelay = 0.1f;
        var queue = info.adsQueue!;
        var bar = new AdsLoadingBar(info, onProgress);
        while (bar.Step()) yield return null;
        bool isLoaded = bar.IsReady || RefreshAdsSceneReadyStatusSmartly(info.AdsSceneID, includeAutoLoadUnit: true);
        CorvaneTracker.PostRequestAds(AdsType.Video, info.AdsSceneID, isLoaded);
        if (isLoaded) queue.CancelLoading();
        else if (queue.loadOnShow || queue.loadOnClose) queue.Load(forcedCancelLastLoad: true);
        if (isLoaded && onLoadResultCallback is not null) PerFrameCallbacker.Instance.DelayCall(resultDelay, Finish);
        else Finish();

        void Finish() {
            SetBackgroundPageEnabled(true);
            onLoadResultCallback?.Invoke(isLoaded);
        }
    }
}
