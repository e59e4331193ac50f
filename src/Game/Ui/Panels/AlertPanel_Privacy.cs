namespace Lanternwood.Game;

/// <summary>Asks, once, whether the player agrees to how the game treats personal data.</summary>
public sealed class AlertPanel_Privacy : BasePanel {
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

    /// <summary>The whole notice: the page that services.ini names, or else the game's own text.</summary>
    [Operation]
    public void ClickURL() {
        if (ServiceSettings.Address("Privacy") is { Length: > 0 } page) Device.OpenPage(page);
        else if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERTPANEL_BIG_SCROLLRECT) is { } notice)
            notice.ShowAlert(notice.ClosePanel, null, "UI_隐私界面_全文".ToText(), "UI_隐私界面_标题".ToText());
    }
}
