namespace Lanternwood.Game;

/// <summary>The menu's chapter page: a strip of cards for each mode, what is known of the chapter shown, and the way into a run.</summary>
public sealed partial class ChapterSelect : Component {
    private const string PagesKey = "SchemaChapter", Unknown = "???";
    private const float ActivityInterval = 5, SlideDelay = 0.02f;

    public static ChapterSelect? instance { get => field.OrNone(); private set; }

    [Authored] public Template galaxySelectItem = null!;
    /// <summary>By mode; the endless mode's is never paged.</summary>
    [Authored] public List<PageView> pageViews = [];
    [Authored] public Node normalSchemaGO = null!, endlessSchemaGO = null!, heroSchemaGo = null!, hellSchemaGo = null!;
    [Authored] public Node previousArrow = null!, nextArrow = null!;
    [Authored] public Text lengthText = null!, descText = null!, passLevelTitle = null!;
    /// <summary>Above the next reward: the one that waits to be claimed.</summary>
    [Authored] public Text waitingReward = null!;
    [Authored] public Node rewardIcon = null!, medalList = null!;
    [Authored] public Toggle challengeToggle = null!;

    public SchemaType curSchemaType;
    public bool CurSchemaIsChallenge;
    /// <summary>The page shown, which is the chapter less one, and that of the last refresh.</summary>
    public int curIndex, lastIndex;
    public int maxCount = 10;
    /// <summary>The page of each mode.</summary>
    public List<int> idxList = [0, 0, 0, 0];
    public List<ChapterSelectItem> galaxySelectItemList = [], heroSelectItemList = [], hellSelectItemList = [];
    /// <summary>The pages of the cards that <see cref="RefrshItemPos"/> recycles.</summary>
    public List<int> itemIndexList = [0, 1, 2];
    public List<MedalItem> medalItemsList = [];
    public float refreshActivityTimer = 3;

    private static UserDataManager Profile => UserDataManager.instance;
    private bool IsEndless => curSchemaType == SchemaType.EndlessSchema;
    private int Chapter => curIndex + 1;
    private PageView Pager => pageViews[(int)curSchemaType];

    private List<ChapterSelectItem> Cards(SchemaType mode) => mode switch {
        SchemaType.NormalSchema => galaxySelectItemList,
        SchemaType.HeroSchema => heroSelectItemList,
        SchemaType.HellSchema => hellSelectItemList,
        _ => [],
    };

    protected override void OnCreated() {
        instance = this;
        TaskAndAchiveManager.Init();
        rightBtnList.Active = GameManager.instance.isIOSAudit;
        RefrshTimeGift();
        ActivityManager.BindActivityEventListener(this, RefreshCloudGiftBtn);
    }

    protected override void OnStart() {
        Init();
        // At once: what lies below them would hop when the offers come two seconds later.
        RefreshActivities();
        this.AddEventListener(ProfileEvents.Ticket, _ => {
            if (IsEndless) RefrshEndlessShow();
        });
    }

    public void Init() {
        this.AddEventListener("ResetLevelRewardAni", _ => RefrshRewardIcon());
        this.AddEventListener(ProfileEvents.HeroUnlocked, _ => {
            RefrshRewardIcon();
            RefrshRoleGiveButton();
        });
        maxCount = ChapterManager.Count;
        curSchemaType = Enum.IsDefined(Profile.CurSchemaType.Value) ? Profile.CurSchemaType.Value : SchemaType.NormalSchema;
        CurSchemaIsChallenge = Profile.RecordSchemaIsChallenge.Value;
        challengeToggle.Set(CurSchemaIsChallenge, notify: false);
        foreach (var mode in ChapterManager.Modes) CreateCards(mode);
        CheckSchemaRedPoint();
        RecoverBtns();
        RefreshSchemaBtns();
        RefreshSchemaBtn();
        RefrshRoleGiveButton();
        RefrshSevenDay();
        RestorePages();
        RrfrshItemScale(haveAni: false);
        if (Cards(curSchemaType).FindLast(static card => card.chapterState == ChapterState.JustOpened) is { } opened)
            PageToAni(opened.chapterID - 1, SlideDelay);
        RershSchemaShow();
    }

    private void CreateCards(SchemaType mode) {
        var pager = pageViews[(int)mode];
        for (int chapter = 1; chapter <= maxCount; chapter++) {
            var card = galaxySelectItem.Make(pager.content).Get<ChapterSelectItem>()!;
            Place(card, page: chapter - 1);
            card.schemaType = mode;
            card.Init(chapter);
            Cards(mode).Add(card);
        }
        pager.Init(maxCount);
    }

