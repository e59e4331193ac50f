namespace Lanternwood.Game;

/// <summary>The current step of a chain of achievements.</summary>
public sealed class AchievementData {
    public int curVal;
    public TaskAchieveState state;
    /// <summary>Saved with the step, so that a table update does not change it.</summary>
    public Achievement achievement = new();
}
