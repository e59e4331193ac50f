namespace Lanternwood.Game;

/// <summary>What a task brings: 1 equipment, 2 an item, 3 coins, 4 diamonds, 5 a prop, 6 equipment by its code, 9 something special.</summary>
public sealed class OneTaskReward {
    [Ordinal(0)] public int type;
    [Ordinal(1)] public int id;
    [Ordinal(2)] public int count;
}
