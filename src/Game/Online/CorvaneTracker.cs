namespace Lanternwood.Game;

/// <summary>Sends events to the studio's own server, once there is one.</summary>
public static class CorvaneTracker {
    public static void Init() { }
    public static void ReloadNeededSave() { }
}
