namespace Lanternwood.Game;

/// <summary>The hero's charged shot, or the bullet that rides under a lob.</summary>
public enum EnergyBulletType { Energy = 1, Rider }
