namespace Lanternwood.Engine;

/// <summary>A call at a moment of a clip.</summary>
public sealed record ClipEvent(float Time, string Operation, object? Argument = null);
