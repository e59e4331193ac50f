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
}
