namespace Lanternwood.Game;

/// <summary>A row of the table of boxes that a busy day opens.</summary>
public sealed class ActiveRewards : StaticInfo {
    public List<OneTaskReward> rewards = [];
}
