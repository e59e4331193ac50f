namespace Lanternwood.Game;

/// <summary>A score that can report itself.</summary>
public sealed class VekSocialScore {
    public string leaderboardID { get; set; } = "";
    public long value { get; set; }
    public DateTime date { get; set; }
    public string formattedValue { get; set; } = "";
    public string userID { get; set; } = "";
    public int rank { get; set; }

    public void ReportScore(Action<bool>? callback) => VekGameService.ReportScore(leaderboardID, value, callback);
}
