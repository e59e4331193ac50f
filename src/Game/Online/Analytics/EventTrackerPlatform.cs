namespace Lanternwood.Game;

/// <summary>The outside analytics services.</summary>
[Flags]
public enum EventTrackerPlatform {
    None = 0,
    /// <summary>Umeng.</summary>
    友盟 = 1,
    AppsFlyer = 2,
    Firebase = 4,
    Facebook = 8,
    TalkingData = 16,
    /// <summary>ReYun.</summary>
    热云 = 32,
    Potting = 2048,
}
