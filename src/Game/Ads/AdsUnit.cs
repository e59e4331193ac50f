namespace Lanternwood.Game;

/// <summary>One placement of one ad network.</summary>
public sealed class AdsUnit {
    public AdsType type = AdsType.Video;
    public string name = "", placementID = "";
}
