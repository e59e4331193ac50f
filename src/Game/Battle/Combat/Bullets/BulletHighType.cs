namespace Lanternwood.Game;

/// <summary>Thrown up from the shooter's hand, or dropped from above.</summary>
public enum BulletHighType { HighThrow, Fallen }
