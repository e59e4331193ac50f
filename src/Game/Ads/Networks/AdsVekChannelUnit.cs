namespace Lanternwood.Game;

/// <summary>One ad of the store channel.</summary>
public abstract class AdsVekChannelUnit(AdsController controller, AdsType type) : AdsBaseUnit {
    private const int Success = 0;
    /// <summary>Bits of the channel's extra code: its ads may end without an answer, and then count as not watched, or as watched.</summary>
    private const int SilentEndFails = 1, SilentEndCounts = 2;

    private bool hasAddPauseListener;

    private bool IsVideo => type == AdsType.Video;

    public override void Init(string placementID) {
        base.Init(placementID);
        m_adsType = type;
    }

    public override void StartLoad() {
        if (m_isInLoad) return;
        if (m_isBroken) controller.OnAdsLoadError(m_placementID, isNoFill: false);
        else if (VekChannelManager.IsAdsReady(m_placementID, IsVideo)) OnLoaded(Success, message: null);
        else {
            m_isInLoad = true;
            ShowLog("Load");
            VekChannelManager.LoadAds(m_placementID, IsVideo, OnLoaded);
        }
    }

    private void OnLoaded(int result, string? message) {
        if (result != Success) {
            ShowLog($"Error: {message}");
            Spend();
            controller.OnAdsLoadError(m_placementID, isNoFill: false);
            return;
        }
        ShowLog("Ready");
        m_isInLoad = false;
        m_isReady = true;
        controller.OnAdsReady(m_placementID);
    }

    public override void StartShow(int unitID) {
        m_isReady = VekChannelManager.IsAdsReady(m_placementID, IsVideo);
        if (!m_isReady || m_isBroken) {
            controller.OnAdsClosed(unitID, success: false, type);
            return;
        }
        m_unitID = unitID;
        m_isReady = m_isCompleted = false;
        m_isInShown = true;
        if (VekChannelManager.CheckChannelExtraCodeBitwise(SilentEndFails) || VekChannelManager.CheckChannelExtraCodeBitwise(SilentEndCounts)) {
            PerFrameCallbacker.OnApplicationPauseEvent += OnApplicationPause;
            hasAddPauseListener = true;
        }
        VekChannelManager.ShowAds(m_placementID, IsVideo,
            (result, message) => Close(result == Success, result == Success ? "ShowSuccess" : $"ShowFail: {message}"));
        base.StartShow(unitID);
        ShowLog("Show");
        Break();
    }

    private void OnApplicationPause(bool isPaused) {
        if (isPaused) return;
        StopListening();
        bool isPlayed = VekChannelManager.CheckChannelExtraCodeBitwise(SilentEndCounts);
        PerFrameCallbacker.Instance.DelayCall(isPlayed ? 0.5f : 1, () => {
            if (m_isInShown) Close(isPlayed, "Show Failed by Restart Activity");
        });
    }

    private void Close(bool success, string message) {
        ShowLog(message);
        Spend();
        controller.OnAdsClosed(m_unitID, success, type);
    }

    public override void OnAdsClosed() => controller.OnAdsClosed(m_unitID, m_isCompleted, type);

    /// <summary>The channel's click notice names no ad, so nothing calls this.</summary>
    public override void OnAdsClickCommon() {
        ShowLog("Click");
        controller.OnAdsClicked(m_unitID);
    }

    public override void Exit() {
        StopListening();
        // The channel drops an ad when it shows it, and may hold the placement's next one by now.
        if (!m_isBroken) VekChannelManager.DisposeAds(m_placementID, IsVideo);
    }

    private void StopListening() {
        if (hasAddPauseListener) PerFrameCallbacker.OnApplicationPauseEvent -= OnApplicationPause;
        hasAddPauseListener = false;
    }
}
