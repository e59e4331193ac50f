namespace Lanternwood.Game;

/// <summary>Undefined, free rider, small to huge ad watcher (A), small to huge payer (R).</summary>
public enum VekUserType { 未定义, 白嫖, 小A = 10, 中A, 大A, 巨A, 小R = 20, 中R, 大R, 巨R }
