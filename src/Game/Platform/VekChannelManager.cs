namespace Lanternwood.Game;

/// <summary>What the store channel wants to be done its way. This build is sold by none.</summary>
public static class VekChannelManager {
    /// <summary>The game's music is silent while an ad plays.</summary>
    public static bool IsPlayAdsMute() => false;
}
