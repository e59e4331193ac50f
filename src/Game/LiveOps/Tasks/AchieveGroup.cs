namespace Lanternwood.Game;

public sealed class AchieveGroup {
    [Ordinal(0)] public int group;
    /// <summary>From 1.</summary>
    [Ordinal(1)] public int index;
}
