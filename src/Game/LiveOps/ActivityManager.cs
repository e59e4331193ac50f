namespace Lanternwood.Game;

/// <summary>Gift packs that a server offers. There is no server to ask yet.</summary>
public static class ActivityManager {
    public static void Init() { }
    public static void RefreshByServer(Action<bool>? onResult) => onResult?.Invoke(false);
}
