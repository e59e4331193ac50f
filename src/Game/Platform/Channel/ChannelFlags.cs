namespace Lanternwood.Game;

/// <summary>What a store channel wants done its way, and which pages it has.</summary>
[Flags]
public enum ChannelFlags {
    None = 0,
    NoGuestLogIn = 1 << 0,
    LogInAtEveryStart = 1 << 1,
    AskPermissionsAtEveryAd = 1 << 2,
    PlayAdsMute = 1 << 3,
    IntegerPay = 1 << 4,
    HideAdsEntryWhenNoAdsLoad = 1 << 5,
    AdsAutoLoad = 1 << 6,
    AdsPolicyButton = 1 << 7,
    Forum = 1 << 8,
    RateUs = 1 << 9,
    MoreGame = 1 << 10,
    ExitPanel = 1 << 11,
}
