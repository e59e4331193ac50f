namespace Lanternwood.Game;

public enum BulletHighType { HighThrow, Fallen }

/// <summary>A shot thrown over everything, to a point on the floor.</summary>
public class BulletHigh : BulletBase {
    public bool isPointTarget, isExplosion;
    public Template? explosionPrb;
    public float fixedHight = 6;
    [Hidden] public float fixedHightScale = 1;
    public BulletHighType bulletHighType;
    /// <summary>What this throw set off where it came down.</summary>
    [Hidden] public List<ExplosionBase> existExplosion = [];

    public void AddExplosion(Template template, DamageScaleAndDuration damageScaleAndDuration) { }
}
