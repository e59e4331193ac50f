namespace Lanternwood.Game;

public sealed class AdsVekChannelVideoUnit(AdsController controller) : AdsVekChannelUnit(controller, AdsType.Video);
