namespace Lanternwood.Game;

/// <summary>The reward steps around the player's best run in the hub's mode, a page each.</summary>
public sealed class ChapterLevel : BasePanel {
    private const float NextStepDelay = 0.2f, SmallLabel = 0.5f;

    [Authored] public Text trophyDesc = null!;
    [Authored] public List<LevelRewardItem> rewardArr = [];
    [Authored] public Button closeBtn = null!, getBtn = null!;
    [Authored] public Node previousArrow = null!, nextArrow = null!;
    [Authored] public PageView pageView = null!;
    [Authored] public Template levelItem = null!;
    public int chapterID;
    public List<ChapterLevelItem> levelItemList = [];
    /// <summary>The step shown, and that of the last refresh.</summary>
    public int curIndex, lastIndex;

    private List<RewardRecord> table = [];
    private Tween seq;

    private static SchemaType Mode => ChapterSelect.instance?.curSchemaType ?? SchemaType.NormalSchema;
    private RewardRecord? Step => table.ElementAtOrDefault(curIndex);

    public void Init(int id) {
        chapterID = id;
        seq.Kill();
        table = Mode switch {
            SchemaType.NormalSchema => ChapterManager.GetInfo(),
            SchemaType.HeroSchema => ChapterManager.GetHeroInfo(),
            SchemaType.HellSchema => ChapterManager.GetHellInfo(),
            _ => [],
        };
        foreach (var old in levelItemList) old.Node.DestroyNow();
        levelItemList = table.ConvertAll(CreateLabel);
        pageView.Init(table.Count);
        int afterClaimed = table.FindLastIndex(static step => step.state == RewardState.Claimed) + 1;
        PageTo(Math.Max(Math.Min(afterClaimed, table.Count - 1), 0));
        maskButton!.Interactable = true;
    }

    private ChapterLevelItem CreateLabel(RewardRecord step) {
        var label = levelItem.Make(pageView.content).Get<ChapterLevelItem>()!;
        label.Init(step.StaticInfo.chapter, step.StaticInfo.stageNumber);
        label.stamp.Active = step.state == RewardState.Claimed;
        return label;
    }

    public void RefrshShow() {
        previousArrow.Active = curIndex > 0;
        nextArrow.Active = curIndex < table.Count - 1;
        if (Step?.StaticInfo is not { } row) return;
        trophyDesc.Value = "UI_章节_奖励描述".ToText(row.chapter, row.stageNumber);
        var grants = row.RewardsOf(Mode);
        foreach (var (i, slot) in rewardArr.Index()) {
            slot.Node.Active = i < grants.Length;
            if (slot.Node.Active) slot.Init(grants[i].type, grants[i].num);
        }
    }

    public void RefrshBtn() {
        getBtn.Node.Active = Step?.state == RewardState.Claimable;
        closeBtn.Node.Active = !getBtn.Node.Active;
    }

    public void HideAllBtn() {
        getBtn.Node.Active = false;
        closeBtn.Node.Active = false;
    }

    public void PageTo(int pageIdx) {
        pageView.pageTo(pageIdx);
        ShowStep(pageIdx);
    }

    private void ShowStep(int index) {
        curIndex = index;
        lastIndex = index;
        RefrshShow();
        RefrshBtn();
    }

    public void PageToAni(int pageIdx, float time) {
        if (pageIdx >= table.Count) {
            RefrshBtn();
            return;
        }
        maskButton!.Interactable = false;
        HideAllBtn();
        seq = Tween.Timer(this, time).Unscaled().OnComplete(() => {
            pageView.pageToAni(pageIdx);
            ShowStep(pageIdx);
            maskButton.Interactable = true;
        });
    }

    [Operation] public void nextPage() => pageView.pageToAni(curIndex + 1);
    [Operation] public void prePage() => pageView.pageToAni(curIndex - 1);

    protected override void OnFrame() {
        if (table.Count == 0) return;
        RefrshItemSize();
        if (pageView.GetPageIndex() != lastIndex) ShowStep(pageView.GetPageIndex());
    }

    /// <summary>Full size in the middle, half a page away.</summary>
    public void RefrshItemSize() {
        float position = pageView.rect.HorizontalPosition;
        float page = MathF.Abs(position) * (levelItemList.Count - 1);
        for (int i = 0; i < levelItemList.Count; i++) {
            float scale = position < 0 && i > 0 ? SmallLabel : MathF.Max(1 - MathF.Abs(i - page) * SmallLabel, SmallLabel);
            levelItemList[i].Node.LocalScale = new(scale);
        }
    }

    [Operation]
    public void GetReward() {
        if (Step is not { state: RewardState.Claimable } step) return;
        ExTools.ButtonSound("Sound/sound_btn");
        foreach (var grant in step.StaticInfo.RewardsOf(Mode)) grant.Grant();
        step.state = RewardState.Claimed;
        step.Save();
        levelItemList[curIndex].stamp.Active = true;
        this.SendEvent("ResetLevelRewardAni", []);
        PageToAni(curIndex + 1, NextStepDelay);
    }

    [Operation] public void ClosePaenl() => Close();
}
