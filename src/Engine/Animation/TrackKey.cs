namespace Lanternwood.Engine;

/// <summary>A value at a moment, and how it gets there.</summary>
internal readonly record struct TrackKey(float Time, Vector4 Value, Ease Ease, bool AtRest = false);
