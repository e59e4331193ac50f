namespace Lanternwood.Game;

/// <summary>Settings from the configuration server. Without one every preset has its default.</summary>
public static class VekServerArgs {
    public static bool Preset_IsDebugMode() => false;
    public static bool Preset_IsIOSAudit() => false;
    public static bool Preset_IsManagerMode() => false;
    public static void ReloadNeededSave() { }

    /// <summary>Asks the server for its settings: one, or all.</summary>
    public static void DownloadKeyValueData(string queryKey, Action<bool>? onFinished, float timeout) => onFinished?.Invoke(false);
    /// <summary>What the server said last; the type's default if it never did.</summary>
    public static T? QueryLastSaveKeyValue<T>(string queryKey) => default;
}
