namespace Lanternwood.Game;

// The damage pipeline that hero and enemies share.
partial class CharacterBase {
    private const int MostLifeStolen = 100;
    /// <summary>Key of the last ordinary hit's time.</summary>
    private const string HitTime = "Normal";

    private bool isReflecting;

    /// <summary>
    /// Takes a hit and returns the damage done; 0 if it did not land. Health may reach 0 here; hero and enemy
    /// decide themselves what follows.
    /// </summary>
    public virtual int TakeDamage(DamageInfo damageInfo, bool isJumpAtk = false) {
        if (isDead || !Node.ActiveInTree || ContainsBuff(AdditionType.Invincible)) return 0;
        damageInfo.damageValue = damageInfo.damage;
        if (ContainsBuff(AdditionType.OnceInvincible)) {
            StopPersistentBuff(AdditionType.OnceInvincible);
            return 0;
        }
        if (!damageInfo.attributePersistence) {
            if (Time.Now - injureTime[HitTime] < injuredCd) return 0;
            // A cost that the hero pays himself starts no guard.
            if (damageInfo.SourceType != DamageSource.Undefended) injureTime[HitTime] = Time.Now;
        }
        damageInfo = TakeDamageBuffs(damageInfo);
        int damage = 0;
        if (damageInfo.isMiss || IsDodge()) Dodge();
        else {
            var look = ApplyDefences(ref damageInfo, isJumpAtk);
            damage = SubtractHealth(ref damageInfo, ref look);
            if (currentHp > 0 && damageInfo.additionBuff is { } buff) AdditionTrigger(buff.Clone());
            DrawHealth();
            if (damage > 0) Flash(damageInfo.isCrash ? 1 : 0.5f);
            hpController?.ShowHPTxt(look, damageInfo.damageValue);
            if (damageInfo.source.Alive()) AffectAttacker(damageInfo.source, damage, damageInfo.canSuckBlood);
        }
        takeDamageSkill.Invoke();
        damageInfo.onDamage?.Invoke();
        if (damageInfo.onDamageParticle is { } effect) ParticleManager.PlayParticle_EnemySelf(effect, Node);
        return damage;
    }

    protected virtual void OnDodged() { }

    private void Dodge() {
        OnDodged();
        hpController?.ShowHPTxt(new(DamageKind.Miss), 0);
    }

    /// <summary>Scales the hit by tenacity, crit or instant kill, and returns how its number looks.</summary>
    private DamageType ApplyDefences(ref DamageInfo hit, bool isJumpAtk) {
        var look = new DamageType(isJumpAtk || hit.isSkill == DamageBonusType.Skill ? DamageKind.Skill : DamageKind.Normal);
        if (hit.SourceType != DamageSource.Undefended) Scale(ref hit, 1 - tenacity);
        if (hit.isHeadShot || hit.isKill) {
            hit.damage = currentHp + Shield;
            look.effect = hit.isHeadShot ? DamageEffect.HeadShot : DamageEffect.Kill;
            return look;
        }
        if (hit.critMult >= 1) Scale(ref hit, hit.critMult);
        if (hit.attribute != ElementAttribute.NULL) {
            look = new(hit.attribute switch {
                ElementAttribute.POISON => DamageKind.Poison,
                ElementAttribute.FIRE => DamageKind.Fire,
                ElementAttribute.ICE => DamageKind.Ice,
                _ => DamageKind.Thunder,
            }, DamageEffect.Element, hit.attributePersistence);
        }
        if (hit.critMult > 1) look.effect = DamageEffect.Crit;
        return look;

        static void Scale(ref DamageInfo hit, float scale) {
            hit.damageValue = (int)(hit.damageValue * scale);
            hit.damage = (int)(hit.damage * scale);
        }
    }

    /// <summary>Takes the damage off shield and health, unless something saves the fighter.</summary>
    private int SubtractHealth(ref DamageInfo hit, ref DamageType look) {
        int all = currentHp + Shield;
        int damage = hit.damage;
        if (all > 0) damage = Math.Min(damage, all);
        if (injureProtect > 0) {
            injureProtect--;
            PropManager.instance.PropEffect(Prop_Item.护身符);
            look.type = DamageKind.Protected;
            damage = 0;
        }
        if (all - damage < 1) {
            damage = TakeLethalHit(damage);
            AddShieldValue(-Shield);
            return damage;
        }
        // A hit costs at least one point, unless that is the last one.
        if (damage < 1) damage = all > 1 ? 1 : 0;
        hit.damageValue = Math.Max(hit.damageValue, 1);
        int shield = Shield;
        AddShieldValue(-damage);
        currentHp -= Math.Max(damage - shield, 0);
        return damage;
    }

    /// <summary>A hit that exceeds health and shield; returns the damage done.</summary>
    protected virtual int TakeLethalHit(int damage) {
        currentHp = 0;
        return damage;
    }

    /// <summary>Thorns, life steal and the frost of an ice shield.</summary>
    private void AffectAttacker(CharacterBase attacker, int damage, bool canSuckBlood) {
        // Two fighters with thorns would go on for ever.
        if (thorns.finalValue > 0 && !isReflecting) {
            isReflecting = true;
            try {
                var origin = Node.Tag == "Player" ? DamageSource.HeroThorns : DamageSource.EnemyThorns;
                attacker.TakeDamage(new((int)(thorns.finalValue * damage), this, sourceType: origin));
            }
            finally { isReflecting = false; }
        }
        if (canSuckBlood && attacker.suckBlood > 0) attacker.ReplyHp(Math.Min(MostLifeStolen, (int)(attacker.suckBlood * damage)), isAttackHp: false);
        if (ContainsBuff(AdditionType.IceThorns)) attacker.PropertyDamage(ElementAttribute.ICE, IceScale);
    }

    /// <summary>What the fighter's buffs make of a hit.</summary>
    public virtual DamageInfo TakeDamageBuffs(DamageInfo damageInfo) {
        foreach (var buff in buffs) {
            if (buff.additionType == AdditionType.免疫爆头) damageInfo.isHeadShot = false;
            // The buff is shared with everyone else this hit reaches.
            else if (buff.additionType == AdditionType.免疫击晕 && damageInfo.additionBuff?.additionType == AdditionType.Vertigo)
                damageInfo.additionBuff = new();
        }
        return damageInfo;
    }

    /// <summary>A hit of this fighter's own; damage 0 stands for its attack value.</summary>
    public virtual DamageInfo GetDamage(bool calculateAtkCount = false, ElementAttribute attribute = ElementAttribute.NULL, int damage = 0,
        DamageBonusType isSkill = DamageBonusType.None) => new(damage == 0 ? damageValueInfo.finalValue : damage, this) { isSkill = isSkill };

    /// <summary>Rolls for a critical hit: its factor, or 1.</summary>
    public virtual float GetCritValue() => Rng.Game.Chance(critRate.finalValue) ? critMult : 1;
    public virtual bool IsHeadShot() => false;

    public virtual bool IsDodge() {
        isDodge = Rng.Game.Chance(dodge);
        return isDodge;
    }
}
