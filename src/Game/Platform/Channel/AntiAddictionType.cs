namespace Lanternwood.Game;

/// <summary>What the store channel knows about a player's age.</summary>
public enum AntiAddictionType { 已成年, 未成年_待处理, 未认证_可以继续, 未认证_不能继续 }
