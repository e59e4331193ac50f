namespace Lanternwood.Game;

/// <summary>Deals skills or props to choose from. A stand-in without cards, which closes at once.</summary>
public sealed class ChooseSkillPanel : BasePanel {
    /// <summary>Props still to be chosen.</summary>
    public int propNum;

    /// <summary>Opens the panel and deals.</summary>
    public static ChooseSkillPanel? Deal(CardKind kind, DealReason reason = DealReason.LevelUp, bool replaceTop = false, int propNum = 0) {
        if (UIManager.Instance.Push<ChooseSkillPanel>(UIPanelType.CHOOSESKILL_PANEL, replaceTop) is not { } panel) return null;
        panel.propNum = propNum;
        panel.GetSkill(kind, isAgainSkill: false, CardSource.SkillOffer);
        panel.GetText(reason);
        return panel;
    }

    public void GetSkill(CardKind type, bool isAgainSkill, CardSource panelType) { }
    public void GetText(DealReason reason) => UIManager.Instance.BackToLastPanel();
}
