namespace Lanternwood.Game;

public sealed class AdsVekChannelPageUnit(AdsController controller) : AdsVekChannelUnit(controller, AdsType.Page);
