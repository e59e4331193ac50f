namespace Lanternwood.Game;

/// <summary>A boomerang: out, wait, back.</summary>
[Record]
public struct RegainInfo {
    [Authored] public BoolValue canRegain;
    [Authored] public float regainTime, farthestDelayTime;
}
