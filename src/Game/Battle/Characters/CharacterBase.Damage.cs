namespace Lanternwood.Game;

// Every hit ends here.
partial class CharacterBase {
    /// <summary>Takes a hit and returns the damage done; 0 if it did not land.</summary>
    public virtual int TakeDamage(DamageInfo damageInfo, bool isJumpAtk = false) => 0;
    public virtual DamageInfo TakeDamageBuffs(DamageInfo damageInfo) => damageInfo;
    /// <summary>A hit of this fighter's own; damage 0 stands for its attack value.</summary>
    public virtual DamageInfo GetDamage(bool calculateAtkCount = false, ElementAttribute attribute = ElementAttribute.NULL, int damage = 0,
        DamageBonusType isSkill = DamageBonusType.None) => new(damage == 0 ? damageValueInfo.finalValue : damage, this) { isSkill = isSkill };
    /// <summary>Rolls for a critical hit: its factor, or 1.</summary>
    public virtual float GetCritValue() => Rng.Game.Chance(critRate.finalValue) ? critMult : 1;
    public virtual bool IsHeadShot() => false;
    public virtual bool IsDodge() => isDodge = Rng.Game.Chance(dodge);
}
