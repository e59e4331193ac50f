namespace Lanternwood.Game;

/// <summary>Asks the player for a rating.</summary>
public sealed class FeedBackPanel : BasePanel {
    [Operation]
    public void ToFeedBack() {
        Close();
        GameManager.instance.ToRateUs();
        MainUI.instance?.CheckPopPanel();
    }
}
