namespace Lanternwood.Game;

/// <summary>A row of the achievement table: a step of a chain.</summary>
public sealed class Achievement : StaticInfo {
    /// <summary>Its tab: 养成, 冒险, 水晶 or 其它.</summary>
    public string type = "";
    /// <summary>Without it the title bears the number of the step.</summary>
    public string note = "";
    public string desText = "", titleText = "";
    public List<OneTaskReward> rewards = [];
    /// <summary>0: it is reached or not, nothing is counted.</summary>
    public int target;
    public AchieveGroup group = new();
}
