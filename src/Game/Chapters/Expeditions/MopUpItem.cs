namespace Lanternwood.Game;

/// <summary>One chapter's expedition: what it brings, how long it takes, and its button for each state.</summary>
public sealed class MopUpItem : Component {
    private const int minuteNeedDiamond = 2, Dialogues = 10, NoNetworkDialogue = 7;
    private const float RefreshInterval = 0.5f, DialogueInterval = 30;

    [Authored] public Image img_ChapterBg = null!, sky = null!, img_hero = null!;
    [Authored] public Text txt_heroGuan = null!, txt_ChapterName = null!, txt_time = null!, txt_mopUpdes = null!, txt_lock = null!;
    [Authored] public Text txt_finishNeedDiamond = null!, txt_dailyCount = null!;
    /// <summary>Equipment, scrolls, stones, coins; each is a child of its line.</summary>
    [Authored] public List<Text> itemNumTxt = [];
    [Authored] public Slider slider_time = null!;
    [Authored] public Node goTimeEnd = null!, goTimeing = null!, goHero = null!;
    [Authored] public Node goLock = null!, goCanMopUp = null!, goMopUpDoing = null!, goMopUpEnd = null!;
    [Authored] public Button btn_selectHeroBtn = null!;
    /// <summary>Usable, used up.</summary>
    [Authored] public List<Picture?> selectBtnSprites = [];
    /// <summary>Expeditions to one chapter in a day.</summary>
    [Authored] public int dailyTimes = 3;
    public int chapterId;
    public EnergyClock mopUpEnergyClock = null!;
    public ChapterMopUpState chapterMopUpState;

    private ChapterIdelInfo row = null!;
    private DynamicMopUpChapter record = null!;
    private float lastTime = Time.Never, lastTime2 = Time.Never;

    private int LeftToday => Math.Max(dailyTimes - record.StartsToday, 0);
    private int FinishPrice => minuteNeedDiamond * (mopUpEnergyClock.DurationToNextSeconds / 60);

    public void Init(int chapterId) {
        this.chapterId = chapterId;
        row = StaticGroup<ChapterIdelInfo>.GetStaticInfoById(chapterId)!;
        record = ChapterManager.Expedition(chapterId)!;
        img_ChapterBg.Picture = Pictures.Load($"UIIcon/MopUp/chapterpic_{chapterId}");
        sky.Picture = Pictures.Load($"ChapterSelect/chapter_fr_{chapterId}_1");
        txt_ChapterName.Value = $"UI_章节名称_{chapterId}".ToText();
        txt_lock.Value = "UI_远征界面_解锁提示".ToText(txt_ChapterName.Value);
        foreach (var (label, range) in itemNumTxt.Zip([row.equipDrop, row.scrollDrop, row.stoneDrop, row.gold])) {
            label.Value = $"X{range[0]}";
            label.Node.Parent!.Active = range[1] != 0 || range == row.gold;
        }
        mopUpEnergyClock = EnergyManager.AddClock(new(record.ClockName, maxEnergy: 1, row.needTime * 60, isMustNeedWebTime: true));
        RefreshMopUpdes();
        RefreshMopUpItem();
    }

    protected override void OnFrame() {
        if (Time.Now - lastTime > RefreshInterval) RefreshMopUpItem();
        if (Time.Now - lastTime2 > DialogueInterval) RefreshMopUpdes();
    }

    public void RefreshMopUpItem() {
        lastTime = Time.Now;
        FollowClock();
        chapterMopUpState = record.chapterMopUpState;
        if (record.playerRole != 0) {
            img_hero.Picture = record.playerRole.Avatar();
            txt_heroGuan.Value = "UI_无尽奖励_最高层数".ToText(EndlessManager.BestFloor(record.playerRole));
        }
        RefreshFinishNeedDiamond();
        RefreshDailyCount();
        SetSelectBtn();
        slider_time.Value = mopUpEnergyClock.EnergyRateToNext;
        goLock.Active = chapterMopUpState == ChapterMopUpState.Lock;
        goCanMopUp.Active = chapterMopUpState == ChapterMopUpState.CanMopUp;
        goMopUpDoing.Active = chapterMopUpState == ChapterMopUpState.MopUpDoing;
        goMopUpEnd.Active = chapterMopUpState == ChapterMopUpState.MopUpEnd;
        goHero.Active = goMopUpDoing.Active || goMopUpEnd.Active;
        goTimeEnd.Active = goMopUpEnd.Active;
        goTimeing.Active = !goMopUpEnd.Active;
        string duration = row.needTime < 60 ? "{0}m".ToText(row.needTime) : "{0}h".ToText(row.needTime / 60);
        txt_time.Value = goMopUpDoing.Active
            ? TimeSpan.FromSeconds(mopUpEnergyClock.DurationToNextSeconds).ToCountdown()
            : $"{"UI_远征界面_耗时".ToText()}:{duration}";
    }

