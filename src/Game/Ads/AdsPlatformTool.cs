namespace Lanternwood.Game;

/// <summary>Starts the ad networks. This build knows none, so there is nothing to load or show.</summary>
public static class AdsPlatformTool {
    public static void Init() { }
}
