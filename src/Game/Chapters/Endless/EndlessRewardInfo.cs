namespace Lanternwood.Game;

/// <summary>A rung of the endless reward ladders.</summary>
[Table("table/table_endlessReward")]
public sealed class EndlessRewardInfo : CheckedInfo {
    /// <summary>The floor that reaches it.</summary>
    public int lv;
    /// <summary>In the order of the heroes.</summary>
    public GiftRole[] role = [];

    public GiftRole GiftOf(PlayerRole hero) => role.ElementAtOrDefault((int)hero - 1) ?? new();

    protected override void Finish() {
        if (role.Length != Enum.GetValues<PlayerRole>().Length) Fault("every hero needs an entry");
        if (role.Any(static gift => gift.number < 0)) Fault("an amount below 0");
    }

    protected override void LeaveOut() => role = [];
}
