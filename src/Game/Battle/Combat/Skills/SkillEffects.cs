using static Lanternwood.Game.Skill_Type;

namespace Lanternwood.Game;

/// <summary>
/// What a level of each skill changes in the book and on the hero; losing the level undoes exactly that. The book has been changed
/// already. Skills that are not named here are asked for where they act.
/// </summary>
public sealed partial class SkillEffects(SkillManager book) {
    private const float MaxCritRate = 0.5f;
    private const float InvincibleSeconds = 2, LongestInvincibleGap = 10;
    private const float EnergyChargeSeconds = 2;
    // What each level adds.
    private const int DeathLightBeams = 8, WallBounces = 2, EnemyChains = 4, ShockPush = 3;
    /// <summary>Seconds that heavy knives add to the attack interval.</summary>
    private const float ShockDelay = 0.1f;

    /// <summary>What each level gave, where that depended on the moment.</summary>
    private readonly Dictionary<Skill_Type, Stack<float>> given = [];
    private CharacterPlayer hero = null!;

    public void Apply(SkillChange change, CharacterPlayer player) {
        hero = player;
        ApplyCommon(change);
        ApplyShots(change);
        switch (hero.kit) {
            case AliceKit alice: ApplyAlice(change, alice); break;
            case RedHoodKit redHood: ApplyRedHood(change, redHood); break;
            case ElsaKit elsa: ApplyElsa(change, elsa); break;
            case BobbyKit bobby: ApplyBobby(change, bobby); break;
        }
        if (SkillManager.IsTemporaryInThisMode(change.Skill)) ApplyTemporary(change);
        hero.UpdateAllStats();
    }

    private void ApplyCommon(SkillChange change) {
        switch (change.Skill) {
            case HP_UP or HP_UP_SMALL: HpUp(change); break;
            case ATTACK_POWER_UP or ATTACK_POWER_UP_SMALL: AttackPowerUp(change); break;
            case CRIT or CRIT_SMALL: Crit(); break;
            case CRIT_STRONG: CritStrong(change); break;
            case GOOD_HEART or GOOD_HEART_SMALL: GoodHeart(change); break;
            case SMART: Smart(change); break;
            case ATTACK_SPEED_UP or ATTACK_SPEED_UP_SMALL: AttackSpeedUp(change); break;
            case INVINCIBLE: Invincible(change); break;
            case HEADSHOT or HEADSHOT_SMALL: HeadShot(change); break;
            case DEATH_LIGHT: DeathLight(change); break;
            case POISON_BALL: Orbit(change, "PoisonBall", ElementAttribute.POISON, OrbitHolder.Balls); break;
            case FIRE_BALL: Orbit(change, "FireBall", ElementAttribute.FIRE, OrbitHolder.Balls); break;
            case ICE_BALL: Orbit(change, "IceBall", ElementAttribute.ICE, OrbitHolder.Balls); break;
            case THUNDER_BALL: Orbit(change, "ThunderBall", ElementAttribute.THUNDER, OrbitHolder.Balls); break;
            case MONEY_REWARD: MoneyReward(change); break;
            case LOOK_DIAMOND: LookDiamond(change); break;
            case COLLISION_DAMAGE_LESS: book.collisionDamageLess += change.Effect; break;
            case BULLET_DAMAGE_LESS: book.bulletDamageLess += change.Effect; break;
            case DAMAGE_LESS: book.def += change.Effect; break;
            case ENDLESS_HPUP: book.maxHp += change.Effect; break;
            case ENDLESS_ATKUP: book.damage += change.Effect; break;
            case ADDITIONAL_LIFE: AdditionalLife(change); break;
            case THROUGH_WALL or WATER_FLOAT: book.UpdatePassage(); break;
            case REPLY_HP: ReplyHp(change); break;
            case TENACITY or TENACITY_SMALL: book.tenacity += change.Basis; break;
            case SHIELD or Bobby_Shield: Shield(change); break;
            case THORNS: Thorns(change); break;
            case DODGE: Dodge(change); break;
            case AGITITY or LITHE_STEP: Agitity(change); break;
        }
    }

