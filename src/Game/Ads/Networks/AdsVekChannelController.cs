namespace Lanternwood.Game;

/// <summary>The ads of the store channel, the only ones that play.</summary>
public sealed class AdsVekChannelController : AdsController {
    public override AdsBaseUnit? CreateAdsUnit(AdsType adsType, string placementID) {
        AdsBaseUnit? unit = adsType switch {
            AdsType.Video => new AdsVekChannelVideoUnit(this),
            AdsType.Page => new AdsVekChannelPageUnit(this),
            _ => null,
        };
        unit?.Init(placementID);
        return unit;
    }
}
