namespace Lanternwood.Game;

/// <summary>A tier that dropped equipment may have.</summary>
public sealed class EquipLvUnit : WeightInfo {
    [Ordinal(0)] public int equipLv;
}