    private void FollowClock() {
        if (record.chapterMopUpState == ChapterMopUpState.Lock) return;
        var state = !mopUpEnergyClock.IsEnergyFull
            ? ChapterMopUpState.MopUpDoing
            : record.getReward ? ChapterMopUpState.CanMopUp : ChapterMopUpState.MopUpEnd;
        if (state == ChapterMopUpState.CanMopUp) DynamicMopUpRoleState.Of(record.playerRole)?.Set(PlayerMopUpState.NotMopUp);
        if (state == record.chapterMopUpState) return;
        record.chapterMopUpState = state;
        record.Save();
    }

    public void RefreshMopUpdes() {
        lastTime2 = Time.Now;
        txt_mopUpdes.Value = $"UI_远征界面_远征中_对话{(mopUpEnergyClock.IsClockStop ? NoNetworkDialogue : Rng.Game.Through(1, Dialogues))}".ToText();
    }

    public void SetSelectBtn() {
        btn_selectHeroBtn.Interactable = LeftToday > 0;
        btn_selectHeroBtn.Get<Image>()!.Picture = selectBtnSprites[LeftToday > 0 ? 0 : 1];
    }

    public void RefreshDailyCount() => txt_dailyCount.Value = $"{LeftToday}/{dailyTimes}";
    public void RefreshFinishNeedDiamond() => txt_finishNeedDiamond.Value = $"{FinishPrice}";

    [Operation]
    public void OnChooseHeroClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (UIManager.Instance.Push<MopUpChooseHeroPanel>(UIPanelType.MopUpChooseHeroPanel) is not { } panel) return;
        panel.chapterId = chapterId;
        panel.currentMopupPanel = this;
    }

    [Operation]
    public void OnGetAwardClick() {
        if (!record.IsWaiting) return;
        TaskAndAchiveManager.AddMopUpCount();
        TaskAndAchiveManager.AddTotalMopUp();
        ExTools.ButtonSound("Sound/sound_btn");
        BoxOpenPanel.Open(GetAwardList(), BoxType.勇者宝箱);
        DynamicMopUpRoleState.Of(record.playerRole)?.Set(PlayerMopUpState.NotMopUp);
        record.Reset(ChapterMopUpState.CanMopUp);
        RefreshMopUpItem();
    }

    public List<BoxUnit> GetAwardList() {
        List<BoxUnit> finds = [];
        for (int left = Draw(row.equipDrop); left > 0; left--) {
            int id = EquipManager.instance.GetEquipID(row.quality.GetRandomInfo()?.quality ?? 1,
                boxRandom: true, limitByAccountLv: true, needWeight: false);
            if (id != 0) finds.Add(new(BoxUnitType.Equip, id, 1));
        }
        ItemType[] scrolls = [ItemType.武器强化劵, ItemType.戒指强化劵, ItemType.防具强化劵, ItemType.鞋子强化劵, ItemType.项链强化劵, ItemType.裤子强化劵];
        for (int left = Draw(row.scrollDrop); left > 0; left--) finds.Add(new(BoxUnitType.Material, MaterialId.Of(ExTools.Random(scrolls)), 1));
        finds.Add(new(BoxUnitType.Material, MaterialId.Stone, Draw(row.stoneDrop)));
        finds.Add(new(BoxUnitType.Coin, 0, Draw(row.gold)));
        return finds.FindAll(static find => find.num > 0);
    }

    private static int Draw(List<int> range) => range[1] > range[0] ? Rng.Game.Below(range[0], range[1]) : range[0];

    [Operation]
    public void ClickFinishBtn() {
        ExTools.ButtonSound("Sound/sound_btn");
        ShowTipsPanel(FinishPrice);
    }

    public void ShowTipsPanel(int number) => Confirmation.Ask("UI_远征_提示是否立即完成".ToText(number), "UI_远征加速_立刻完成".ToText(), ClickComfirmFinish);

    public void ClickComfirmFinish() {
        // A refused payment shows its own tip.
        if (mopUpEnergyClock.IsEnergyFull || !UserDataManager.instance.AddDiamond(-FinishPrice, playAnim: true)) return;
        // The seconds left are rounded down.
        mopUpEnergyClock.TimeBoost(mopUpEnergyClock.DurationToNextSeconds + 1);
        mopUpEnergyClock.Update(sendEvent: true);
        RefreshMopUpItem();
    }
}
