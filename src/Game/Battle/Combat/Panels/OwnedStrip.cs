namespace Lanternwood.Game;

/// <summary>Below a deal in the endless mode: the skills or the props that the run has already.</summary>
public sealed class OwnedStrip : Component {
    private const int Columns = 5;
    /// <summary>A strip of one row stands so much lower, and is so much shorter.</summary>
    private const float OneRowDrop = 140;

    [Authored] public Text itemName = null!;
    /// <summary>The hidden icon that the others are copies of.</summary>
    [Authored] public Node skillGo = null!;
    [Authored] public Node grid = null!;
    /// <summary>The icons' backgrounds: for skills, for props.</summary>
    [Authored] public List<Picture?> skillPropItem = [];

    private bool isLowered;

    public void Show(CardKind kind, List<int> ids) {
        CardIcons.Clear(grid);
        Node.Active = ids.Count > 0;
        itemName.Value = (kind == CardKind.Skill ? "UI_无尽关卡_已获得技能_标题" : "UI_无尽关卡_已获得道具_标题").ToText();
        foreach (int id in ids) CardIcons.Add(skillGo, grid, skillPropItem, kind, id);
        SetLowered(ids.Count <= Columns);
    }

    private void SetLowered(bool lowered) {
        if (lowered == isLowered) return;
        isLowered = lowered;
        var change = new Vector2(0, lowered ? -OneRowDrop : OneRowDrop);
        Node.Rect!.AnchoredPosition += change;
        Node.Rect.SizeDelta += change;
    }
}
