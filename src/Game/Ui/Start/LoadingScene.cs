namespace Lanternwood.Game;

/// <summary>
/// The title, and the start-up behind it: consent, the channel, login, age check, user agreement, new tables, the save's version, the
/// managers, the bar, an offered update, and at last the menu. Each step calls the next when its answer comes.
/// </summary>
public sealed partial class LoadingScene : Component {
    private const float StepDelay = 0.1f;

    /// <summary>Null outside the title's scene.</summary>
    public static LoadingScene? instance { get => field.OrNone(); private set; }

    /// <summary>The game's managers; inactive until the save is known to fit this version.</summary>
    [Authored] public Node manager = null!;
    [Authored] public Node startBtn = null!;
    [Authored] public Text startGameTxt = null!;

    private SceneLoad async = null!;
    private float startedAt;

    private static UIManager Ui => UIManager.Instance;

    /// <summary>What the channel said last; until it has answered, everybody may play.</summary>
    public static AntiAddictionType GetAntiState() => VekChannelManager.LastAntiAddictionType;

    protected override void OnStart() {
        instance = this;
        startedAt = Time.Real;
        async = Scenes.LoadHeld("MainScene");
        HideBar();
        startBtn.Active = false;
        // The profile is not loaded yet, and before the first start no volume was stored.
        var settings = DataCoder.LoadValue<SettingInfo>(SettingInfo.SaveKey) ?? new();
        MusicManager.SetBGMusicVolume(settings.isMusic ? MusicManager.MusicVolume : 0);
        MusicManager.PlayMusic("Sound/music_hall");
        this.DelayCall(StepDelay, CheckPrivacy);
    }

    private void CheckPrivacy() {
        RequestUpdate();
        if (GameManager.agreePrivacy.Value) CheckLogin();
        else this.DelayCall(StepDelay, () => Ui.Push<AlertPanel_Privacy>(UIPanelType.AlertPanel_Privacy)?.Init(CheckLogin));
    }

    public void CheckLogin() => VekChannelManager.WaitInitFinished(() => {
        if (!this.Alive()) return;
        startBtn.Active = true;
        GameLoginLogic.OnLoginPanelOpen = OpenLoginPanel;
        GameLoginLogic.CheckToAutoLogin();
    });

    [Operation]
    public void Login() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (canUpdateApk) UpdateGame();
        else GameLoginLogic.ClickStartGameButton();
    }

    private void OpenLoginPanel() {
        var panel = Ui.Push<LoginPanel>(UIPanelType.LOGIN_PANEL);
        GameLoginLogic.loginCallbacker = panel;
        // Assigned, not added: the panel is the same one each time it opens.
        panel?.startGameCallfunc = CheckAge;
    }

    private void CheckAge() {
        startBtn.Active = false;
        VekChannelManager.CheckAntiAddictionType(age => {
            if (age == AntiAddictionType.未认证_不能继续) this.DelayCall(StepDelay, static () => Ui.PushPanel(UIPanelType.AlertPanel_anti_addiction));
            else CheckAgreement();
        });
    }

    private void CheckAgreement() {
        if (VekChannelManager.IsAcceptAdsPolicy() || SDKManager.HasDealUserAgreement()) {
            StartGameProper();
            return;
        }
        // At once: the login panel is still folding, and its shade hides the title until the question's own does.
        SDKManager.DealUserAgreement();
        UserAgreement.Ask(StartGameProper);
    }

    private void StartGameProper() {
        if (GetAntiState() == AntiAddictionType.未成年_待处理) this.DelayCall(StepDelay, ShowMinorsNotice);
        VekChannelManager.OnChannelLogOutEvent -= AskToLogInAgain;
        VekChannelManager.OnChannelLogOutEvent += AskToLogInAgain;
        CheckUpdate();
    }

    private void ShowMinorsNotice() {
        isStopUpdate = true;
        Ui.Push<Alertpanel_anti>(UIPanelType.AlertPanel_anti)?.Init();
    }

    /// <summary>In any scene.</summary>
    private static void AskToLogInAgain() {
        Ui.ShowTip("您的账号已登出，请重新登录".ToText());
        GameLoginLogic.ShowLoginPanel(null);
        (GameLoginLogic.loginCallbacker as LoginPanel)?.ActiveCloseBtn(show: false);
    }

    /// <summary>The tables are as they will stay: wakes the managers, unless a newer version of the game wrote the save.</summary>
    public void UpdateFinish() {
        if (isUpdateConfig || isRefused) return;
        VekUtils.SetGameStopWatchPause(isPause: false);
        cancelBtn.Node.Active = false;
        if (!VekUtils.IsSaveMatchThisVersion()) {
            RefuseSave();
            return;
        }
        isUpdateConfig = true;
        progressSlider.Node.Active = true;
        bool areTablesRead = GameManager.instance.Alive();
        if (!areTablesRead) Background.Run(() => {
            try { WarmUp.ReadTables(); }
            finally { areTablesRead = true; }
            return Task.CompletedTask;
        });
        this.DelayCall(StepDelay, () => this.Schedule("WakeManagers", _ => {
            if (!areTablesRead) return true;
            WakeManagers();
            Run(WarmUp.ForStart());
            return false;
        }));
    }

    /// <summary>They outlive the scenes, so a second visit to the title finds them awake.</summary>
    public void WakeManagers() {
        if (GameManager.instance.Alive()) manager.Destroy();
        else manager.Active = true;
    }

    private void RefuseSave() {
        isRefused = true;
        if (Ui.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } refusal) return;
        refusal.ShowAlert(SDKManager.ExitGame, null, "UI_存档检测_版本不匹配".ToText(), "UI_作弊提示_标题".ToText());
        refusal.SetBtnTxt("UI_存档检测_2".ToText(), "");
    }

    /// <summary>Waits for the requests for time and remote keys that still run; it starts none.</summary>
    public void EnterMainScene() {
        int pending = 2;
        WebTime.WaitWebTimeRequestFinished(() => pending--, resendRequestWhenNeeded: false);
        VekServerArgs.WaitKeyValuesDownloadFinished(() => pending--, redownloadWhenNeeded: false);
        this.Schedule("WaitWebSome", _ => {
            if (pending > 0) return true;
            EventTracker.TrackPoint("加载界面", onlyTrackOnce: true, needCountryFlag: true);
            async.Allowed = true;
            return false;
        });
    }
}
