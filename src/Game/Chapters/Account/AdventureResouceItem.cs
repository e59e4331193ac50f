namespace Lanternwood.Game;

/// <summary>A level that gives an amount of something.</summary>
public sealed class AdventureResouceItem : AdventureItem {
    [Authored] public Image iconSmall = null!;
    [Authored] public Text numTxt = null!;

    public override void Init(DynamicLevelReward reward) {
        base.Init(reward);
        numTxt.Value = $"{reward.Value}";
        iconSmall.Picture = reward.Code switch {
            LevelRewardCode.Coins => Pictures.Load("UIIcon/Item/Scroll/g_icon_coin"),
            LevelRewardCode.Diamonds => Pictures.Load("UIIcon/Item/Scroll/g_icon_diamond"),
            _ => reward.Icon,
        };
        descTxt.Key = reward.Code switch {
            LevelRewardCode.Coins => "UI_冒险等级_获得金币",
            LevelRewardCode.Diamonds => "UI_冒险等级_获得钻石",
            LevelRewardCode.WeaponScrolls => "UI_冒险等级_获得武器卷轴",
            LevelRewardCode.RingScrolls => "UI_冒险等级_获得戒指卷轴",
            LevelRewardCode.ArmourScrolls => "UI_冒险等级_获得防具卷轴",
            LevelRewardCode.ShoeScrolls => "UI_冒险等级_获得鞋子卷轴",
            _ => "UI_冒险等级_获得无尽门票",
        };
    }
}
