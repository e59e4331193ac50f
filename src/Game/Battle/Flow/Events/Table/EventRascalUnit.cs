namespace Lanternwood.Game;

public sealed class EventRascalUnit : WeightInfo {
    /// <summary>1 wins.</summary>
    [Ordinal(0)] public int type;
}
