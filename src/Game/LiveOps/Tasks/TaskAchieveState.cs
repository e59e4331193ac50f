namespace Lanternwood.Game;

/// <summary>Of a task, a box of the day or an achievement: open, claimable, claimed.</summary>
public enum TaskAchieveState { 未完成, 已完成, 已领取 }
