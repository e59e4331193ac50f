namespace Lanternwood.Game;

/// <summary>News from the server and which of it the player knows.</summary>
public static class NoticeManager {
    public static void Init() { }
    public static void ReloadNeededSave() { }
}
