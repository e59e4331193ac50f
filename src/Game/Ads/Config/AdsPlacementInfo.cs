namespace Lanternwood.Game;

/// <summary>One request for an ad: where it comes from, and a free text for analytics.</summary>
public sealed class AdsPlacementInfo {
    public string AdsSceneID = "", ExtraMessage = "";
    public bool IsInvisibleMode;
    public AdsScene? adsScene;
    public AdsQueue? adsQueue;

    public AdsPlacementInfo(string sceneId, string extraMessage, bool isInvisibleMode) => Set(sceneId, extraMessage, isInvisibleMode);

    public void Set(string sceneId, string extraMessage, bool isInvisibleMode) {
        (AdsSceneID, ExtraMessage, IsInvisibleMode) = (sceneId, extraMessage, isInvisibleMode);
        adsScene = AdsManager.GetAdsScene(sceneId);
        adsQueue = AdsManager.GetAdsQueue(sceneId);
    }
}
