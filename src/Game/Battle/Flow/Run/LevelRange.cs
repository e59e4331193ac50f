namespace Lanternwood.Game;

/// <summary>Rooms from one number to another, both included.</summary>
public sealed class LevelRange {
    [Ordinal(0)] public int startLv;
    [Ordinal(1)] public int endLv;
}
