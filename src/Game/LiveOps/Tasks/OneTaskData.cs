namespace Lanternwood.Game;

/// <summary>A task that was drawn for the day.</summary>
public sealed class OneTaskData {
    /// <summary>Its counter at the draw, and at the last refresh.</summary>
    public int startVal, curVal;
    public TaskAchieveState taskState;
    /// <summary>Saved with the task, so that a table update does not change it.</summary>
    public OneDayTask dayTask = new();
}