    /// <summary>After the program's start each mode opens where the player has got to, later where it was left.</summary>
    private void RestorePages() {
        if (GameManager.instance.enterMainUINum > 1 && DataCoder.LoadList<int>(PagesKey) is { } saved && saved.Count == idxList.Count)
            idxList = saved;
        else {
            foreach (var mode in ChapterManager.Modes) idxList[(int)mode] = ChapterManager.GetLastChapter(mode) - 1;
            DataCoder.SaveList(PagesKey, idxList);
        }
        foreach (var mode in ChapterManager.Modes) pageViews[(int)mode].pageTo(idxList[(int)mode]);
        TakePageFromPager();
    }

    private void TakePageFromPager() {
        if (IsEndless) return;
        curIndex = Math.Max(Pager.GetPageIndex(), 0);
        lastIndex = curIndex;
    }

    protected override void OnFrame() {
        refreshActivityTimer += Time.RealDelta;
        if (refreshActivityTimer > ActivityInterval) {
            refreshActivityTimer = 0;
            RefreshActivities();
        }
        RefreshLevelUpTime();
        if (IsEndless) {
            RefrshEndlessShow();
            return;
        }
        curIndex = Math.Max(Pager.GetPageIndex(), 0);
        if (curIndex == lastIndex) return;
        lastIndex = curIndex;
        idxList[(int)curSchemaType] = curIndex;
        DataCoder.SaveList(PagesKey, idxList);
        RefrshShow();
        MusicManager.PlaySound("Sound/sound_switch");
        RrfrshItemScale(haveAni: true);
    }

    public void PageTo(SchemaType schemaType, int pageIdx) {
        curIndex = pageIdx;
        pageViews[(int)schemaType].pageTo(pageIdx);
        RefrshShow();
    }

    public void PageToAni(int pageIdx, float time) => Tween.Timer(this, time).OnComplete(() => SlideTo(pageIdx));
    [Operation] public void nextPage() => SlideTo(curIndex + 1);
    [Operation] public void prePage() => SlideTo(curIndex - 1);

    // The next frame takes the page from the pager, which ignores one that it lacks.
    private void SlideTo(int page) => Pager.pageToAni(page);

    /// <summary>For a strip that recycles three cards: moves the first one that is out of sight next to the page shown.</summary>
    public void RefrshItemPos() {
        int slot = itemIndexList.FindIndex(page => Math.Abs(page - curIndex) >= 2);
        if (slot < 0) return;
        int to = itemIndexList[slot] > curIndex && curIndex > 0 ? curIndex - 1 : curIndex + 1;
        if (to >= maxCount || itemIndexList.Contains(to)) return;
        itemIndexList[slot] = to;
        Place(galaxySelectItemList[slot], to);
    }

    private static void Place(ChapterSelectItem card, int page) => card.Node.Rect!.AnchoredPosition = new(Canvas.Width * (page + 0.5f), 0);

    public void RrfrshItemScale(bool haveAni) {
        foreach (var card in Cards(curSchemaType)) {
            if (haveAni) card.ScaleAni(small: card.chapterID != Chapter);
            else card.ScaleNoAni(small: card.chapterID != Chapter);
        }
        endlessSchemaGO.GetBelow<ChapterSelectItem>(inactive: true)?.ScaleAni(small: false);
    }

    /// <summary>What is known of the chapter shown.</summary>
    public void RefrshShow() {
        if (IsEndless || ChapterManager.Record(curSchemaType, Chapter) is not { } record) return;
        var next = ChapterManager.GetNextRewardInfo(curSchemaType);
        passLevelTitle.Value = next is null ? "UI_章节_全部通关".ToText() : "UI_章节_通关奖励".ToText(next.chapter, next.stageNumber);
        startText.Value = "UI_章节_开始".ToText();
        SetCost(StartCost.Energy, curSchemaType == SchemaType.NormalSchema ? NormalEnergy : HardEnergy);
        startBtn.Node.Active = record.CanStart;
        int rooms = record.StaticInfo.stagenumber;
        lengthText.Value = IsUnknown(record) ? "UI_章节_章节长度".ToText(Unknown) : "UI_章节_最高层数".ToText(BestRoom(rooms), rooms);
        RefreshChanellengeToggleShow();
        descText.Value = IsSelectChanelleng() ? "UI_挑战_规则说明".ToText() : Description(record);
        descText.Align = IsSelectChanelleng() ? Align.MiddleLeft : Align.MiddleCenter;
        previousArrow.Active = curIndex > 0;
        nextArrow.Active = Chapter < maxCount;
        RefrshMedal();
        CheckSchemaRedPoint();
    }

