namespace Lanternwood.Game;

/// <summary>A typed code: not looked at, fit to send, too short, empty.</summary>
public enum TextChecking { NONE, OK, ERROR, NULL }
