namespace Lanternwood.Game;

/// <summary>A row of the table of daily tasks; its id says what is counted.</summary>
public sealed class OneDayTask : StaticInfo {
    /// <summary>Text id; {0} is the target.</summary>
    public string desText = "";
    /// <summary>Points for the day's boxes.</summary>
    public int active;
    /// <summary>When it may be drawn.</summary>
    public string note = "";
    public List<OneTaskReward> rewards = [];
    public int weightInfo, target;
}
