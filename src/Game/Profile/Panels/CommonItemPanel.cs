namespace Lanternwood.Game;

/// <summary>Shows rewards that the player has been given already.</summary>
public sealed class CommonItemPanel : BasePanel {
    [Authored] public Text title = null!;
    [Authored] public Node itemParent = null!;

    public List<BoxUnit> boxUnits = [];

    public static void Open(List<BoxUnit> boxUnits, string? title = null) =>
        UIManager.Instance.Push<CommonItemPanel>(UIPanelType.COMMON_ITEM_PANEL)?.Init(boxUnits, title);

    /// <summary>Without a title the last one stays.</summary>
    public void Init(List<BoxUnit> boxUnits, string? title) {
        this.boxUnits = boxUnits;
        if (title is not null) this.title.Value = title;
        foreach (var card in itemParent.Children) ObjectPool.GetInstance().RecycleObj(card);
        RewardGrid.Fit(itemParent, boxUnits.Count, columns: 4, rows: 3);
        foreach (var unit in boxUnits) BoxRewardItem.Make("CommonBoxRewardItem", itemParent, unit)?.ShowAni();
    }
}
