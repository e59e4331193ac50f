namespace Lanternwood.Game;

/// <summary>The table price, in scrolls and coins, of reaching the level that is the row's id.</summary>
public sealed class EquipUpgradeInfo : StaticInfo {
    public int items, golds;
}
