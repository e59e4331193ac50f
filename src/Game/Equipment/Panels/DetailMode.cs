namespace Lanternwood.Game;

/// <summary>What the detail panel was opened for.</summary>
public enum DetailMode { Worn = 1, MergePick, Result, Unworn }
