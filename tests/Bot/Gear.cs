namespace Lanternwood.Bot;

/// <summary>Gives the player equipment and materials.</summary>
public static class Gear {
    /// <param name="code">Class - 1, quality - 1 and type as three digits: 41 is a gold sword of class 1.</param>
    public static EquipData Give(int code, int level = 1, bool worn = false) {
        var piece = EquipManager.instance.GetEquip(EquipRewardCode.Decode(code), isSave: true, isLimitByLv: true)!;
        piece.Lv = level;
        piece.Save();
        if (worn) EquipManager.instance.Equip(piece, isSave: true);
        return piece;
    }

    public static EquipData[] GiveMany(int code, int count) => [.. Enumerable.Range(0, count).Select(_ => Give(code))];

    /// <summary>So many pieces, going through the whole table.</summary>
    public static void GiveAssortment(int count) {
        var rows = StaticGroup<EquipInfo>.Infos.Values.ToList();
        EquipManager.instance.GetEquip([.. Enumerable.Range(0, count).Select(i => EquipRewardCode.Decode(rows[i * 7 % rows.Count].Id))]);
    }

    public static void GiveMaterials(int scrolls, int stones, long coins) {
        foreach (var part in Enum.GetValues<EquipPart>()) EquipManager.instance.AddEquipScroll(part, scrolls, playAnim: false);
        UserDataManager.instance.AddUserItem(ItemType.洗炼石, stones);
        UserDataManager.instance.AddCoin(coins);
    }
}
