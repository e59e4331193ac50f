namespace Lanternwood.Game;

[Record]
public struct BulletSplitInfo {
    [Authored] public BoolValue canSplit;
    /// <summary>Children of each split.</summary>
    [Authored] public int num;
    /// <summary>Their share of the damage.</summary>
    [Authored] public float scale;
    /// <summary>Generations.</summary>
    [Authored] public int splitCount;
    /// <summary>Seconds after the start; below 0 it splits when it hits.</summary>
    [Authored] public float splitDelay;
    /// <summary>Of the children; 0 or less keeps the parent's.</summary>
    [Authored] public float speed;
}
