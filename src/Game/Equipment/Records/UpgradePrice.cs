namespace Lanternwood.Game;

/// <summary>What the next level of a piece costs, beside what the player holds.</summary>
/// <param name="ExactCoins">Shown as it is, charged rounded down.</param>
public readonly record struct UpgradePrice(int Scrolls, int ScrollsHeld, double ExactCoins) {
    public long Coins => (long)ExactCoins;
    public bool HasScrolls => ScrollsHeld >= Scrolls;
    public bool HasCoins => UserDataManager.instance.CoinValue >= Coins;

    /// <summary>Null at the level cap.</summary>
    public static UpgradePrice? Of(EquipData piece) {
        var manager = EquipManager.instance;
        if (piece.lv >= manager.GetEquipMaxLv(piece) || manager.GetUpgradeInfo(piece.lv) is not { } row) return null;
        int scrolls = row.items + 2 * (manager.GetLevelClass() - 1);
        return new(scrolls, manager.ReturnEquipScroll(piece.StaticInfo.parts), (piece.StaticInfo.lv * 0.1 / 10 + 1) * row.golds);
    }

    public static bool IsAffordable(EquipData piece) => Of(piece) is { HasScrolls: true, HasCoins: true };
}
