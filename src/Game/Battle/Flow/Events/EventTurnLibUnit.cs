namespace Lanternwood.Game;

public sealed class EventTurnLibUnit : WeightInfo {
    /// <summary>1 coins, 2 a skill, 3 a prop, 4 diamonds, 5 a scroll, 6 equipment.</summary>
    [Ordinal(0)] public int type;
    [Ordinal(1)] public int num;
}
