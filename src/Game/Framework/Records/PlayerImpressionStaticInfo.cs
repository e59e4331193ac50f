namespace Lanternwood.Game;

/// <summary>A hint that is shown once, and to whom: the row's id is its name.</summary>
[Table("table/table_player_impression", HasTextIds = true)]
public sealed class PlayerImpressionStaticInfo : StaticInfo {
    public PlayerImpressionType impressionType;
}
