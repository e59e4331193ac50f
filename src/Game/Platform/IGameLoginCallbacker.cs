namespace Lanternwood.Game;

/// <summary>What the login tells its panel.</summary>
public interface IGameLoginCallbacker;
