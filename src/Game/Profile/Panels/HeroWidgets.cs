namespace Lanternwood.Game;

/// <summary>What several hero screens show in the same way.</summary>
internal static class HeroWidgets {
    /// <summary>Of one node for each hero, only this hero's is active.</summary>
    public static void ShowOnly(this List<Node> heroes, PlayerRole hero) {
        for (int i = 0; i < heroes.Count; i++) heroes[i].Active = i == (int)hero - 1;
    }

    /// <summary>Fills the bar, and returns the words for it.</summary>
    public static string ShowExp(this Slider bar, Role role) {
        bool isTop = role.roleLv >= UserDataManager.MaxRoleLv;
        bar.Value = isTop ? 1 : (float)role.curExp / role.maxExp;
        return isTop ? "UI_角色界面_满级".ToText() : $"{role.curExp}/{role.maxExp}";
    }

    public static void ShowSkillIcon(this Node slot, Skill_Type skill) =>
        slot.Find("Img_Skill")!.Get<Image>()!.Picture = CardKind.Skill.Icon((int)skill);
}
