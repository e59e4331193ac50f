namespace Lanternwood.Game;

/// <summary>A row of the talent table; row n is the n-th talent learned.</summary>
public sealed class TalentDataInfo : StaticInfo {
    public int cost;
    public TalentType type;
    public int numbers;
}
