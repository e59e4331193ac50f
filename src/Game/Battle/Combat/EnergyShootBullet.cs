namespace Lanternwood.Game;

public class EnergyShootBullet : BulletBase {
    /// <summary>1 energy shot, 2 the prank that rides under a lob.</summary>
    public int bulletType = 1;
    [Hidden] public BulletBase? sourceBullet;
}
