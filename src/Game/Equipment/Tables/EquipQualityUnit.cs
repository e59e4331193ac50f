namespace Lanternwood.Game;

/// <summary>A quality that a chapter's drops can have.</summary>
public sealed class EquipQualityUnit : WeightInfo {
    [Ordinal(0)] public int quality;
}