    private void HpUp(SkillChange change) => book.maxHpRate += change.Basis;
    private void AttackPowerUp(SkillChange change) => book.damage += (int)Remember(change, (int)ShareOfBaseAttack(change));
    private void AttackSpeedUp(SkillChange change) => book.atkCd += change.Effect / 1000f;
    private void Crit() => book.critRate = MathF.Min(Total(CRIT) + Total(CRIT_SMALL), MaxCritRate);
    private void CritStrong(SkillChange change) => book.critMult += change.Basis;
    private void HeadShot(SkillChange change) => book.headShotRate += change.Basis;
    private void DeathLight(SkillChange change) => book.deathLightNum += change.Sign * DeathLightBeams;
    private void GoodHeart(SkillChange change) => hero.goodHeartReplyHp += change.Basis;
    private void Thorns(SkillChange change) => book.thorns += change.Basis;
    private void Dodge(SkillChange change) => book.dodge += change.Basis;
    private void Agitity(SkillChange change) => book.playerMoveSpeed += change.Sign * SkillsAndProps.Effect(AGITITY);
    private void Smart(SkillChange change) => book.epUpRate += change.Basis;
    private void MoneyReward(SkillChange change) => book.moneyReward += change.Basis;
    private void LookDiamond(SkillChange change) => hero.lookDiamondRote += change.Basis;

    /// <summary>Straight shots: Alibaba's skills, and those of Elsa that do the same.</summary>
    private void ApplyShots(SkillChange change) {
        switch (change.Skill) {
            case CATAPULT_WALL: book.maxCatapultWall += change.Sign * WallBounces; break;
            case CATAPULT_ENEMY: book.maxCatapultEnemy += change.Sign * EnemyChains; break;
            case PENETRAT or Elsa_Penetrat: Penetrate(change); break;
            case CONTINUOUS_ATK or Elsa_CONTINUOUS_ATK: ContinuousUp(change); break;
            case FRONT_ATK_UP: FrontAtkUp(change); break;
            case BEHIND_ATK_UP: BehindAtkUp(change); break;
            case SLOPE_ATK_UP: SlopeAtkUp(change); break;
            case SIDE_ATK_UP: SideAtkUp(change); break;
            case POISON_ARROW or Elsa_POISON_ARROW: PoisonArrow(change); break;
            case FIRE_ARROW or Elsa_FIRE_ARROW: FireArrow(change); break;
            case ICE_ARROW or Elsa_ICE_ARROW: IceArrow(change); break;
            case THUNDER_ARROW or Elsa_THUNDER_ARROW: ThunderArrow(change); break;
            case ENERGY_SHOOT: EnergyShoot(change); break;
            case SHOOT_STRONG: ShootStrong(change); break;
            case SHOCK_SHOOT: ShockShoot(change); break;
        }
    }

    private void Penetrate(SkillChange change) => hero.penetratScale = book.IsHaveSkill(change.Skill) ? change.Row.basis : 0;
    private void ContinuousUp(SkillChange change) => MoreShots(change, ref book.continuousAtk);
    private void FrontAtkUp(SkillChange change) => MoreShots(change, ref book.frontAtk);
    private void BehindAtkUp(SkillChange change) => MoreShots(change, ref book.behindAtk);
    private void SlopeAtkUp(SkillChange change) => MoreShots(change, ref book.slopeAtk);
    private void SideAtkUp(SkillChange change) => MoreShots(change, ref book.sideAtk);
    private void PoisonArrow(SkillChange change) => AddOrRemove(change, hero.bulletAttribute, ElementAttribute.POISON);
    private void FireArrow(SkillChange change) => AddOrRemove(change, hero.bulletAttribute, ElementAttribute.FIRE);
    private void IceArrow(SkillChange change) => AddOrRemove(change, hero.bulletAttribute, ElementAttribute.ICE);
    private void ThunderArrow(SkillChange change) => AddOrRemove(change, hero.bulletAttribute, ElementAttribute.THUNDER);
    private void EnergyShoot(SkillChange change) => SetChargeTime(book.IsHaveSkill(change.Skill), EnergyChargeSeconds);
    private void ShootStrong(SkillChange change) => book.finaldamageRote += change.Basis;

