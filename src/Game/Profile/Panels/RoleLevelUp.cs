namespace Lanternwood.Game;

/// <summary>Congratulates on a hero's new levels and shows the skills that they unlocked.</summary>
public sealed class RoleLevelUp : BasePanel {
    [Authored] public Text titleTxt = null!, lvTxt = null!;
    [Authored] public List<Node> roleList = [], skillUnlock = [];

    public List<Skill_Type> skillList = [];

    // Its animation brings it in.
    protected override void OnEnabled() => mainGO.Active = false;
    public override void ScaleAnimOpen() => FadeIn();
    public override void CloseAni() => SetPanelActive(false);

    public void Init(PlayerRole playerRole, int initLv, int targetLv) {
        var profile = UserDataManager.instance;
        roleList.ShowOnly(playerRole);
        skillList = profile.GetLvUpSkill(playerRole, initLv, targetLv);
        for (int i = 0; i < skillUnlock.Count; i++) {
            skillUnlock[i].Active = i < skillList.Count;
            if (i < skillList.Count) skillUnlock[i].ShowSkillIcon(skillList[i]);
        }
        skillUnlock[0].Parent!.Parent!.Active = skillList.Count > 0;
        titleTxt.Value = "UI_角色升级_标题".ToText(initLv, targetLv);
        lvTxt.Value = $"{targetLv}";

        var role = profile.GetRole(playerRole);
        role.lastRoleLv = role.roleLv;
        profile.RoleInfo.Save();
        Get<Animator>()!.Play("RoleLevelUp", start: 0);
        MusicManager.PlaySoundMustPlay("Sound/角色升级");
    }

    [Operation]
    public void ClosePanel() {
        ExTools.ButtonSound("Sound/sound_btn");
        CloseAndContinue();
    }

    [Operation] public void OnDesClick(int i) => CardKind.Skill.Describe((int)skillList[i]);
}
