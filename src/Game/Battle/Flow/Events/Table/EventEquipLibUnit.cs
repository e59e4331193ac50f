namespace Lanternwood.Game;

public sealed class EventEquipLibUnit : WeightInfo {
    /// <summary>Equipment within its tier.</summary>
    [Ordinal(0)] public int id;
}
