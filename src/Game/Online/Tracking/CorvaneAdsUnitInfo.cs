namespace Lanternwood.Game;

/// <summary>An ad unit as the tracking messages name it.</summary>
public sealed class CorvaneAdsUnitInfo(AdsUnit unit) {
    private static readonly string[] priceTiers = ["Top", "High", "Middle", "Low"];

    public readonly string adType = unit.type.ToString(), adSource = unit.adsPlatform.ToString(), adPlacement = unit.placementID;
    /// <summary>The price tier that the unit's name tells.</summary>
    public readonly string adValue = Array.Find(priceTiers, tier => unit.name.Contains(tier, StringComparison.OrdinalIgnoreCase)) ?? "Auto";
    public readonly int adEcpm = 0;
}