    private int BestRoom(int rooms) {
        var best = ChapterManager.Best(curSchemaType);
        return best.maxChapter > Chapter ? rooms : best.maxChapter == Chapter ? best.maxLv : 0;
    }

    /// <summary>Not released yet, or withdrawn by a table package.</summary>
    private static bool IsUnknown(ChapterRecord record) => record.state == ChapterState.NotReleased || record.StaticInfo.isOpen != 1;

    private static string Description(ChapterRecord record) => record.state switch {
        _ when IsUnknown(record) => Unknown,
        ChapterState.Locked or ChapterState.JustOpened => "UI_章节_解锁章节描述".ToText(),
        _ => record.CanStart ? $"UI_章节描述_{record.Id}".ToText() : "UI_英雄模式_未解锁说明_2".ToText(),
    };

    public void RefrshEndlessShow() {
        var hero = Profile.PlayerChooseRole.Value;
        int next = EndlessManager.GetNextEndlessRewardLevel(hero);
        descText.Value = "UI_无尽界面_说明".ToText();
        descText.Align = Align.MiddleCenter;
        lengthText.Value = "UI_无尽奖励_最高层数".ToText(EndlessManager.BestFloor(hero));
        passLevelTitle.Value = next < 0 ? "UI_章节_全部通关".ToText() : "UI_无尽界面_奖励_标题".ToText(next);
        startText.Value = "UI_无尽界面_按钮_开始挑战".ToText();
        startBtn.Node.Active = true;
        previousArrow.Active = false;
        nextArrow.Active = false;
        SetEndlessCost();
    }

    public bool CanChanellenge() =>
        ChapterManager.HasFinished(SchemaType.NormalSchema, ChapterManager.ChallengeChapter) && ChapterManager.IsPassed(curSchemaType, Chapter);

    public bool IsSelectChanelleng() => challengeToggle.Node.Active && challengeToggle.On;

    public bool RefreshChanellengeToggleShow() {
        challengeToggle.Node.Active = CanChanellenge();
        costGO.Active = !IsSelectChanelleng();
        return challengeToggle.Node.Active;
    }

    [Operation]
    public void ChangeChallengeState() {
        ExTools.ButtonSound("Sound/sound_btn");
        Profile.ChallengeTypeRecord(challengeToggle.On);
        RefrshShow();
        this.SendEvent("RefreshDesc", []);
    }

    [Operation]
    public void ShowLevelReward() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (IsEndless) UIManager.Instance.PushPanel(UIPanelType.ENDLESS_PANEL);
        else UIManager.Instance.Push<ChapterLevel>(UIPanelType.LEVEL_REWARD_PANEL)?.Init(Chapter);
    }

    /// <summary>The chest hops while something can be claimed.</summary>
    public void RefrshRewardIcon() {
        var step = IsEndless ? null : ChapterManager.GetCanGetRewardInfo(curSchemaType).FirstOrDefault();
        bool isClaimable = IsEndless ? EndlessManager.CheckHaveEndlessGift() : step is not null;
        waitingReward.Node.Active = isClaimable;
        waitingReward.Value = step is null ? "UI_无尽界面_待领取奖励".ToText() : "UI_章节_待领取奖励".ToText(step.chapter, step.stageNumber);
        Tweens.Kill(rewardIcon);
        rewardIcon.LocalScale = new(0.8f);
        rewardIcon.Find("Badge")?.Active = isClaimable;
        if (isClaimable)
            Tween.Sequence(rewardIcon).Unscaled()
                .Append(Tween.Scale(rewardIcon, 0.9f, 0.15f))
                .Append(Tween.Scale(rewardIcon, 0.75f, 0.15f))
                .Wait(0.3f).Repeat();
    }

    public void RefrshMedal() {
        var medals = ChapterManager.Record(curSchemaType, Chapter)?.medalItems ?? [];
        medalList.Active = !IsEndless;
        while (medalItemsList.Count < medals.Count) {
            if (ObjectPool.GetInstance().GetObj("MedalItem", default, Quaternion.Identity, medalList)?.Get<MedalItem>() is not { } item) break;
            medalItemsList.Add(item);
        }
        foreach (var (i, item) in medalItemsList.Index()) {
            item.Node.Active = i < medals.Count;
            if (item.Node.Active) item.Init(medals[i]);
        }
    }

    public void NewMedalShow() {
        foreach (var item in medalItemsList) {
            if (item.Node.Active && item.data.state == MedalState.New) item.ShowItem();
        }
    }
}
