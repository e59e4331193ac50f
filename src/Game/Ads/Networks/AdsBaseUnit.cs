namespace Lanternwood.Game;

/// <summary>One ad on a network's side, from its load to the end of its show. It is used once.</summary>
public abstract class AdsBaseUnit {
    private const float ShowCheckDelay = 2;

    protected bool m_isInLoad, m_isReady, m_isInShown;
    /// <summary>Spent: its show has started, or something failed.</summary>
    protected bool m_isBroken;
    /// <summary>Watched to the end.</summary>
    protected bool m_isCompleted;
    protected int m_unitID;
    protected string m_placementID = "";
    protected AdsType m_adsType;

    protected string m_logTag => GetType().Name;
    public bool IsInLoad => m_isInLoad;
    public bool IsInShown => m_isInShown;

    public virtual void Init(string placementID) {
        m_adsType = AdsType.Video;
        m_isInLoad = m_isReady = m_isBroken = m_isInShown = m_isCompleted = false;
        m_unitID = 0;
        m_placementID = placementID;
    }

    /// <summary>A show that has not started two seconds later is closed.</summary>
    public virtual void StartShow(int unitID) => this.DelayCall(ShowCheckDelay, CheckShow);

    private void CheckShow() {
        EventTracker.TrackEvent("Ads_Debug", m_logTag + (m_isBroken ? " Show Success" : " Show Fail"));
        ShowLog(m_isBroken ? "Delay check show success!" : "Delay check show fail! Forced Close!");
        if (m_isBroken) return;
        Spend();
        OnAdsClosed();
    }

    protected void Spend() {
        m_isInLoad = m_isInShown = m_isReady = false;
        Break();
    }

    public virtual bool IsReady() => m_isReady;
    public virtual int GetUnitID() => m_unitID;
    public string GetPlacementID() => m_placementID;
    public void Break() => m_isBroken = true;
    public bool IsBroken() => m_isBroken;
    public void ShowLog(string message) => Log.Message($"{m_logTag}: {m_placementID} {message}");

    // What a network's library may need.
    public virtual void Exit() { }
    public virtual void Destroy() { }
    public virtual void SetVisible(bool value) { }
    public virtual void StartLoad() { }
    public virtual void OnAdsClosed() { }
    public virtual void OnAdsReadyCommon() { }
    public virtual void OnAdsLoadErrorCommon(string errorMessage) { }
    public virtual void OnAdsCompletedCommon() { }
    public virtual void OnAdsClickCommon() { }
    public virtual void OnAdsShowCommon() { }
    public virtual void OnAdsShowFailCommon() { }
}
