namespace Lanternwood.Game;

/// <summary>Where a hit comes from; fighters choose their defence by it.</summary>
public enum DamageSource {
    None,
    Hero = 11, HeroThorns, DeathBomb,
    EnemyBullet = 21, EnemyOther, Collision, EnemyThorns,
    Sunkens = 31, ElectricSaw, BounceBullet,
    /// <summary>What the fighter pays himself. Neither defence nor tenacity applies, and it guards him from no other hit.</summary>
    Undefended = 41,
}
