namespace Lanternwood.Game;

/// <summary>The one place where an offer "watch an ad" becomes its reward: for free, for a video, or for diamonds when no ad is ready.</summary>
public sealed class AdManager : Component {
    /// <summary>Sent with the new value of <see cref="isAdsLoad"/> whenever it changes.</summary>
    public const string LoadStatusEvent = "ADsLoadStatus";
    private const string ProbeScene = "Event Fairy";
    /// <summary>Placement ids that begin with this are placeholders without a real ad.</summary>
    private const string PlaceholderPrefix = "1990";
    private const int DefaultPrice = 5;

    public static AdManager instance { get; private set; } = null!;

    /// <summary>The probe queue has an ad ready. It speaks for all scenes.</summary>
    public bool isAdsLoad;
    /// <summary>The probe queue.</summary>
    public AdsQueue? 用来检查广告是否加载的广告组;

    /// <summary>Diamonds by ad scene.</summary>
    private readonly Dictionary<string, int> sceneMap = new() {
        ["Event Roulette"] = 20,
        ["Event Fairy"] = 30,
        ["Recovery Energy"] = 25,
        ["Renew Skills"] = 10,
        ["Free Box"] = 10,
        ["Heal"] = 30,
        ["Revive"] = 30,
        ["Buff"] = 5,
        ["Endless Buff"] = 5,
        ["Double Open"] = 20,
        ["Escape Curse"] = 5,
        ["Refresh Task"] = 10,
    };

    protected override void OnCreated() {
        instance = this;
        用来检查广告是否加载的广告组 ??= AdsManager.GetAdsQueue(ProbeScene);
    }

    protected override void OnFrame() {
        bool isReady = 用来检查广告是否加载的广告组?.IsReady() == true;
        if (isReady == isAdsLoad) return;
        isAdsLoad = isReady;
        this.SendEvent(LoadStatusEvent, [isReady]);
    }

    public int GetDiamond(string sceneName) => sceneMap.GetValueOrDefault(sceneName, DefaultPrice);

    /// <summary>With too few diamonds, or when the player refuses the ads policy, neither action runs.</summary>
    public void ShowAd(string sceneName, Action succeedAction, Action? failAction = null, string extraMessage = "") {
        if (GameManager.instance.noSDK || AdsManager.IsNoAds()) succeedAction();
        else if (!isAdsLoad) ChargeDiamonds(GetDiamond(sceneName), succeedAction);
        else if (!HasPlayableAd(sceneName)) {
            UIManager.Instance.ShowTip("抱歉，当前版本暂不支持播放广告".ToText() + "\n" + "请等待下个版本".ToText());
            failAction?.Invoke();
        }
        else if (VekChannelManager.IsAcceptAdsPolicy()) Play();
        else AskForConsent(Play);

        void Play() => PlayVideo(new AdsPlacementInfo(sceneName, extraMessage, isInvisibleMode: true), succeedAction, failAction);
    }

    private static bool HasPlayableAd(string sceneName) =>
        AdsManager.GetAdsQueue(sceneName)?.adsUnitsInfos is [var first, ..]
            && !first.placementID.StartsWith(PlaceholderPrefix, StringComparison.Ordinal);

    private static void ChargeDiamonds(int price, Action succeedAction) {
        if (UserDataManager.instance.DiamondValue < price) {
            UIManager.Instance.ShowTip("UI_体力_钻石不足".ToText());
            return;
        }
        UserDataManager.instance.AddDiamond(-price, playAnim: true);
        succeedAction();
    }

    private static void AskForConsent(Action onAgreed) {
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL_SCROLLVIEW) is not { } alert) return;
        alert.ShowAlert(Agree, Refuse, showText: null, "用户协议".ToText());
        alert.SetBtnTxt("同意".ToText(), "拒绝".ToText());

        void Agree() {
            CloseAlert();
            VekChannelManager.SetAcceptAdsPolicy(isAccept: true);
            onAgreed();
        }

        void Refuse() {
            CloseAlert();
            UIManager.Instance.ShowTip("播放广告失败，请同意协议。".ToText());
        }

        void CloseAlert() {
            ExTools.ButtonSound("Sound/sound_btn");
            alert.ClosePanel();
        }
    }

    private static void PlayVideo(AdsPlacementInfo info, Action succeedAction, Action? failAction) {
        AdsManager.TypicalLoadAndShowVideoAds(info, OnError, ShowLoading, OnWatched);

        static void ShowLoading(bool show) {
            if (show) UIManager.Instance.ShowLoading();
            else UIManager.Instance.CloseLoading();
        }

        void OnWatched() {
            TaskAndAchiveManager.AddWatchAdCount();
            TaskAndAchiveManager.AddTotalWatchAD(1);
            succeedAction();
        }

        void OnError(AdsLoadAndShowError error) {
            if (TipFor(error) is { } tip) UIManager.Instance.ShowTip(tip.ToText());
            failAction?.Invoke();
        }
    }

    private static string? TipFor(AdsLoadAndShowError error) => error switch {
        AdsLoadAndShowError.AdsSceneError => "UI_广告_无法播放",
        AdsLoadAndShowError.NoNet => "UI_广告_无网络",
        AdsLoadAndShowError.LoadFail => "UI_广告_加载失败",
        _ => null,
    };
}
