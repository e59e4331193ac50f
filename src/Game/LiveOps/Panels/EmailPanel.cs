namespace Lanternwood.Game;

/// <summary>Shows one mail and its reward. It has no template yet.</summary>
public sealed class EmailPanel : BasePanel {
    public void Init(MailReward type, int num, string detail1, string detail2) { }
}
