namespace Lanternwood.Game;

/// <summary>The main attribute of a piece and its entries, a line each.</summary>
public sealed class EntryList : Component {
    [Authored] public List<EntryItem> rows = [];

    /// <param name="withNextLevel">Adds what the next level gives.</param>
    public void Show(EquipData piece, bool withNextLevel = false) {
        for (int i = 0; i < rows.Count; i++) {
            rows[i].Node.Active = i <= piece.effect.Count;
            rows[i].Init(i, EntryMode.Plain);
        }
        string attribute = ("equip_property_" + (int)piece.StaticInfo.type).ToText("+" + piece.attributeValue);
        if (withNextLevel && piece.NextAttributeValue() != -1) attribute += "UI_宝石详情界面_下一级".ToText(piece.NextAttributeValue());
        rows[0].effectTxt.Value = attribute;
        foreach (var (entry, row) in piece.effect.Zip(rows.Skip(1))) {
            if (ValueOf(entry, piece, afterBreak: false) is { } value)
                row.effectTxt.Value = ("equip_entry_" + (int)entry.StaticInfo.type).ToText(value);
        }
    }

    public void ShowBreakPreview(EquipData piece) {
        Show(piece);
        foreach (var (entry, row) in piece.effect.Zip(rows.Skip(1))) Preview(row, ValueOf(entry, piece, afterBreak: true) ?? "");
    }

    public void ShowPromotionPreview(EquipData piece, EquipData promoted) {
        Show(piece);
        Preview(rows[0], "+" + promoted.attributeValue);
    }

    private static void Preview(EntryItem row, string value) {
        row.Init(row.idx, EntryMode.Preview);
        row.breakTxt?.Value = value;
    }

    private static string? ValueOf(EntryData entry, EquipData piece, bool afterBreak) {
        var manager = EquipManager.instance;
        return entry.StaticInfo.addType switch {
            EntryAddType.Flat => "+" + (afterBreak ? manager.NextEntryInt(entry, piece) : manager.EntryInt(entry, piece)),
            EntryAddType.Rate => EquipLooks.Percent(afterBreak ? manager.NextEntryFloat(entry, piece) : manager.EntryFloat(entry, piece)),
            _ => null,
        };
    }
}
