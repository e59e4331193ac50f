namespace Lanternwood.Game;

/// <summary>A tier level that a chapter's drops can have.</summary>
public sealed class EquipLvUnit : WeightInfo {
    [Ordinal(0)] public int equipLv;
}
