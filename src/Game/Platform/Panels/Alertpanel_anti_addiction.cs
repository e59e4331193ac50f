namespace Lanternwood.Game;

/// <summary>For a player whom the channel lets play only after an age check.</summary>
public sealed class Alertpanel_anti_addiction : BasePanel {
    [Operation]
    public void ClickApprove() {
        Close();
        LoadingScene.instance.OrNone()?.CheckLogin();
    }

    [Operation] public void ClickQuit() => SDKManager.ExitGame();
}
