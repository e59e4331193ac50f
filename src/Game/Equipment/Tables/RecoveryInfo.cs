namespace Lanternwood.Game;

/// <summary>The lowest and highest scrolls and coins for dismantling a piece of the quality that is the row's id.</summary>
[Table("table/table_Recovery")]
public sealed class RecoveryInfo : StaticInfo {
    public List<int> items = [], golds = [];
}
