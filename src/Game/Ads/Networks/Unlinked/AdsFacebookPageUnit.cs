namespace Lanternwood.Game;

public sealed class AdsFacebookPageUnit : AdsLibraryUnit<AdsFacebookPageUnit>;
