namespace Lanternwood.Game;

public sealed class AdsMaxPageUnit : AdsLibraryUnit<AdsMaxPageUnit>;
