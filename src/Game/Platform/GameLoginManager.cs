namespace Lanternwood.Game;

/// <summary>The player's account. Everyone plays as a guest until there is a service to log in to.</summary>
public static class GameLoginManager {
    public static bool IsLogin => false;

    public static void Init() { }
    public static void ReloadNeededSave() { }

    /// <summary>Brings the cloud save and this one together; answers with the save to download, if there is a newer one.</summary>
    public static void SyncSave(Action<GameLoginRequestResult, string?> onResult, bool isGuest) => onResult(GameLoginRequestResult.Error_NotLogin, null);
}
