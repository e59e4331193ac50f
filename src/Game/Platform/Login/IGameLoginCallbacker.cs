namespace Lanternwood.Game;

/// <summary>What the login flow tells its panel.</summary>
public interface IGameLoginCallbacker {
    void SetLoginPanelStatus(GameLoginPanelStatus status);
    void StartGame();
    void ShowToastAutoLoginFailedThenManualLogin();
    void ShowToastLoginFailedCheckNetwork();
    void ShowToastAutoLoginFailedThenOfflineGame();
    void ShowToastLoginFailed();
    void ShowToastLoginSuccess();
}
