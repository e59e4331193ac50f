namespace Lanternwood.Game;

/// <summary>A cell with a reward and its amount.</summary>
public sealed class ShowRewardItem : Component {
    [Authored] public Image bg = null!, icon = null!, finish = null!;
    [Authored] public Text num = null!;

    public void Init(string iconPath, int amount) {
        icon.Picture = Pictures.Load(iconPath);
        num.Value = $"{amount}";
    }

    public void Init(string iconPath, int amount, string bgPath) {
        Init(iconPath, amount);
        bg.Node.Active = true;
        bg.Picture = Pictures.Load(bgPath);
    }

    public void Init(EuqipIconInfo piece, int amount) {
        Init(piece.typePath, amount, piece.qualityPath);
        finish.Picture = Pictures.Load(piece.finishPath);
        finish.Node.Active = finish.Picture is not null;
    }
}
