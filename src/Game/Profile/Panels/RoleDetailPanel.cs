namespace Lanternwood.Game;

/// <summary>A plainer hero screen: story, level, health, attack and skills, without equipment or growth.</summary>
public sealed class RoleDetailPanel : HeroScreen {
    [Authored] public Slider slider_roleRank = null!;
    [Authored] public Text text_roleCurEp = null!, text_roleRank1 = null!, text_roleRank2 = null!, text_roleName = null!;
    [Authored] public Text text_roleHp = null!, text_roleAtt = null!, txtRoleDes = null!;
    /// <summary>Lit when all skills are unlocked.</summary>
    [Authored] public Image img_skillLigth = null!;

    protected override void OnEnabled() {
        Profile.SeeRole(playerRole);
        roleList.ShowOnly(playerRole);
        var role = Profile.GetRole(playerRole);
        var row = RoleDataInfo.Of(playerRole)!;
        text_roleName.Value = playerRole.Name();
        txtRoleDes.Value = playerRole.Description();
        text_roleRank1.Value = $"{role.roleLv}";
        text_roleRank2.Value = $"{role.roleLv}";
        text_roleCurEp.Value = slider_roleRank.ShowExp(role);
        text_roleHp.Value = $"{row.hp + (int)row.TalentBonus(TalentType.HP)}";
        text_roleAtt.Value = $"{row.TalentBonus(TalentType.ATK) + (int)row.atk:G7}";
        ShowSkill();
        img_skillLigth.Picture = Pictures.Load(AreAllSkillsOpen ? "UIIcon/RoleInfo/hero_skill_light" : "UIIcon/RoleInfo/hero_skill_dark");
        MarkSkillsSeen();
        PlayOpening();
    }
}
