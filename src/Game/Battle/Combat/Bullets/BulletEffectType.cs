namespace Lanternwood.Game;

/// <summary>Bullets with an effect of their own where they vanish. The names are those of the bullets.</summary>
public enum BulletEffectType {
    DartBullet = 1, Swordkee = 2,
    Bullet1 = 1000, Bullet2, Bullet3, Bullet4, Bullet5, Bullet6, Bullet7,
    Bullet8, Bullet9, Bullet11, Bullet12, Bullet15, Bullet17, Bullet18, Bullet19,
    ElsaBullet, Bubble,
    Dagger = 2000, Boomerang, Wish,
    Snowball = 3000, Trill,
    CrystalShot = 4000,
    HeartShot = 5000, InkShot,
    Raindrop = 6000, Note,
    Fork = 7000, Cog, ClockHand,
}
