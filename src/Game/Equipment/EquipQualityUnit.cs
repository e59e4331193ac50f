namespace Lanternwood.Game;

/// <summary>A quality that dropped equipment may have.</summary>
public sealed class EquipQualityUnit : WeightInfo {
    [Ordinal(0)] public int quality;
}
