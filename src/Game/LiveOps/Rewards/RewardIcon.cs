namespace Lanternwood.Game;

/// <summary>A reward on a small tile, with its amount.</summary>
public sealed class RewardIcon : Component {
    /// <summary>The frame of a piece of equipment; it hides the tile.</summary>
    [Authored] public Image img_equip = null!;
    [Authored] public Image img_icon = null!, finishImg = null!;
    [Authored] public Text txt_num = null!;

    /// <summary>Replaces the children of a layout with one tile for each reward.</summary>
    public static void Fill(Node row, IEnumerable<RewardLook> looks) {
        var shown = looks.ToList();
        while (row.Children.Count < shown.Count) Templates.Load("Prefab/Rewards/RewardIcon")!.Make(row);
        for (int i = 0; i < row.Children.Count; i++) {
            row.Children[i].Active = i < shown.Count;
            if (i < shown.Count) row.Children[i].Get<RewardIcon>()!.Show(shown[i]);
        }
    }

    public void Show(RewardLook look) {
        img_equip.Node.Active = look.Frame is not null;
        img_equip.Picture = look.Frame;
        img_icon.Node.Active = look.Icon is not null;
        img_icon.Picture = look.Icon;
        finishImg.Node.Active = look.Finish is not null;
        finishImg.Picture = look.Finish;
        txt_num.Node.Active = look.Count > 0;
        txt_num.Value = $"{look.Count}";
    }
}
