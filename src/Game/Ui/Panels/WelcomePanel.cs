namespace Lanternwood.Game;

/// <summary>Greets, and leads on to the start screen.</summary>
public sealed class WelcomePanel : BasePanel {
    [Operation] public void nextButonOnClick() => UIManager.Instance.PushPanel(UIPanelType.HOME_PANEL);
}
