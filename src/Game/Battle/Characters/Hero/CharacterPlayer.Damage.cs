using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// The hits that the hero deals, with all that the run adds to them.
partial class CharacterPlayer {
    /// <summary>Builds a hit. A counted one advances the room's attack count and spends sure crits.</summary>
    public override DamageInfo GetDamage(bool calculateAtkCount = false, ElementAttribute attribute = ElementAttribute.NULL, int damage = 0,
        DamageBonusType isSkill = DamageBonusType.None) {
        UpdateCharacterDamage();
        if (damage == 0) damage = damageValueInfo.finalValue;
        var hit = new DamageInfo(damage, this, canThorns: true, canSuckBlood: true) {
            isSkill = isSkill,
            toFlyDamage = atkBonus_fly.finalValue,
            toGroundDamage = atkBonus_ground.finalValue,
            toBossDamage = Effect(Prop_Item.擒王) * (LevelManager.instance.Level / 20),
            damageValue = damage,
        }.RollAs(DamageSource.Hero);
        if (calculateAtkCount) hit = GetDamageInfoByPropAndSkill(isAtkCount: true, hit);
        if (isSkill == DamageBonusType.Normal) hit.ChangeDamageByScale(atkDamageMult);
        else if (isSkill == DamageBonusType.Skill) {
            hit.ChangeDamageByScale(skillDamageMult);
            if (Has(Skill_Type.Bruise)) hit.additionBuff = new(AdditionType.Vertigo, 0, Effect(Skill_Type.Bruise) / 1000f);
        }
        if (isSkill != DamageBonusType.None) kit.AddHitEffects(ref hit);
        if (attribute != ElementAttribute.NULL)
            hit.ChangeDamageByScale(Props.elementAttributeDic.GetValueOrDefault(attribute, 1) * ElementFactor(attribute));
        hit.attribute = attribute;
        return hit;
    }

    private float ElementFactor(ElementAttribute element) => element switch {
        ElementAttribute.POISON => posion_addition,
        ElementAttribute.FIRE => fire_addition,
        ElementAttribute.ICE => ice_addition,
        ElementAttribute.THUNDER => thunder_addition,
        _ => 1,
    };

    /// <summary>Applies misses and all that depends on the attack count. Uncounted, it is a preview and spends nothing.</summary>
    public DamageInfo GetDamageInfoByPropAndSkill(bool isAtkCount, DamageInfo info) {
        float miss = Cursed(AdditionType.致盲) ? CurseBasis(AdditionType.致盲) : 0;
        if (Holds(Prop_Item.魔女的药)) {
            miss += Props.missRate;
            if (lastAtkMiss) info.ChangeDamageByScale((PropInfo.Of(Prop_Item.魔女的药)?.adds ?? 0) + 1);
        }
        lastAtkMiss = Rng.Game.Chance(miss);
        info.isMiss = lastAtkMiss;
        if (atkCount > 5 && atkCount % 5 == 1) {
            if (Holds(Prop_Item.钢笔尖)) {
                info.critMult = critMult;
                if (isAtkCount) Props.PropEffect(Prop_Item.钢笔尖);
            }
            if (Has(Skill_Type.CONCUSSION)) info.additionBuff = new(AdditionType.Vertigo, 0, Basis(Skill_Type.CONCUSSION));
        }
        if (Holds(Prop_Item.屠龙剑) && sureCrit > 0) {
            if (isAtkCount) {
                Props.PropEffect(Prop_Item.屠龙剑);
                sureCrit--;
            }
            info.critMult = critMult;
        }
        info.ChangeDamageByScale(GetFocusAtkRate());
        if (isAtkCount) atkCount++;
        return info;
    }

    /// <summary>Every third attack is a focused one.</summary>
    public float GetFocusAtkRate() =>
        Skills.focusAtk > 0 && atkCount > 0 && atkCount % 3 == 1 ? Basis(Skill_Type.FOCUS_ATK) * Skills.focusAtk + 1 : 1;
}
