namespace Lanternwood.Game;

/// <summary>Deals skills or props to choose from. It has no cards yet.</summary>
public sealed class ChooseSkillPanel : BasePanel {
    /// <summary>Props still to be chosen.</summary>
    public int propNum;

    public void GetSkill(int type, bool isAgainSkill, int panelType) { }
    /// <summary>The last that is asked of it, so it goes again.</summary>
    public void GetText(int i) => UIManager.Instance.BackToLastPanel();
}
