namespace Lanternwood.Game;

/// <summary>A row of the table of daily tasks; its id says what is counted.</summary>
[Table("table/table_oneTask")]
public sealed class OneDayTask : CheckedInfo {
    /// <summary>Text id; {0} is the target.</summary>
    public string desText = "";
    /// <summary>Points for the day's boxes.</summary>
    public int active;
    /// <summary>When it may be drawn.</summary>
    public string note = "";
    public List<OneTaskReward> rewards = [];
    public int weightInfo, target;

    protected override void Finish() {
        if (rewards.Count == 0) Fault("no reward");
        if (target < 1) Fault("no target");
        if (weightInfo < 0) Fault("a weight below 0");
    }

    protected override void LeaveOut() => weightInfo = 0;
}
