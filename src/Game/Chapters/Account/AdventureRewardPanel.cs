namespace Lanternwood.Game;

/// <summary>Announces a new account level and pays its reward.</summary>
public sealed class AdventureRewardPanel : CelebrationPanel {
    [Authored] public Text lvTxt = null!, title = null!, unlockTxt = null!, itemNum = null!;
    [Authored] public Image itemImg = null!;
    [Authored] public Node blueBg = null!, detailBtn = null!;
    public DynamicLevelReward? rewardInfo;

    public void Init(DynamicLevelReward reward) {
        rewardInfo = reward;
        MusicManager.PlaySoundMustPlay("Sound/sound_adv_rankup");
        lvTxt.Value = $"{reward.Id}";
        itemImg.Picture = reward.Icon;
        itemNum.Node.Active = reward.IsResource;
        itemNum.Value = $"{reward.Value}";
        blueBg.Active = reward.Code is not (LevelRewardCode.Skill or LevelRewardCode.Hero);
        detailBtn.Active = reward.Code == LevelRewardCode.Skill;
        title.Value = TitleOf(reward.Code).ToText();
        unlockTxt.Value = DescriptionOf(reward).ToText();
    }

    private static string TitleOf(LevelRewardCode code) => code switch {
        LevelRewardCode.ExtraSkill or LevelRewardCode.Talents => "UI_等级提升_标题_功能",
        LevelRewardCode.WishByAd => "UI_等级提升_标题_事件",
        LevelRewardCode.Skill => "UI_等级提升_标题_技能",
        LevelRewardCode.Hero => "UI_冒险等级_解锁角色",
        _ => "UI_等级提升_标题_钻石",
    };

    private static string DescriptionOf(DynamicLevelReward reward) => reward.Code switch {
        LevelRewardCode.Diamonds => "UI_等级提升_描述_钻石",
        LevelRewardCode.ExtraSkill => "UI_等级提升_描述_功能_卡片选择",
        LevelRewardCode.WishByAd => "UI_等级提升_描述_事件",
        LevelRewardCode.Talents => "UI_等级提升_描述_功能_天赋",
        LevelRewardCode.Skill => $"skill_name_{reward.Value}",
        LevelRewardCode.Hero => $"UI_角色名_角色{reward.Value}",
        LevelRewardCode.WeaponScrolls => "UI_等级提升_描述_武器卷轴",
        LevelRewardCode.RingScrolls => "UI_等级提升_描述_戒指卷轴",
        LevelRewardCode.ArmourScrolls => "UI_等级提升_描述_防具卷轴",
        LevelRewardCode.ShoeScrolls => "UI_等级提升_描述_鞋子卷轴",
        LevelRewardCode.Tickets => "UI_等级提升_描述_无尽门票",
        _ => "UI_等级提升_描述_金币",
    };

    [Operation] public void ShowDetail() => SkillPropDesPanel.Show(rewardInfo!.Value, DescriptionType.Skill);

    public void GetReward() => rewardInfo?.Claim();

    [Operation]
    public void ClosePanel() {
        if (rewardInfo is null) return;
        GetReward();
        rewardInfo = null;
        CloseAndContinue();
    }
}
