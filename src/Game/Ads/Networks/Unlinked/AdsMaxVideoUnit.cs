namespace Lanternwood.Game;

public sealed class AdsMaxVideoUnit : AdsLibraryUnit<AdsMaxVideoUnit>;
