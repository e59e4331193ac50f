namespace Lanternwood.Game;

public readonly record struct AdsPlatformTypeKey(AdsPlatform platform, AdsType type);
