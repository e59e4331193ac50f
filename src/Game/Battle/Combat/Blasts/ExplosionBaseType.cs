namespace Lanternwood.Game;

public enum ExplosionBaseType { Explosion, DeathIce, SpeedDown, Draw, Other }
