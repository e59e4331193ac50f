namespace Lanternwood.Game;

/// <summary>The base values of the enemies of one endless floor.</summary>
[Table("table/table_endlessEnemy")]
public sealed class EndlessEnemyInfo : CheckedInfo {
    public int atk;
    public long hp;

    // The formula stands in for a row without health.
    protected override void LeaveOut() => hp = 0;
}
