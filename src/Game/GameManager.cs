namespace Lanternwood.Game;

/// <summary>The root of the game: starts, pauses and ends runs, and holds the running one's hero and room.</summary>
public sealed partial class GameManager : Component {
    private const float PlayTimeCheck = 900;
    private const string EmailCheckedKey = "oneCheckNewOldPlayer2";

    public static GameManager instance { get; private set; } = null!;
    /// <summary>The player agreed to the privacy notice.</summary>
    public static readonly AutoSaveValue<bool> agreePrivacy = new("_dasfa_2128");

    /// <summary>The hero; there is one only in a run.</summary>
    public CharacterPlayer player = null!;
    public LevelFloor? curLevelFloor;
    /// <summary>Keys and logs for developers.</summary>
    [Authored] public bool noSDK;
    /// <summary>What lines are made of: aiming, rims of blasts, lasers.</summary>
    public List<Material> lrs = [
        new() { Kind = "glow" }, new() { Kind = "glow" }, new() { Kind = "glow" },
        // The hammers of fire, ice, poison and thunder.
        Material.Parse("#FF7A2EC0"), Material.Parse("#7FDBFFC0"), Material.Parse("#8BE03AC0"), Material.Parse("#8F78FFC0"),
    ];
    public int selectChapter { get => Record.Chapter.Value; set => Record.Chapter.Value = value; }
    public SchemaType selectSchemaType { get => Record.Mode.Value; set => Record.Mode.Value = value; }
    /// <summary>Revives left.</summary>
    public int remainingNum { get => Record.ResurgenceNum.Value; set => Record.ResurgenceNum.Value = value; }
    public int enterMainUINum;
    /// <summary>Cleared when the hero enters a room.</summary>
    public List<Trail> clearTrails = [];
    public float checkTime;
    /// <summary>An old player has yet to see the mail about what changed for them.</summary>
    public bool isShowEmail;
    public int trapDamage;

    private static BattleDataManager Record => BattleDataManager.instance;

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        // Errors are always told; the chatter is for developers.
        SetDeveloperMode(noSDK);
        StaticGroup<CloudItemData>.Reload();
        StaticGroup<PackInfo>.Reload();
        StaticGroup<OneDayTask>.Reload();
        StaticGroup<ActiveRewards>.Reload();
        StaticGroup<Achievement>.Reload();
        isShowEmail = IsShowEmail();
        Scenes.Loaded += SceneLoadListen;
        GameLoginLogic.OnLoginPanelOpen =
            static () => GameLoginLogic.loginCallbacker = UIManager.Instance.PushPanel(UIPanelType.LOGIN_PANEL) as IGameLoginCallbacker;
        VekGameService.MethodForOpenLeaderboardByUrl = static address => UIManager.Instance.ShowWebView(address, WebPageType.ThisPeriod);
    }

    public void SetDeveloperMode(bool isOn) {
        noSDK = isOn;
        Log.ErrorsOnly = !isOn;
        Joystick.LettersSteer = !isOn;
    }

    protected override void OnStart() {
        if (instance != this) return;
        VekServerArgs.DownloadKeyValueData("", null, 10);
        ActivityManager.Init();
        AdsManager.SmartStartLoadAdsScene("Free Box", 15, 0);
    }

    protected override void OnFrame() {
        if (instance != this) return;
        checkTime += Time.Delta;
        if (checkTime >= PlayTimeCheck) LimitPlayTime();
        if (noSDK && Input.WentDown(Key.Space)) UserDataManager.instance.AddAcountExp(1000);
        if (noSDK && Input.WentDown(Key.C) && ChapterManager.HaveChallengeMedal() is { } medal) ChapterManager.SetMedalStateShow(medal);
    }

    /// <summary>Minors may play from 8 to 22 o'clock, 90 minutes a day.</summary>
    private void LimitPlayTime() {
        if (LoadingScene.GetAntiState() != AntiAddictionType.未成年_待处理) return;
        checkTime = 0;
        if (!MinorRules.MayPlay) UIManager.Instance.Push<Alertpanel_anti>(UIPanelType.AlertPanel_anti)?.Init();
    }

    public bool IsShowEmail() {
        if (DataCoder.LoadValue<bool>(EmailCheckedKey)) return false;
        if (UserDataManager.instance.isNewPlayer) EmailShown();
        return !UserDataManager.instance.isNewPlayer;
    }

    public void EmailShown() {
        isShowEmail = false;
        DataCoder.SaveValue(EmailCheckedKey, true);
    }

    public void PauseGame() {
        Time.Scale = 0;
        if (player.Alive()) player.walkAu?.Mute = true;
    }

    public void RestartGame() {
        Time.Scale = 1;
        if (player.Alive()) player.walkAu?.Mute = false;
    }

    /// <summary>The player wants the plainest picture.</summary>
    public static bool isLower => Quality.Most == 1;
    /// <summary>Texels across the shadows.</summary>
    public static int mRenderTexSize => Quality.Levels[Quality.Most].ShadowSize;

    /// <summary>How good the picture may get: 0 plain, 1 middle, 2 all there is. The game goes back to its title.</summary>
    public void SetQulityLevel(int level) {
        if (level is >= 0 and <= 2) Quality.Most = level + 1;
        ExTools.LoadScene(0);
    }

    public void SetCurLevelFloor(LevelFloor room) => curLevelFloor = room;

    public void ToRateUs() {
        DataCoder.SaveValue("ToRateUs", true);
        SDKManager.RateApp();
    }

    /// <summary>Two rankings know an endless run: everybody's, and that of the hero.</summary>
    public void ReportEndlessScore(int level, Action<bool>? callback) {
        VekGameService.ReportScore("Endless Stage", level);
        VekGameService.ReportScore(GetEndlessLeaderboardScene(true), level, callback);
    }

    public string GetEndlessLeaderboardScene(bool isNew) {
        string hero = UserDataManager.instance.PlayerChooseRole.Value switch {
            PlayerRole.ALICE => "Alice",
            PlayerRole.ALIBABA => "Alibaba",
            PlayerRole.LittleRedRidingHood => "Red",
            PlayerRole.Elsa => "Elsa",
            PlayerRole.Bobby => "Bobby",
            _ => "",
        };
        return hero.Length == 0 ? "" : hero + " Endless" + (isNew ? "" : " Old");
    }
}
