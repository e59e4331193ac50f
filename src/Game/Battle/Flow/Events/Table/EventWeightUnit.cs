namespace Lanternwood.Game;

public sealed class EventWeightUnit : WeightInfo {
    [Ordinal(0)] public int eventID;
}
