namespace Lanternwood.Game;

/// <summary>Analytics. No service listens yet; what counts is the mark of an install that has started before.</summary>
public static class EventTracker {
    private static readonly AutoSaveValue<bool> isFirstSetUp = new("_ET_ISF", true);

    public static void Init() {
        isFirstSetUp.Reload(true);
        if (isFirstSetUp.Value) isFirstSetUp.Value = false;
    }

    public static void ReloadNeededSave(bool resetSaveFirst) => Init();

    /// <summary>Reports an event to the services that listen.</summary>
    public static void TrackEvent(string eventName, string value) { }

    /// <summary>A step on the player's first way through the game.</summary>
    public static bool TrackPoint(string pointName, bool onlyTrackOnce, bool needCountryFlag) => false;

    public static void TrackStageStart(string stageName) { }
    public static void TrackStageSuccess(string stageName) { }
    public static void TrackStageFailed(string stageName, string failReason) { }
    public static void FB_TrackPrefabEvent(string type, bool onlyTrackOnce) { }
}
