namespace Lanternwood.Game;

/// <summary>Overline, strike-through, underline.</summary>
public enum LineType { 上划线, 中划线, 下划线 }
