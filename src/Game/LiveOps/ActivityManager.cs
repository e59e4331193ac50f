namespace Lanternwood.Game;

/// <summary>Gift packs that a server offers. There is no server to ask yet.</summary>
public static class ActivityManager {
    /// <summary>Ids of the packs that the player has looked at.</summary>
    public static readonly AutoSaveHashSet<string> cloudShowedActivity = new("CloudShowActivityHash", []);

    public static List<ActivtyData>? ActivityAvailableDataList { get; set; }
    public static bool IsActivityAvailable => ActivityAvailableDataList is { Count: > 0 };

    public static void Init() { }
    public static void RefreshByLocal() { }
    public static void BindActivityEventListener(object holder, Action onRefreshEvent) => holder.AddEventListener("AM-AREN", _ => onRefreshEvent());
    public static void RefreshByServer(Action<bool>? onResult) => onResult?.Invoke(false);
}
