using static Lanternwood.Game.Skill_Type;

namespace Lanternwood.Game;

// Skills that change what only one hero has.
partial class SkillEffects {
    // What each level adds.
    private const int SwordWaves = 4, LongBladeReach = 2;
    private const float RemoteReach = 500;
    private const float RedHoodChargeSeconds = 3;
    /// <summary>The attack factor of the first level of larger blasts.</summary>
    private const float WiderBlastFactor = 0.9f;
    private const int RetreatDefence = 100;
    private const float AgileSpeed = 3;
    /// <summary>Seconds between two strikes of Bobby's element hammers.</summary>
    private const float HammerInterval = 0.3f;

    /// <summary>The patches that Little Red's lobs can leave, each with its two upgrades.</summary>
    private static readonly (Skill_Type Skill, string Element, float Seconds, Skill_Type Stronger, Skill_Type Longer)[] patches = [
        (ExplosionFire, "Fire", 1, AddExplosionFireDamage, AddExplosionFireDuration),
        (ExplosionIce, "Ice", 1, AddExplosionIceDamage, AddExplosionIceDuration),
        (ExplosionThunder, "Thunder", 2, AddExplosionThunderDamage, AddExplosionThunderDuration),
        (ExplosionPoison, "Poison", 1, AddExplosionPoisonDamage, AddExplosionPoisonDuration),
    ];

    private void ApplyAlice(SkillChange change, AliceKit alice) {
        switch (change.Skill) {
            case JUMP_ATK_SWORDKEE: book.swordkeeNum += change.Sign * SwordWaves; break;
            case POISON_SWORD: Sword(change, "PoisonSword", ElementAttribute.POISON); break;
            case FIRE_SWORD: Sword(change, "FireSword", ElementAttribute.FIRE); break;
            case ICE_SWORD: Sword(change, "IceSword", ElementAttribute.ICE); break;
            case THUNDER_SWORD: Sword(change, "ThunderSword", ElementAttribute.THUNDER); break;
            case ATK_RANGE_UP: AtkRangeUp(change, alice); break;
            case FOCUS_ATK: book.focusAtk += change.Sign; break;
            case ATK_360: ATK360(change, alice); break;
            case SKILLFUL_JUMP: SkillFulJump(change); break;
            case SWORD_STRONG: SwordStrong(change); break;
        }
    }

    private void SkillFulJump(SkillChange change) => book.skillFulJumpDamage += (int)Remember(change, Space.Round(ShareOfBaseAttack(change)));
    private void SwordStrong(SkillChange change) => book.swordStrongDamage += (int)Remember(change, Space.Round(ShareOfBaseAttack(change)));

    private void AtkRangeUp(SkillChange change, AliceKit alice) {
        alice.AtkRangeUp(change.Sign * LongBladeReach);
        AttackFactor(change);
    }

    private void ATK360(SkillChange change, AliceKit alice) {
        alice.ChangeAtkType(is360: book.IsHaveSkill(ATK_360));
        AttackFactor(change);
    }

    private void Sword(SkillChange change, string name, ElementAttribute element) {
        book.elementSwordNum += change.Sign;
        Orbit(change, name, element, OrbitHolder.Swords);
    }

