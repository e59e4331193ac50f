namespace Lanternwood.Game;

/// <summary>The kinds of room.</summary>
public enum LevelType { First, Normal, Angel, Boss, Elite }
