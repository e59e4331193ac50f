namespace Lanternwood.Game;

/// <summary>A row of the talent table; row n is the n-th talent learned.</summary>
[Table("table/table_Talent")]
public sealed class TalentDataInfo : StaticInfo {
    public int cost;
    public TalentType type;
    public int numbers;
}
