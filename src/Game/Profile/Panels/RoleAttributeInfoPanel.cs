namespace Lanternwood.Game;

/// <summary>A hero's finer attributes, a line each.</summary>
public sealed class RoleAttributeInfoPanel : BasePanel {
    [Authored] public List<OneAttributeInfoPanel> oneAttributeInfoPanels = [];

    public void Init(PlayerRole playerRole) {
        for (int i = 0; i < oneAttributeInfoPanels.Count; i++) oneAttributeInfoPanels[i].Init(i, playerRole);
    }
}
