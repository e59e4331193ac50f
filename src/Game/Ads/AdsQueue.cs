namespace Lanternwood.Game;

/// <summary>The ads that a scene chooses from. So far it holds one, the channel's video, and loads it again after each show.</summary>
public sealed class AdsQueue {
    public readonly List<AdsUnit> adsUnitsInfos = [new() { name = "Channel", placementID = "reward" }];

    private bool isLoading;

    private AdsUnit Unit => adsUnitsInfos[0];

    public bool IsReady(int subQueueIndexForInvisibleMode, bool includeAutoLoadUnit) => VekChannelManager.IsAdsReady(Unit.placementID, isVideo: true);

    public void Load() {
        if (isLoading || VekChannelManager.IsAdsReady(Unit.placementID, isVideo: true)) return;
        isLoading = true;
        VekChannelManager.LoadAds(Unit.placementID, isVideo: true, (_, _) => isLoading = false);
    }

    public void Show(Action<AdsUnit, bool> onClosed) {
        AdsManager.DelegateAdsStarted(Unit);
        VekChannelManager.ShowAds(Unit.placementID, isVideo: true, (result, _) => {
            onClosed(Unit, result == 0);
            Load();
            AdsManager.DelegateAdsClosed(Unit, result == 0);
        });
    }
}
