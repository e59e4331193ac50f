namespace Lanternwood.Game;

/// <summary>Which ads may be shown where.</summary>
public static class AdsManager {
    /// <summary>An ad begins, and has gone.</summary>
    public static event Action<AdsUnit>? OnAdsStartedEvent, OnAdsClosedEvent;

    public static void ReloadNeededSave() { }
    public static bool IsNoAds() => false;

    internal static void TellStarted(AdsUnit unit) => OnAdsStartedEvent?.Invoke(unit);
    internal static void TellClosed(AdsUnit unit) => OnAdsClosedEvent?.Invoke(unit);

    /// <summary>Keeps an ad ready for a place, looking again every so many seconds.</summary>
    public static void SmartStartLoadAdsScene(string adsSceneID, float interval, float firstDelay) { }

    /// <summary>Loads an ad ahead for a place in the game; a place without ads needs nothing.</summary>
    public static void LoadAdsScene(string adsSceneID, float forcedTimeoutLoadMethod = 0, bool forcedCancelLastLoad = false) { }
}
