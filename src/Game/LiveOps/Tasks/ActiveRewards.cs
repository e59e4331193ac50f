namespace Lanternwood.Game;

/// <summary>A row of the table of boxes that a busy day opens.</summary>
[Table("table/table_activeRewards")]
public sealed class ActiveRewards : CheckedInfo {
    public List<OneTaskReward> rewards = [];

    protected override void LeaveOut() => rewards = [];
}
