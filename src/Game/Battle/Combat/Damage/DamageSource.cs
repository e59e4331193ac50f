namespace Lanternwood.Game;

/// <summary>Where hits come from; fighters defend themselves by it.</summary>
public static class DamageSource {
    public const int
        Hero = 11, HeroThorns = 12, DeathBomb = 13,
        EnemyBullet = 21, Collision = 23, EnemyThorns = 24,
        Sunkens = 31, ElectricSaw = 32, BounceBullet = 33,
        /// <summary>No defence helps.</summary>
        Undefended = 41;
}
