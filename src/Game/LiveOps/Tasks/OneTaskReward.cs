namespace Lanternwood.Game;

/// <summary>What a task brings. In a table cell: type|id|count.</summary>
public sealed class OneTaskReward {
    [Ordinal(0)] public BoxUnitType type;
    [Ordinal(1)] public int id;
    [Ordinal(2)] public int count;

    public BoxUnit ToUnit() => new(type, id, count);
}
