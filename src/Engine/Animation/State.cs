namespace Lanternwood.Engine;

/// <summary>What an animator can be doing: a clip at some speed, with its behaviours.</summary>
internal sealed class State {
    public required string Name;
    public AnimationClip? Clip;
    public float Speed = 1;
    /// <summary>A parameter that speeds it up or slows it down, or -1.</summary>
    public int SpeedParameter = -1;
    public Func<StateBehaviour>[] Behaviours = [];
}
