namespace Lanternwood.Game;

/// <summary>The player's account. Everyone plays as a guest until there is a service to log in to.</summary>
public static class GameLoginManager {
    public static bool IsLogin => false;

    public static void Init() { }
    public static void ReloadNeededSave() { }
}