    private void ApplyTemporary(SkillChange change) {
        float rolled = change.Amount is int whole ? whole : change.Amount as float? ?? 0;
        if (change.Skill == TempREPLY_HP_Normal) {
            if (change.IsAdd) hero.ReplyHp((int)rolled, isAttackHp: true);
            return;
        }
        float amount = Remember(change, rolled);
        var sum = book.skillTypeDataDic.GetValueOrDefault(change.Skill);
        switch (change.Skill) {
            case TempDogo_Normal:
                book.dodge += amount;
                sum?.effectBaise += amount;
                return;
            case TempATK_Endless or TempATK_Endless_Jump or TempATK_Normal: book.damage += (int)amount; break;
            case TempHP_Endless or TempHP_Endless_Jump or TempHP_Normal: book.maxHp += (int)amount; break;
            default: book.def += (int)amount; break;
        }
        sum?.effect += (int)amount;
    }

    /// <summary>For a gain the amount itself; for a loss minus what the last level gave.</summary>
    private float Remember(SkillChange change, float amount) {
        given.TryAdd(change.Skill, []);
        var amounts = given[change.Skill];
        if (!change.IsAdd) return amounts.TryPop(out float last) ? -last : 0;
        amounts.Push(amount);
        return amount;
    }

    private float ShareOfBaseAttack(SkillChange change) => change.Row.basis * hero.damageValueInfo.baseValue;

    /// <summary>The rate of all owned levels of a skill.</summary>
    private float Total(Skill_Type skill) => book.LevelOf(skill) * SkillsAndProps.Basis(skill);

    private static void AddOrRemove<T>(SkillChange change, List<T> list, T entry) {
        if (change.IsAdd) list.Add(entry);
        else list.Remove(entry);
    }

    private void AttackFactor(SkillChange change, float? factor = null) => AddOrRemove(change, book.damageRataList, factor ?? change.Row.basis);

    private void MoreShots(SkillChange change, ref int shots) {
        shots += change.Sign;
        AttackFactor(change);
    }

    private void Orbit(SkillChange change, string name, ElementAttribute element, OrbitHolder holder) =>
        book.CreateBallSword(name, element, Space.Round(change.Row.basis * hero.damageValueInfo.finalValue), change.IsAdd, holder);

    private void Invincible(SkillChange change) {
        hero.StopPersistentBuff(AdditionType.UnitInvincible);
        hero.StopPersistentBuff(AdditionType.Invincible);
        book.invincibleTime -= change.Sign * InvincibleSeconds;
        if (book.invincibleTime > LongestInvincibleGap) return;
        hero.AdditionTrigger(new(AdditionType.UnitInvincible, duration: float.PositiveInfinity) {
            unitDuration = book.invincibleTime + InvincibleSeconds,
            onUnit = () => hero.AdditionTrigger(new(AdditionType.Invincible, duration: InvincibleSeconds)),
        });
    }

    private void AdditionalLife(SkillChange change) {
        book.additionalNum += change.Sign;
        if (change.IsAdd) MainGamePanel.instance?.ShowSkill(ADDITIONAL_LIFE);
        else book.SendEvent("SkillCheck", [ADDITIONAL_LIFE]);
    }

    private void ReplyHp(SkillChange change) {
        book.replyHp = Space.Round(change.Row.basis * hero.baseMaxHp);
        hero.ReplyHp(book.replyHp, isAttackHp: true);
    }

    private void Shield(SkillChange change) {
        const string Name = "ShiledRound";
        if (hero.Node.Find("SkillParent") is not { } holder) return;
        var pool = ObjectPool.GetInstance();
        if (change.IsAdd) pool.GetObj(Name, Vector3.Zero, Quaternion.Identity, holder);
        else if (holder.Find(Name) is { } shield) pool.RecycleObj(shield);
        book.GetEulerAngles(holder);
    }

    private void ShockShoot(SkillChange change) {
        book.beatBackRota += change.Sign * ShockPush;
        book.atkCd -= change.Sign * ShockDelay;
        hero.maxAtkCd = book.IsHaveSkill(SHOCK_SHOOT) ? change.Row.basis : hero.roleDataInfo.atkSpeedLimit;
    }

    private void SetChargeTime(bool charges, float seconds) {
        hero.powerStorageTime = charges ? seconds : -1;
        if (charges) return;
        hero.powerStorageSymbol?.Active = false;
        hero.hpController?.SetChant(false);
        hero.atkDis.Reset();
    }
}
