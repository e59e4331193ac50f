namespace Lanternwood.Game;

/// <summary>The picture of a piece: frame, icon, level, break-throughs and lock.</summary>
public abstract class EquipFace : Component {
    [Authored] public Image qualityImg = null!, typeImg = null!, finishImg = null!;
    [Authored] public Text lv = null!, breakTxt = null!;
    [Authored] public Node lockGO = null!;
    public EquipData? data;

    /// <param name="marks">Off where the screen shows break-throughs and lock by itself.</param>
    protected void Show(EquipData piece, bool marks = true) {
        qualityImg.Picture = piece.StaticInfo.Frame;
        typeImg.Picture = piece.StaticInfo.Icon;
        finishImg.Picture = piece.StaticInfo.Finish;
        lv.Value = "Lv:" + piece.lv;
        breakTxt.Value = "+" + piece.breakNum;
        breakTxt.Node.Active = marks && piece.breakNum > 0;
        lockGO.Active = marks && piece.isLock;
    }
}
