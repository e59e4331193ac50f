namespace Lanternwood.Game;

/// <summary>The menu between two runs: the counters at the top, five pages side by side, and the tabs that slide between them.</summary>
public sealed partial class MainUI : Component {
    private const float SlideTime = 0.2f, FadeTime = 0.3f, RefreshInterval = 0.5f;
    private const int FirstChapter = 1;
    private static readonly Vector2 highlightHome = new(0, 93.5f);

    /// <summary>Null outside the menu's scene.</summary>
    public static MainUI? instance { get => field.OrNone(); private set; }

    [Authored] public Node mainUIGO = null!;
    /// <summary>The strip of pages, with its pivot at its left end.</summary>
    [Authored] public Node panelParent = null!;
    [Authored] public List<Group> pageCanvasGroupList = [];
    [Authored] public Node bottomGO = null!;
    /// <summary>The highlight behind the selected tab.</summary>
    [Authored] public Image bottomBg = null!;
    [Authored] public List<BottomBtn> bottomBtns = [];
    public MenuPage currentPageId;
    public ShopPanel shopPanel = null!;
    public RoleDetail roleDetailPanel = null!;
    public FairylandPanel fairylandPanel = null!;

    private bool isFirstIn = true;
    private float lastTime;

    private static UserDataManager Profile => UserDataManager.instance;
    private static UIManager Ui => UIManager.Instance;
    private static ChapterSelect Hub => ChapterSelect.instance!;

    protected override void OnCreated() {
        instance = this;
        lastTime = Time.Now;
        shopPanel = ControllerOf<ShopPanel>(MenuPage.Shop);
        roleDetailPanel = ControllerOf<RoleDetail>(MenuPage.Heroes);
        fairylandPanel = ControllerOf<FairylandPanel>(MenuPage.MopUp);
    }

    private T ControllerOf<T>(MenuPage page) where T : Component =>
        pageCanvasGroupList[(int)page].Node.GetBelow<T>(inactive: true)
            ?? throw new InvalidOperationException($"the page {page} has no {typeof(T).Name}");

    protected override void OnStart() {
        MonthCardVIPManager.CheckOldPlayer();
        InitBottomBtn();
        StartTopBar();
        ResetButtonState();
        SelectBottomBtn(MenuPage.Chapters);
        // A first-time player sees nothing of the menu on the way into the first run.
        mainUIGO.GetOrAdd<Group>().Alpha = 0;
        bool staysHere = Profile.SelectPlayer.Value;
        if (staysHere) {
            RestartGame();
            MusicManager.PlayMusic("Sound/music_hall");
            EventTracker.TrackPoint("第一次进入主菜单", onlyTrackOnce: true, needCountryFlag: true);
        }
        else InitRoleSelect();
        AdsManager.LoadAdsScene("Free Box");
        EventTracker.TrackPlayerLevel(Profile.AccountInfo.Value.accountLv);
        if (staysHere) CheckPopPanel();
        RefreshSwitchShemaBtn();
        ShowTelentGuide();
    }

    /// <summary>Gives a first-time player the first hero and starts chapter 1.</summary>
    public static void InitRoleSelect() {
        Profile.SelectRole(Profile.firstRole);
        StartFirstRun();
    }

    /// <summary>With the hero who is chosen.</summary>
    public static void StartFirstRun() {
        Profile.SelectPlayer.Value = true;
        Profile.SelectPlayer.Save();
        EventTracker.TrackEvent("heroInitial", $"{(int)Profile.PlayerChooseRole.Value}");
        GameManager.instance.StartGame(FirstChapter);
        Profile.LastChapterRecord(FirstChapter);
    }

    [Operation] public void StartGame() => GameManager.instance.StartGame(StaticGroup<ChapterTableInfo>.GetStaticInfoById(FirstChapter)!.chapter);
    [Operation] public void ShowOpenAnimation() => Ui.PushPanel(UIPanelType.OPENANIMATION_PANEL);

    /// <summary>Shows the menu.</summary>
    public void RestartGame() {
        Node.Active = mainUIGO.Active = true;
        Tween.Alpha(mainUIGO.GetOrAdd<Group>(), 1, FadeTime).Unscaled();
    }

    public void HideUpBottom(bool hide) => upGO.Active = bottomGO.Active = !hide;

    private static void RefreshSwitchShemaBtn() {
        Hub.SetSchemaBtnState(EndlessManager.IsOpenEndless());
        Hub.SetHeroSchemaState();
    }

