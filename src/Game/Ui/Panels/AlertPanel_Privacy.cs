namespace Lanternwood.Game;

/// <summary>Asks, once, whether the player agrees to how the game treats personal data.</summary>
public sealed class AlertPanel_Privacy : BasePanel {
    private const string Page = "https://lanternwood.example/privacy";

    private Action? startGameFun;

    public void Init(Action? startGameFun) => this.startGameFun = startGameFun;

    [Operation]
    public void ClickAgree() {
        GameManager.agreePrivacy.Value = true;
        // Closing takes whatever is on top, so it comes before an action that may open the next screen.
        Close();
        startGameFun?.Invoke();
    }

    [Operation] public void ClickQuit() => SDKManager.ExitGame();
    [Operation] public void ClickURL() => Device.OpenPage(Page);
}
