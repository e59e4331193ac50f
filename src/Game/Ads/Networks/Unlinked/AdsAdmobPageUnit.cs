namespace Lanternwood.Game;

public sealed class AdsAdmobPageUnit : AdsLibraryUnit<AdsAdmobPageUnit>;
