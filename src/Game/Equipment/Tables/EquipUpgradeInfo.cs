namespace Lanternwood.Game;

/// <summary>The table price, in scrolls and coins, of reaching the level that is the row's id.</summary>
[Table("table/table_Upgrade")]
public sealed class EquipUpgradeInfo : StaticInfo {
    public int items, golds;
}
