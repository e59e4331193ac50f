namespace Lanternwood.Engine;

/// <summary>What an animator's layer is doing.</summary>
/// <param name="Time">In lengths of the clip: 1.5 is half way through the second loop.</param>
public readonly record struct StateInfo(string Name, float Time, float Length, float Speed, bool Loop);
