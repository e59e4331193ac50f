namespace Lanternwood.Game;

public sealed class AdsAdmobVideoUnit : AdsLibraryUnit<AdsAdmobVideoUnit>;
