namespace Lanternwood.Game;

/// <summary>Deals skills or props to choose from. It has no cards yet.</summary>
public sealed class ChooseSkillPanel : BasePanel {
    public void GetSkill(int type, bool isAgainSkill, int panelType) { }
    public void GetText(int i) { }
}
