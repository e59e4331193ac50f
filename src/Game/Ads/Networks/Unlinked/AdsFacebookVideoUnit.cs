namespace Lanternwood.Game;

public sealed class AdsFacebookVideoUnit : AdsLibraryUnit<AdsFacebookVideoUnit>;