    private void ApplyRedHood(SkillChange change, RedHoodKit redHood) {
        switch (change.Skill) {
            case LRRH_CONTINUOUS_ATK: LRRH_ContinuousUp(change); break;
            case Skill_Type.RemoteAttack: RemoteAttack(change, redHood); break;
            case ExplosionFire or ExplosionIce or ExplosionThunder or ExplosionPoison: AddExplosion(change.Skill, redHood); break;
            case >= AddExplosionFireDuration and <= AddExplosionPoisonDamage: ChangeExplosionDamageAndDuration(change.Skill, redHood); break;
            case RandomTargetShot: MoreShots(change, ref book.additionalAttackTarget); break;
            case SplitBullet: book.splitBulletDamageScale = Total(SplitBullet); break;
            case AddRangeAttak:
                book.rangeAttackDamageScale += change.Basis;
                AddOrRemove(change, hero.onFireAttack, StrikeAround);
                break;
            case Skill_Type.AddExplosiveRange: AddExplosiveRange(change); break;
            case AllTargetAttack or Stingy: SetChargeTime(book.IsHaveSkill(AllTargetAttack) || book.IsHaveSkill(Stingy), RedHoodChargeSeconds); break;
            case JumpBackwards: AddOrRemove(change, hero.onFireAttack, redHood.JumpBackwards); break;
            case BeAtkMoveSpeedUp when change.IsAdd: hero.takeDamageSkill.Add(Flee); break;
            case BeAtkMoveSpeedUp: hero.takeDamageSkill.Remove(Flee); break;
            case Hammer: ShotBuff(change, new(AdditionType.Vertigo, duration: 1)); break;
            case Hornet: ShotBuff(change, new(AdditionType.Chaos, duration: 1)); break;
            case Mud: ShotBuff(change, new(AdditionType.Muddy, duration: 2)); break;
            case Magnet: ShotBuff(change, new(AdditionType.Drag, damageScale: 20, duration: 0.8f)); break;
        }
    }

    /// <summary>Her clip 1 throws twice.</summary>
    private void LRRH_ContinuousUp(SkillChange change) {
        hero.specialAttackClip = book.IsHaveSkill(change.Skill) ? 1 : 0;
        hero.attackClips = [hero.specialAttackClip];
        AttackFactor(change);
    }

    private void RemoteAttack(SkillChange change, RedHoodKit redHood) {
        hero.atkDis.baseValue += change.Sign * RemoteReach;
        hero.atkDis.Reset();
        redHood.remoteAtkTarget = book.IsHaveSkill(change.Skill);
        AttackFactor(change);
    }

    private void StrikeAround() => hero.MeleeAttack("5.5_1");
    private void Flee() => hero.AdditionTrigger(new(AdditionType.SpeedUp, SkillsAndProps.Basis(BeAtkMoveSpeedUp), duration: 1));

    /// <summary>Sets the patch of an element that her lobs leave, with its upgrades; or takes it away if its skill is not owned.</summary>
    private void AddExplosion(Skill_Type skill, RedHoodKit redHood) {
        var kind = Array.Find(patches, kind => kind.Skill == skill);
        if (Templates.Load("Bullet/Player_Explosion" + kind.Element) is not { } patch) return;
        if (book.IsHaveSkill(skill)) {
            if (!redHood.otherExplosion.ContainsKey(patch)) redHood.otherExplosionKey.Add(patch);
            redHood.otherExplosion[patch] = new(SkillsAndProps.Basis(skill) + Total(kind.Stronger), kind.Seconds + Total(kind.Longer));
        }
        else {
            redHood.otherExplosion.Remove(patch);
            redHood.otherExplosionKey.Remove(patch);
        }
        redHood.UpdateMaterial();
    }

    private void ChangeExplosionDamageAndDuration(Skill_Type upgrade, RedHoodKit redHood) =>
        AddExplosion(Array.Find(patches, kind => kind.Stronger == upgrade || kind.Longer == upgrade).Skill, redHood);

    private void AddExplosiveRange(SkillChange change) {
        bool isFirstLevel = book.LevelOf(change.Skill) == (change.IsAdd ? 1 : 0);
        AttackFactor(change, isFirstLevel ? WiderBlastFactor : change.Row.basis);
        if (isFirstLevel) book.ChangeExplosion(change.IsAdd ? "Bullet/ExplosionRangePlus" : SkillManager.RedHoodExplosion);
    }

    private void ShotBuff(SkillChange change, AdditionInfo buff) {
        var chances = book.additionBuffRange;
        if (change.IsAdd) chances[buff] = change.Row.basis;
        else if (chances.Keys.FirstOrDefault(held => held.additionType == buff.additionType) is { } lost) chances.Remove(lost);
    }

