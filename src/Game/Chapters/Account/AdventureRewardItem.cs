namespace Lanternwood.Game;

/// <summary>A level that unlocks a feature, a skill or a hero.</summary>
public sealed class AdventureRewardItem : AdventureItem {
    [Authored] public Node detailBtn = null!;
    [Authored] public Text unlockRoleNameTxt = null!;

    public override void Init(DynamicLevelReward reward) {
        base.Init(reward);
        detailBtn.Active = reward.Code == LevelRewardCode.Skill;
        unlockRoleNameTxt.Node.Active = reward.Code is LevelRewardCode.Hero or LevelRewardCode.Skill;
        if (reward.Code == LevelRewardCode.Hero) unlockRoleNameTxt.Value = ((PlayerRole)reward.Value).Name();
        if (reward.Code == LevelRewardCode.Skill) unlockRoleNameTxt.Value = $"skill_name_{reward.Value}".ToText();
        descTxt.Value = reward.Code switch {
            LevelRewardCode.ExtraSkill => "UI_冒险等级_解锁额外技能".ToText(),
            LevelRewardCode.WishByAd => "UI_冒险等级_仙女祝福广告版".ToText(),
            LevelRewardCode.Talents => "UI_冒险等级_解锁天赋".ToText(),
            LevelRewardCode.Skill => "UI_冒险等级_解锁技能".ToText(),
            LevelRewardCode.Hero => "UI_冒险等级_解锁角色".ToText(),
            _ => "",
        };
    }

    [Operation] public void ShowDetail() => SkillPropDesPanel.Show(rewardInfo.Value, DescriptionType.Skill);
}
