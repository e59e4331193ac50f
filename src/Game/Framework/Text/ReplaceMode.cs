namespace Lanternwood.Game;

/// <summary>Where a text goes in relation to a match.</summary>
public enum ReplaceMode { Replace, Before, After }
