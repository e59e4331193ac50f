namespace Lanternwood.Game;

/// <summary>Talks to one ad network, through a fresh object for each load. Without its library a network makes none, and every load fails.</summary>
public abstract class AdsController {
    protected bool m_isInit;
    /// <summary>Loaded or loading, by placement.</summary>
    protected readonly Dictionary<string, AdsBaseUnit> m_units = [];
    /// <summary>On screen, by the id of their <see cref="AdsUnit"/>.</summary>
    protected readonly Dictionary<int, AdsBaseUnit> m_unitsInShown = [];

    public virtual void Init(string appId) => m_isInit = true;
    public virtual AdsBaseUnit? CreateAdsUnit(AdsType adsType, string placementID) => null;
    public virtual bool IsAdsReady(AdsType adsType, string placementID) =>
        m_isInit && m_units.TryGetValue(placementID, out var unit) && unit.IsReady();

    public virtual void LoadAds(AdsType adsType, string placementID) {
        if (!m_isInit) return;
        if (CreateAdsUnit(adsType, placementID) is not { } unit) {
            OnAdsLoadError(placementID, isNoFill: false);
            return;
        }
        if (m_units.Remove(placementID, out var previous)) previous.Exit();
        m_units[placementID] = unit;
        unit.StartLoad();
    }

    public virtual void ShowAds(AdsType adsType, int unitID, string placementID) {
        if (!m_isInit) return;
        if (!m_units.Remove(placementID, out var unit)) {
            OnAdsClosed(unitID, success: false, adsType);
            return;
        }
        m_unitsInShown[unitID] = unit;
        unit.StartShow(unitID);
    }

    public virtual void OnAdsClosed(int unitID, bool success, AdsType adsType) {
        if (!m_isInit) return;
        if (m_unitsInShown.Remove(unitID, out var unit)) unit.Exit();
        AdsPlatformTool.OnAdsClosed(unitID, success);
    }

    public void OnAdsReady(string placementID) => AdsPlatformTool.OnAdsReady(placementID);
    public void OnAdsLoadError(string placementID, bool isNoFill) => AdsPlatformTool.OnAdsLoadError(placementID, isNoFill);
    public void OnAdsClicked(int unitID) => AdsPlatformTool.OnAdsClicked(unitID);

    // For a network with native ads or a volume of its own; none of ours has either.
    public virtual void DoAdsClose(AdsType adsType, string placementID) { }
    public virtual void SetAdsMuted(bool isMuted) { }
}
