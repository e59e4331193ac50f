namespace Lanternwood.Game;

/// <summary>How the equipment screens answer the player.</summary>
internal static class EquipFeedback {
    /// <summary>In the question about pieces that the player may want to keep.</summary>
    private const int MostNames = 4;
    /// <summary>Above the page of a piece, the tallest too.</summary>
    private const float AbovePage = 545;

    public static void Tip(string textId) => UIManager.Instance.ShowTip(textId.ToText());

    /// <summary>For who looks at the page of a piece: it covers neither its name nor its level.</summary>
    public static void TipAbovePage(string textId) => UIManager.Instance.ShowTip(textId.ToText(), offsetY: AbovePage);

    /// <summary>Shows what was granted already, if it is anything.</summary>
    public static void ShowRefund(List<BoxUnit> refund) {
        if (refund.Count > 0) CommonItemPanel.Open(refund);
    }

    /// <summary>Merges groups of pieces, each into its first one. Asks first if others were upgraded further than that.</summary>
    public static void Merge(IEnumerable<EquipData[]> groups, Action merge) {
        var precious = groups.SelectMany(static group => group.Skip(1).Where(piece => piece.lv > group[0].lv));
        UseUp([.. precious], "UI_材料_确认", "UI_宝石合成界面_标题", merge);
    }

    /// <summary>Uses pieces up. If the player may want to keep some of them, it names these and asks first.</summary>
    public static void UseUp(List<EquipData> precious, string question, string title, Action use) {
        if (precious.Count == 0) {
            use();
            return;
        }
        string names = string.Join('\n', precious.Take(MostNames).Select(static piece => piece.Name));
        if (precious.Count > MostNames) names += "\n…";
        Confirmation.Ask(question.ToText(names), title.ToText(), use, isHarmful: true);
    }
}
