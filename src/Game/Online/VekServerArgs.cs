namespace Lanternwood.Game;

/// <summary>Settings from the configuration server. Without one every preset has its default.</summary>
public static class VekServerArgs {
    public static bool Preset_IsDebugMode() => false;
    public static void ReloadNeededSave() { }
}
