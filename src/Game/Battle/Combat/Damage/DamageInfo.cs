namespace Lanternwood.Game;

/// <summary>One hit on its way. It is copied wherever it goes; only the buff it carries is shared, so apply a clone of that.</summary>
public struct DamageInfo {
    /// <summary>The number that is shown.</summary>
    public int damageValue;
    /// <summary>The health it takes.</summary>
    public int damage;
    public CharacterBase? source;
    public bool canThorns, canSuckBlood, isMiss;
    /// <summary>It is felt: sound, shake, sparks.</summary>
    public bool isCrash;
    /// <summary>It kills whatever is left.</summary>
    public bool isHeadShot, isKill;
    public float critMult;
    public ElementAttribute attribute;
    public AdditionInfo additionBuff;
    /// <summary>One tick of a lasting element: no hit interval holds it up.</summary>
    public bool attributePersistence;
    public int toFlyDamage, toGroundDamage, toBossDamage;
    public Action? onDamage;
    public DamageBonusType isSkill;
    public NpcEffectType? onDamageParticle;

    private DamageSource sourceType;

    public DamageInfo(int damage, CharacterBase? source = null, bool canThorns = false, bool canSuckBlood = false, bool isMiss = false,
        bool isCrash = true, DamageSource sourceType = DamageSource.None) {
        this.damage = damage;
        this.source = source;
        this.canThorns = canThorns;
        this.canSuckBlood = canSuckBlood;
        this.isMiss = isMiss;
        this.isCrash = isCrash;
        this.sourceType = sourceType;
        critMult = 1;
        additionBuff = new(AdditionType.None, 1);
    }

    /// <summary>Setting it rolls for a head shot and a crit, by what is known of the hit by then. Use <see cref="RollAs"/>.</summary>
    public DamageSource SourceType {
        readonly get => sourceType;
        set {
            sourceType = value;
            if (!source.Alive()) return;
            if (value == DamageSource.Hero && attribute == ElementAttribute.NULL) isHeadShot = source.IsHeadShot();
            if (value is DamageSource.Hero or DamageSource.EnemyBullet or DamageSource.EnemyOther or DamageSource.Collision)
                critMult = source.GetCritValue();
        }
    }

    /// <summary>This hit as one of that origin, with its head shot and crit rolled anew.</summary>
    public readonly DamageInfo RollAs(DamageSource origin) {
        var hit = this;
        hit.SourceType = origin;
        return hit;
    }

    public void ReCalculate() {
        if (!source.Alive()) return;
        isHeadShot = source.IsHeadShot();
        critMult = source.GetCritValue();
    }

    /// <summary>Changes this very record, and returns a copy of it.</summary>
    public DamageInfo ChangeDamageByScale(float damageScale) {
        damage = Space.Round(damage * damageScale);
        toFlyDamage = Space.Round(toFlyDamage * damageScale);
        toGroundDamage = Space.Round(toGroundDamage * damageScale);
        toBossDamage = Space.Round(toBossDamage * damageScale);
        damageValue = Space.Round(damageValue * damageScale);
        return this;
    }
}
