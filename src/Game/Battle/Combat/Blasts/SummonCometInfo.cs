namespace Lanternwood.Game;

/// <summary>What falls on a mark, and from where: 0 from the right, 90 from above.</summary>
[Record]
public struct SummonCometInfo {
    [Authored] public float angle;
    [Authored] public Template? CometObj;
}
