namespace Lanternwood.Game;

/// <summary>The menu's settings page: sound and vibration, the account, the cloud save, and links.</summary>
public sealed partial class SettingPanel : Component {
    private const float VersionLineSpacing = 1.4f, VersionMargin = 60;
    private const int diaNum = 30;
    private const string SocialPage = "https://lanternwood.example/friends";
    private const string MoreGamesPage = "https://lanternwood.example/GameRecom/index?gameid=lanternwood";

    /// <summary>Null outside the menu.</summary>
    public static SettingPanel? lastInstance { get => field.OrNone(); private set; }

    /// <summary>Of each pair the open button is shown while the switch is on, the close button while it is off.</summary>
    [Authored] public Button openMusicBtn = null!, closeMusicBtn = null!, openSoundEffectBtn = null!, closeSoundEffectBtn = null!;
    [Authored] public Button openShakeBtn = null!, closeShakeBtn = null!;
    [Authored] public Button cloudBtn = null!, AdsPolicyBtn = null!, forumBtn = null!;
    [Authored] public Node btnConnect = null!, btnChannel = null!, txtAttention = null!, rateObject = null!, btn_pushGame = null!;
    [Authored] public Text txtBanBen = null!, txtDiaNum = null!;
    /// <summary>Holds the list of entries, which is its first child.</summary>
    [Authored] public Node allInteract = null!;
    public bool isMusic = true, isSoundEffect = true;

    private static UIManager Ui => UIManager.Instance;

    protected override void OnCreated() => this.AddEventListener(GameLoginManager.RefreshEvent, _ => ShowAccount());

    private void ShowAccount() {
        RefreshShowChannelLoginBtn();
        RefreshVersionTxtShow();
    }

    protected override void OnEnabled() {
        lastInstance = this;
        var settings = UserDataManager.instance.PlaySettingInfo.Value;
        (isMusic, isSoundEffect) = (settings.isMusic, settings.isSoundEffect);
        GetShowText();
        RefreshShow();
    }

    protected override void OnDisabled() {
        if (lastInstance == this) lastInstance = null;
    }

    /// <summary>The fixed captions name their texts in the template.</summary>
    public void GetShowText() {
        txtDiaNum.Value = $"+{diaNum}";
        RefreshVersionTxtShow();
    }

    public void RefreshShow() {
        RefreshShowChannelLoginBtn();
        SetSoundAndBtn();
        IsShowConnectBtn(isShow: true);
        RefreshShowAdsPolicyBtn();
        RefreshShowForumBtn();
        RefreshShowCloudBtn();
        RefreshShowRateBtn();
        RefreshPushGameState();
    }

    public void RefreshShowChannelLoginBtn() => btnChannel.Active = !GameLoginManager.IsLogin;
    /// <summary>There is no social page to offer, whatever is asked.</summary>
    public void IsShowConnectBtn(bool isShow) => RefrshConnectBtn();
    public void RefrshConnectBtn() => btnConnect.Active = txtAttention.Active = false;
    public void RefreshShowAdsPolicyBtn() => AdsPolicyBtn.Node.Active = VekChannelManager.IsShowAdsPolicyButton();
    public void RefreshShowForumBtn() => forumBtn.Node.Active = VekChannelManager.HasForum();
    public void RefreshShowCloudBtn() => cloudBtn.Node.Active = true;
    public void RefreshShowRateBtn() => rateObject.Active = VekChannelManager.HasRateUs();
    public void RefreshPushGameState() => btn_pushGame.Active = GameManager.instance.IsOpenPushGame();

    public void RefreshVersionTxtShow() {
        txtBanBen.Value = "UI_设置界面_版本号".ToText() + Device.Version;
        txtBanBen.LineSpacing = VersionLineSpacing;
        if (!GameLoginManager.IsLogin) return;
        string label = SDKManager.GetPlatformChannel() switch { "Oppo" => "ID", "" or "Default" => "账户ID".ToText(), var channel => channel };
        // A guest's save gets its owner only when the first upload is through.
        string? id = GameLoginManager.IsGuestSave ? GameLoginManager.LocalUser?.userID : GameLoginManager.firstSavedUserID.Value;
        txtBanBen.Value += $"\n{label}:{id}";
    }

    /// <summary>The layout follows in the same frame.</summary>
    public void ResetBtnRateHeight() {
        allInteract.Rect!.Size = allInteract.Rect.Size with { Y = allInteract.Child(0)!.Rect!.Size.Y };
        // From the text's own height, or the line would grow with every visit.
        txtBanBen.Node.Rect!.Size = txtBanBen.Node.Rect.Size with { Y = txtBanBen.PreferredHeight + VersionMargin };
    }

    public void SetSoundAndBtn() {
        ShowSwitch(openMusicBtn, closeMusicBtn, isMusic);
        MusicManager.SetBGMusicVolume(isMusic ? MusicManager.MusicVolume : 0);
        ShowSwitch(openSoundEffectBtn, closeSoundEffectBtn, isSoundEffect);
        MusicManager.SetEFMusicVolume(isSoundEffect ? 1 : 0);
        ShowSwitch(openShakeBtn, closeShakeBtn, SDKManager.ShakeDeviceActive);
    }

    private static void ShowSwitch(Button open, Button close, bool isOn) {
        open.Node.Active = isOn;
        close.Node.Active = !isOn;
    }

    [Operation] public void OnOpenCloseMusicClick() => Flip(ref isMusic);
    [Operation] public void OnOpenCloseSoundEffectClick() => Flip(ref isSoundEffect);

    private void Flip(ref bool setting) {
        PlayClick();
        setting = !setting;
        SetSoundAndBtn();
        var saved = UserDataManager.instance.PlaySettingInfo;
        saved.Value.isMusic = isMusic;
        saved.Value.isSoundEffect = isSoundEffect;
        saved.Save();
    }

    [Operation]
    public void OnOpenCloseShakeClick() {
        PlayClick();
        SDKManager.ShakeDeviceActive = !SDKManager.ShakeDeviceActive;
        SetSoundAndBtn();
        if (SDKManager.ShakeDeviceActive) SDKManager.ShakeDevice(ShakeDeviceMode.Short);
    }

    [Operation] public void OnRateUsClick() => GameManager.instance.ToRateUs();
    [Operation] public void OnForumClick() => VekChannelManager.ShowForum();
    [Operation] public void OnConnectClick() => Device.OpenPage(SocialPage);
    [Operation] public void GamePushClick() => Device.OpenPage(MoreGamesPage);
    [Operation] public void OnChannelLoginClick() => GameLoginLogic.ShowLoginPanel(_ => ShowAccount());

    [Operation]
    public void OnGiftCodeClick() {
        PlayClick();
        Ui.PushPanel(UIPanelType.REDEMPTION_PANEL);
    }

    [Operation]
    public void ShowAdsPolicy() {
        PlayClick();
        UserAgreement.Ask();
    }

    [Operation] public void OnClickCloud() => CloudSaveDialog.Upload(then: ShowAccount);

    private static void PlayClick() => ExTools.ButtonSound("Sound/sound_btn");
}
