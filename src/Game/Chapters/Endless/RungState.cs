namespace Lanternwood.Game;

/// <summary>One hero's state on a rung of the endless ladder.</summary>
public enum RungState { Ahead, Claimable, Claimed, Empty }
