namespace Lanternwood.Game;

/// <summary>Which ads may be shown where.</summary>
public static class AdsManager {
    public static void ReloadNeededSave() { }

    /// <summary>Loads an ad ahead for a place in the game; a place without ads needs nothing.</summary>
    public static void LoadAdsScene(string adsSceneID, float forcedTimeoutLoadMethod = 0, bool forcedCancelLastLoad = false) { }
}
