namespace Lanternwood.Game;

/// <summary>A row of the achievement table: a step of a chain.</summary>
[Table("table/table_achievement")]
public sealed class Achievement : CheckedInfo {
    private static readonly string[] tabs = ["养成", "冒险", "水晶", "其它"];

    /// <summary>Names its tab.</summary>
    public string type = "";
    /// <summary>Without it the title bears the number of the step.</summary>
    public string note = "";
    public string desText = "", titleText = "";
    public List<OneTaskReward> rewards = [];
    /// <summary>0: it is reached or not, nothing is counted.</summary>
    public int target;
    public AchieveGroup group = new();

    /// <summary>0 to 3: growth, adventure, equipment, other; -1 for none.</summary>
    public int Tab => Array.FindIndex(tabs, type.Contains);

    protected override void Finish() {
        if (rewards.Count == 0) Fault("no reward");
        if (Tab < 0) Fault($"no tab '{type}'");
    }

    // No chain is ever at step 0.
    protected override void LeaveOut() => group.index = 0;
}
