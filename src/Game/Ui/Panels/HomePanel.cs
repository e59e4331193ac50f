namespace Lanternwood.Game;

/// <summary>The start screen behind the welcome.</summary>
public sealed class HomePanel : BasePanel {
    [Operation] public void PreButonOnClick() => UIManager.Instance.BackToLastPanel();
    [Operation] public void PopAllPanel() => UIManager.Instance.BackToLastPanel();
}
