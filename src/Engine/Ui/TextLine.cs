namespace Lanternwood.Engine;

/// <summary>A line of laid-out text.</summary>
/// <param name="Start">Its first character.</param>
/// <param name="Top">Height of its upper edge in the label's own space.</param>
public readonly record struct TextLine(int Start, int Count, float Top, float Height, float Width);
