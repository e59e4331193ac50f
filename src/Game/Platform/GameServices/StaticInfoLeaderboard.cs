namespace Lanternwood.Game;

/// <summary>A ranking at the publisher's service.</summary>
[Table("table/table_leaderboards", HasTextIds = true)]
public sealed class StaticInfoLeaderboard : StaticInfo {
    public int type;
    /// <summary>A lower score is better.</summary>
    public bool sort;
    public string androidID = "", iosID = "";

    public string CurrentPlatformID => androidID;

    public bool IsBetter(long score, long than) => sort ? score < than : score > than;
}
