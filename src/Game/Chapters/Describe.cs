namespace Lanternwood.Game;

/// <summary>Answers a press with the description pop-up.</summary>
internal static class Describe {
    public static void Text(string title, string text) {
        ExTools.ButtonSound("Sound/sound_btn");
        Panel()?.GetShowUI(title, text);
    }

    public static void Skill(int id) => Panel()?.GetShowUI(id, DescriptionType.Skill);

    private static SkillPropDesPanel? Panel() => UIManager.Instance.Push<SkillPropDesPanel>(UIPanelType.SKILLPROPDES_PANEL);
}