    private void InitBottomBtn() {
        SelectTab(MenuPage.Chapters);
        bottomBg.Node.Rect!.AnchoredPosition = highlightHome;
        panelParent.LocalPosition = panelParent.LocalPosition with { X = StripX(MenuPage.Chapters) };
    }

    /// <summary>Expeditions are for those who have finished chapter 1.</summary>
    private void ResetButtonState() =>
        bottomBtns[(int)MenuPage.MopUp].IsLock(
            Profile.BestScore.Value is not ({ maxChapter: > 1 } or { maxChapter: 1, maxLv: LevelManager.maxLevel }));

    [Operation]
    public void GoToChapter() {
        ExTools.QuickButtonAni();
        SelectBottomBtn(MenuPage.Chapters);
    }

    /// <param name="type">What the player lacks; the shop opens as it was left all the same.</param>
    [Operation]
    public void GoToShop(ShopEntry type) {
        ExTools.QuickButtonAni();
        SelectBottomBtn(MenuPage.Shop);
    }

    public void SelectBottomBtn(MenuPage idx) {
        // A slide that is cut short must not hide the pages that this one passes.
        Tweens.Kill(panelParent);
        ShowPages(currentPageId, idx);
        currentPageId = idx;
        // A page that slides out must not open a screen of its own.
        for (int i = 0; i < pageCanvasGroupList.Count; i++) pageCanvasGroupList[i].Touchable = i == (int)idx;
        if (!isFirstIn) MusicManager.PlaySound("Sound/sound_btn_tag");
        isFirstIn = false;
        SelectTab(idx);
        Tween.Position(bottomBg.Node, Axis.X, bottomBtns[(int)idx].Node.Position.X, SlideTime).For(panelParent).OnComplete(OnPageChanged);
        Tween.LocalPosition(panelParent, Axis.X, StripX(idx), SlideTime);
    }

    private float StripX(MenuPage page) => -Canvas.Width / 2 - panelParent.Rect!.SizeDelta.X * (int)page / bottomBtns.Count;

    private void SelectTab(MenuPage page) {
        foreach (var tab in bottomBtns) {
            if (tab.idx == page) tab.Select();
            else tab.NoSelect();
        }
    }

    /// <summary>Draws only these two pages and those between them.</summary>
    private void ShowPages(MenuPage one, MenuPage other) {
        int first = Math.Min((int)one, (int)other);
        int last = Math.Max((int)one, (int)other);
        for (int i = 0; i < pageCanvasGroupList.Count; i++) pageCanvasGroupList[i].Alpha = i >= first && i <= last ? 1 : 0;
    }

    private void OnPageChanged() {
        GuideManager.instance?.BeginNext();
        ShowPages(currentPageId, currentPageId);
        roleDetailPanel.ShowSkill();
    }

    protected override void OnFrame() {
        if (GameManager.instance.noSDK) ReadDeveloperKeys();
        if (Time.Now - lastTime > RefreshInterval) {
            lastTime = Time.Now;
            ResetEneryInfo();
            Hub.RefrshSevenDay();
            Hub.RefrshVIPMonthCardBtn();
            Hub.RefrshEveryDayGift();
            Hub.RefrshTimeGift();
        }
        if (Input.WentDown(Key.Escape) && !Ui.IsWebViewShown && !IsCovered) AskToQuit();
    }

    private static void ReadDeveloperKeys() {
        if (Input.WentDown(Key.Q)) Ui.PushPanel(UIPanelType.ChallengeSuccessPanel);
        if (Input.WentDown(Key.E))
            Ui.Push<EmailPanel>(UIPanelType.EMAIL_PANEL)?.Init(MailReward.Diamonds, 300, "UI_邮件界面_内容_1".ToText(), "UI_邮件界面_内容_2".ToText());
    }

    private static void AskToQuit() {
        if (VekChannelManager.HasExitPanel()) {
            VekChannelManager.ShowExitPanel();
            return;
        }
        if (Ui.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } question) return;
        question.ShowAlert(SDKManager.ExitGame, question.ClosePanel, "UI_退出游戏_描述".ToText(), "UI_退出游戏_标题".ToText());
        question.SetBtnTxt("UI_退出游戏_按钮_确定".ToText(), "UI_退出游戏_按钮_取消".ToText());
    }
}
