namespace Lanternwood.Game;

/// <summary>The best endless floor, the daily gift, and every hero's reward ladder.</summary>
public sealed class EndlessPanel : BasePanel {
    public const int giftNumber = 50;

    [Authored] public Template presonItem = null!;
    [Authored] public Node ItemGroup = null!, redTips = null!, getGift = null!;
    [Authored] public Text maxLayer = null!, dailyQuest = null!, giftNumberText = null!;
    [Authored] public Button dailyQuestBtn = null!;
    [Authored] public Image roleImg = null!;
    public Dictionary<PlayerRole, PresonItem> ItemDic = [];

    protected override void OnCreated() {
        base.OnCreated();
        foreach (var hero in Enum.GetValues<PlayerRole>()) ItemDic[hero] = presonItem.Make(ItemGroup).Get<PresonItem>()!;
    }

    public override void OnEnter() {
        base.OnEnter();
        foreach (var (hero, page) in ItemDic) page.Init(hero);
        EndlessInfo();
        if (ItemDic.Values.FirstOrDefault(static ladder => ladder.HasGift) is not { } waiting) return;
        Layout.Run();
        ItemGroup.GetAbove<ScrollView>()?.ScrollTo(waiting.Node);
    }

    public void EndlessInfo() {
        var (hero, floor) = UserDataManager.instance.GetBestEndlessScore();
        giftNumberText.Value = $"x{giftNumber}";
        roleImg.Picture = Pictures.Load($"ChapterSelect/chapter_avatar_{Math.Max((int)hero, 1)}");
        maxLayer.Value = "UI_无尽界面_最高层数".ToText(floor);
        dailyQuest.Value = "UI_无尽奖励_每日挑战".ToText() + $"{Math.Min(DayImpression.GetTodaySubImpressions(EndlessManager.RunsTodayKey), 1)}/1";
        SetGiftState(EndlessManager.DailyGiftState);
    }

    public void SetGiftState(RungState state) {
        dailyQuestBtn.Interactable = state == RungState.Claimable;
        redTips.Active = state == RungState.Claimable;
        getGift.Active = state == RungState.Claimed;
    }

    [Operation]
    public void GetEveryDayGift() {
        ExTools.ButtonSound("Sound/sound_btn");
        this.OneWedTimeConfirm(() => {
            // The day may have turned since the panel opened.
            if (EndlessManager.DailyGiftState == RungState.Claimable) {
                UserDataManager.instance.AddDiamond(giftNumber, playAnim: true);
                DayImpression.GainTodaySubImpressionCount(EndlessManager.GiftsTodayKey, 1);
            }
            EndlessInfo();
            ChapterSelect.instance?.RefrshRewardIcon();
        });
    }
}
