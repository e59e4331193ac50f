namespace Lanternwood.Game;

/// <summary>How the equipment screens answer the player.</summary>
internal static class EquipFeedback {
    public static void Tip(string textId) => UIManager.Instance.ShowTip(textId.ToText());
    public static void OpenShop(MiniShopPage page) => UIManager.Instance.Push<AlertPanel_MiniShop>(UIPanelType.AlertPanel_MiniShop)?.Init(page);

    /// <summary>Shows what was granted already, if it is anything.</summary>
    public static void ShowRefund(List<BoxUnit> refund) {
        if (refund.Count > 0) UIManager.Instance.Push<CommonItemPanel>(UIPanelType.COMMON_ITEM_PANEL)?.Init(refund, title: null);
    }
}
