namespace Lanternwood.Game;

/// <summary>A row of the table of boxes that a busy day opens.</summary>
public sealed class ActiveRewards() : CheckedInfo("table/table_activeRewards") {
    public List<OneTaskReward> rewards = [];

    protected override void LeaveOut() => rewards = [];
}
