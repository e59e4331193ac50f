namespace Lanternwood.Game;

/// <summary>Built without the network's library, which would end the set-up: it never answers.</summary>
public sealed class AdsMaxController : AdsController {
    public bool m_isInInit;

    public override void Init(string appId) => m_isInInit = true;
    public AdsBaseUnit? GetAdsUnit(string placementID) => m_units.GetValueOrDefault(placementID);
    public AdsBaseUnit? GetAdsUnitInShown(string placementID) => m_unitsInShown.Values.FirstOrDefault(unit => unit.GetPlacementID() == placementID);
}
