namespace Lanternwood.Game;

/// <summary>A hero is new from being unlocked until the player opens its screen.</summary>
public enum RoleState { Locked, Seen, New }
