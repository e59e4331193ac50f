namespace Lanternwood.Game;

/// <summary>A reward slot of an event.</summary>
public sealed class EventTurnLibUnit : WeightInfo {
    [Ordinal(0)] public EventRewardKind type;
    [Ordinal(1)] public int num;
}
