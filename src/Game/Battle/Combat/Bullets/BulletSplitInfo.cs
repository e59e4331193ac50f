namespace Lanternwood.Game;

[Record]
public struct BulletSplitInfo {
    public BoolValue canSplit;
    /// <summary>Children of each split.</summary>
    public int num;
    /// <summary>Their share of the damage.</summary>
    public float scale;
    /// <summary>Generations.</summary>
    public int splitCount;
    /// <summary>Seconds after the start; below 0 it splits when it hits.</summary>
    public float splitDelay;
    /// <summary>Of the children; 0 or less keeps the parent's.</summary>
    public float speed;
}
