namespace Lanternwood.Game;

/// <summary>Why cards are dealt. The number ends the id of the title's text.</summary>
public enum DealReason { LevelUp = 1, RunStart = 2, LuckyStar = 4 }
