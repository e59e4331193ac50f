namespace Lanternwood.Game;

/// <summary>The reward of one account level.</summary>
[SavedAs("DynamicLevelReward")]
public sealed class DynamicLevelReward : DynamicInfo<UserDataInfo> {
    public RewardState state;

    public LevelRewardCode Code => (LevelRewardCode)StaticInfo.rewards.ElementAtOrDefault(0);
    /// <summary>An amount, a skill or a hero.</summary>
    public int Value => StaticInfo.rewards.ElementAtOrDefault(1);
    /// <summary>An amount of something, and not an unlock.</summary>
    public bool IsResource => Code is LevelRewardCode.Coins or LevelRewardCode.Diamonds || Item is not null;

    private ItemType? Item => Code switch {
        >= LevelRewardCode.WeaponScrolls and <= LevelRewardCode.ShoeScrolls => ItemType.武器强化劵 + (Code - LevelRewardCode.WeaponScrolls),
        LevelRewardCode.Tickets => ItemType.无尽门票,
        _ => null,
    };

    public Picture? Icon => Code switch {
        LevelRewardCode.Coins => Pictures.Load("UIIcon/Prop/shop_coin_1"),
        LevelRewardCode.Diamonds => Pictures.Load("UIIcon/Prop/shop_dia_1"),
        LevelRewardCode.ExtraSkill => Pictures.Load("UIIcon/Hub/ExtraSkill"),
        LevelRewardCode.WishByAd => Pictures.Load("UIIcon/Hub/Wish"),
        LevelRewardCode.Talents => Pictures.Load("UIIcon/Talent"),
        LevelRewardCode.Skill => Pictures.Load($"UIIcon/Skill/skill_{Value}"),
        LevelRewardCode.Hero => ((PlayerRole)Value).Avatar(),
        _ => Item is { } item ? UserDataManager.instance.GetItemInfo(item).icon : null,
    };

    /// <summary>False if it was not waiting.</summary>
    public bool Claim() {
        if (state != RewardState.Claimable) return false;
        Grant(UserDataManager.instance);
        state = RewardState.Claimed;
        Save();
        MainUI.instance?.ResetAdventureRedPoint();
        return true;
    }

    private void Grant(UserDataManager profile) {
        switch (Code) {
            case LevelRewardCode.Coins: profile.AddCoin(Value, playAnim: true); break;
            case LevelRewardCode.Diamonds: profile.AddDiamond(Value, playAnim: true); break;
            case LevelRewardCode.ExtraSkill: profile.OpenExtrSkillFunc(); break;
            case LevelRewardCode.WishByAd: profile.OpenWishADFunc(); break;
            case LevelRewardCode.Talents: profile.OpenTalentFunc(); break;
            case LevelRewardCode.Skill: profile.UnlockSkillFunc((Skill_Type)Value); break;
            case LevelRewardCode.Hero: profile.OpenRoleFunc((PlayerRole)Value); break;
            case var _ when Item is { } item: profile.AddUserItem(item, Value, playAnim: true); break;
        }
    }
}
