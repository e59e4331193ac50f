namespace Lanternwood.Game;

public enum ExplosionBaseType { Explosion, DeathIce, SpeedDown, Draw, Other }

/// <summary>An area that hurts or slows whoever stands in it.</summary>
public class ExplosionBase : Component {
    /// <summary>Seconds in which it acts.</summary>
    public float aliveTime;
    public float radius;
    public ExplosionBaseType explosionBaseType;
    public ElementAttribute elementAttribute;
    public float damageCd = 10, additionEffectCD = 3;
    /// <summary>1 and 2 sound, 3 is silent.</summary>
    public int soundType = 1;
    /// <summary>Tag of those it acts on.</summary>
    [Hidden] public string toTag = "";
    [Hidden] public DamageScaleAndDuration sAndT;
    [Hidden] public SphereCollider? sphereCollider;

    /// <summary>The hit it deals. Its source says which side it hurts.</summary>
    [Hidden] public DamageInfo FinalDamageInfo { get; set; }
}
