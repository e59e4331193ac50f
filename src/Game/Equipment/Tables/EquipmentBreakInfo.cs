namespace Lanternwood.Game;

/// <summary>The price, in gold pieces and coins, of the break-through whose number is the row's id.</summary>
[Table("table/table_break")]
public sealed class EquipmentBreakInfo : StaticInfo {
    public int items, golds;
}
