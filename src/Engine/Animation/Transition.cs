namespace Lanternwood.Engine;

/// <summary>A change from one state (null: from any) to another.</summary>
internal sealed class Transition {
    public State? From;
    public required State To;
    /// <summary>None: when the clip has ended.</summary>
    public Condition[] Conditions = [];
    public float Blend;
}
