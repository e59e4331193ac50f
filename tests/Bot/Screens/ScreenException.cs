namespace Lanternwood.Bot;

/// <summary>The screen does not let a player do what was asked.</summary>
public sealed class ScreenException(string message) : Exception(message);
