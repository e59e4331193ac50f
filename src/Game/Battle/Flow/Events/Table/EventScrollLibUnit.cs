namespace Lanternwood.Game;

public sealed class EventScrollLibUnit : WeightInfo {
    [Ordinal(0)] public int type;
}
