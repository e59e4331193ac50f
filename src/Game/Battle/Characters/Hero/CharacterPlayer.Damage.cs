namespace Lanternwood.Game;

// The hits that the hero deals, with all that the run adds to them.
partial class CharacterPlayer {
    /// <summary>A hit of his own. Counted, it is an attack of this room, and spends what props give to some.</summary>
    public override DamageInfo GetDamage(bool calculateAtkCount = false, ElementAttribute attribute = ElementAttribute.NULL, int damage = 0,
        DamageBonusType isSkill = DamageBonusType.None) {
        UpdateCharacterDamage();
        if (damage == 0) damage = damageValueInfo.finalValue;
        var hit = new DamageInfo(damage, this, canThorns: true, canSuckBlood: true) {
            isSkill = isSkill,
            SourceType = DamageSource.Hero,
            toFlyDamage = atkBonus_fly.finalValue,
            toGroundDamage = atkBonus_ground.finalValue,
            toBossDamage = Effect(Prop_Item.擒王) * (LevelManager.instance.Level / 20),
            damageValue = damage,
        };
        if (calculateAtkCount) hit = GetDamageInfoByPropAndSkill(true, hit);
        if (isSkill == DamageBonusType.Normal) {
            hit.ChangeDamageByScale(atkDamageMult);
            if (playerRole == PlayerRole.Bobby) Thud(ref hit, "Sound/thor_hit_1");
        }
        else if (isSkill == DamageBonusType.Skill) {
            hit.ChangeDamageByScale(skillDamageMult);
            if (Has(Skill_Type.Bruise)) hit.additionBuff = new(AdditionType.Vertigo, 0, Effect(Skill_Type.Bruise) / 1000f);
            if (playerRole == PlayerRole.Bobby) Thud(ref hit, "Sound/thor_hit_2");
        }
        if (attribute != ElementAttribute.NULL) hit.ChangeDamageByScale(Props.elementAttributeDic.GetValueOrDefault(attribute, 1) * Mastery(attribute));
        hit.attribute = attribute;
        if (Cursed(AdditionType.无法暴击)) hit.critMult *= Basis(AdditionType.无法暴击);
        return hit;

        static void Thud(ref DamageInfo hit, string sound) {
            hit.onDamage += () => MusicManager.PlaySoundA(sound);
            hit.onDamageParticle = NpcEffectType.BobbyHit;
        }
    }

    private float Mastery(ElementAttribute element) => element switch {
        ElementAttribute.POISON => posion_addition,
        ElementAttribute.FIRE => fire_addition,
        ElementAttribute.ICE => ice_addition,
        ElementAttribute.THUNDER => thunder_addition,
        _ => 1,
    };

    /// <summary>What depends on how many attacks came before. Not counted, it only tells what would be.</summary>
    public DamageInfo GetDamageInfoByPropAndSkill(bool isAtkCount, DamageInfo info) {
        float miss = Cursed(AdditionType.致盲) ? Basis(AdditionType.致盲) : 0;
        if (Holds(Prop_Item.魔女的药)) {
            miss += Props.missRate;
            if (lastAtkMiss) info.ChangeDamageByScale((PropInfo.Of(Prop_Item.魔女的药)?.adds ?? 0) + 1);
        }
        info.isMiss = lastAtkMiss = Rng.Game.Chance(miss);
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
