namespace Lanternwood.Game;

/// <summary>A boomerang: out, wait, back.</summary>
[Record]
public struct RegainInfo {
    public BoolValue canRegain;
    public float regainTime, farthestDelayTime;
}
