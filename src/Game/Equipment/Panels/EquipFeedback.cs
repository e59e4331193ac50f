namespace Lanternwood.Game;

/// <summary>How the equipment screens answer the player.</summary>
internal static class EquipFeedback {
    public static void Tip(string textId) => UIManager.Instance.ShowTip(textId.ToText());
    /// <summary>Shows what was granted already, if it is anything.</summary>
    public static void ShowRefund(List<BoxUnit> refund) {
        if (refund.Count > 0) CommonItemPanel.Open(refund);
    }
}
