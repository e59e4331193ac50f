namespace Lanternwood.Game;

/// <summary>How a fighter attacks: by triggers and clip events, or by timed scripts.</summary>
public enum ScriptVersion { Official, Beta }
