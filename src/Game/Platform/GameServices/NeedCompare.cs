namespace Lanternwood.Game;

/// <summary>How a reported value is held against an achievement's threshold.</summary>
public enum NeedCompare { AtLeast, AtMost, Above, Below, Equal }
