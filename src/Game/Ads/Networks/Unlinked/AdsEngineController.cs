namespace Lanternwood.Game;

/// <summary>Built without the network's library: every placement counts as loaded, and every show fails.</summary>
public sealed class AdsEngineController : AdsController {
    public string m_lastShowPlacement = "";
    public int m_lastShowUnitID;
    public AdsType m_lastShowAdsType = AdsType.Video;

    public override bool IsAdsReady(AdsType adsType, string placementID) => m_isInit;
    public override void LoadAds(AdsType adsType, string placementID) => Log.Message($"AdsEngineController: Fake Load {adsType} {placementID}");

    public override void ShowAds(AdsType adsType, int unitID, string placementID) {
        if (!m_isInit) return;
        (m_lastShowPlacement, m_lastShowAdsType, m_lastShowUnitID) = (placementID, adsType, unitID);
        // Nothing plays, and whoever waits for the end must hear of it.
        OnAdsShowFail(unitID, adsType);
    }

    public void OnAdsShowFail(int unitID, AdsType adsType) => OnAdsClosed(unitID, success: false, adsType);

    public override void OnAdsClosed(int unitID, bool success, AdsType adsType) {
        m_lastShowPlacement = "";
        base.OnAdsClosed(unitID, success, adsType);
    }
}