    private void ApplyElsa(SkillChange change, ElsaKit elsa) {
        if (CardSkill.Of(change.Skill) is { } card) AddFinalSkillLevel(elsa, card.Card);
        switch (change.Skill) {
            case Elsa_PenetratWall: PenetrateWall(change); break;
            case Elsa_MeleeAtk: book.rangeAttackDamageScale += change.Basis; break;
            case Humming:
                hero.powerStorageTime -= change.Effect / 1000f;
                AttackFactor(change);
                break;
            case MultipleRelease: AttackFactor(change); break;
            case DestructiveShape:
                book.tenacity -= 0.5f * change.Basis;
                AttackFactor(change, 1 + change.Row.basis);
                break;
            case DefendShape:
                book.tenacity += change.Basis;
                book.maxHpRate += change.Basis;
                AttackFactor(change, 1 - change.Row.basis);
                break;
            case AgileShape:
                book.playerMoveSpeed += change.Sign * AgileSpeed;
                book.maxHpRate -= change.Basis;
                break;
        }
    }

    private void PenetrateWall(SkillChange change) {
        hero.bulletLayer = book.IsHaveSkill(change.Skill) ? BattleLayers.BulletGhost_Player : BattleLayers.BulletPlayer;
        AttackFactor(change);
    }

    /// <summary>Brings a card to the highest of its levels that is owned; the screens list only that one.</summary>
    private void AddFinalSkillLevel(ElsaKit elsa, FSMCardsStatus card) {
        var best = new CardSkill(card, CardSkill.Levels);
        while (best.Level > 0 && !book.IsHaveSkill(best.Skill)) best = best with { Level = best.Level - 1 };
        if (best.Level == 0) {
            elsa.selectCardsDic.Remove(card);
            elsa.cardController?.RemoveSelectCard(card);
            return;
        }
        for (int level = 2; level <= best.Level; level++) book.RemoveLastLevelSkill(new CardSkill(card, level).Skill);
        if (!book.showSkill_List.Contains(best.Skill)) book.showSkill_List.Add(best.Skill);
        var kind = card switch {
            FSMCardsStatus.Fire => AdditionType.Comet,
            FSMCardsStatus.Ice => AdditionType.IceShield,
            FSMCardsStatus.Thunder => AdditionType.RangeThunder,
            _ => AdditionType.Diffuse,
        };
        elsa.selectCardsDic[card] = new(kind, SkillsAndProps.Basis(best.Skill)) {
            level = best.Level,
            objectArgs = kind == AdditionType.Diffuse ? "Bullet_Diffuse" : null,
        };
        elsa.cardController?.AddSelectCard(card);
    }

    private void ApplyBobby(SkillChange change, BobbyKit bobby) {
        switch (change.Skill) {
            case Hammer_Fire: book.ElementHammer(ElementAttribute.FIRE, change.IsAdd); break;
            case Hammer_Ice: book.ElementHammer(ElementAttribute.ICE, change.IsAdd); break;
            case Hammer_Thunder: book.ElementHammer(ElementAttribute.THUNDER, change.IsAdd); break;
            case Hammer_Poison: book.ElementHammer(ElementAttribute.POISON, change.IsAdd); break;
            case Absorb when book.IsHaveSkill(Absorb): hero.AdditionTrigger(LifeDrain.Buff(hero, change.Row.effect)); break;
            case Absorb: hero.StopPersistentBuff(AdditionType.Absorb); break;
            case Peppery: bobby.addRageMult += change.Basis; break;
            case AngerControl: bobby.rageSkillExpendMult *= MathF.Pow(1 - change.Row.basis, change.Sign); break;
            case Retreat: book.def += change.Sign * RetreatDefence; break;
            case RageSkillDamageUp: hero.skillDamageMult += change.Basis; break;
            case AtkDamageUp: hero.atkDamageMult += change.Basis; break;
            case Bobby_ELEMENT_POWER:
                book.skillElementList = [];
                book.skillElementCd = HammerInterval;
                break;
            case ReduceRotateConsumption: bobby.rotateAttackExpendMult -= change.Basis; break;
            case ReduceRotateUnitTime: bobby.rotateAttackDamageUnit -= change.Basis; break;
        }
    }
}
