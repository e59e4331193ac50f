using System.Text;
using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Hits, and what they leave behind.
partial class CharacterEnemy {
    private const float SpawnProtection = 0.1f, InstantKillShare = 0.4f, LogTime = 2;
    private const int ChaosTurnsPerSecond = 5;

    /// <summary>False in the very frame in which a summoned enemy appears: it has neither its stats nor a mind yet.</summary>
    private bool HasStarted => FSMAI is not null;

    public override int TakeDamage(DamageInfo damageInfo, bool isJumpAtk = false) {
        if (isDead || isDying || !HasStarted || !Node.Active || Time.Now - spawnTime < SpawnProtection) return 0;
        var hero = GameManager.instance.player;
        bool isBoss = data.type == EnemyType.Boss;
        damageInfo.damage += posType switch {
            EnemyMove_Type.Fly => damageInfo.toFlyDamage,
            EnemyMove_Type.Ground => damageInfo.toGroundDamage,
            _ => 0,
        };
        if (isBoss) {
            if (Has(Prop_Item.擒王)) damageInfo.damage += damageInfo.toBossDamage;
            damageInfo.damage = Space.Round(hero.atkBonus_boss * damageInfo.damage);
        }
        if (damageInfo.isCrash) {
            MusicManager.PlaySound("Sound/sound_hit_" + hitType);
            StrikeEffect(data.hiteffect);
            ParticleManager.PlayParticle_EnemySelf(hitType, Node);
        }
        if (isBoss) damageInfo.isHeadShot = false;
        else if (damageInfo.SourceType == DamageSource.Hero) {
            if (!isFristHurtByAttack && hero.playerRole == PlayerRole.ALICE && damageInfo.damage >= Space.Round(maxHp * InstantKillShare))
                damageInfo.isKill = Rng.Game.Chance(hero.killRate);
            isFristHurtByAttack = true;
        }
        int result = base.TakeDamage(damageInfo, isJumpAtk);
        if (GameManager.instance.noSDK) LogDamage(damageInfo);
        if (isBoss) MainGamePanel.instance?.UpateBossHp();
        if (currentHp > 0) return result;
        if (additionalNum > 0) {
            additionalNum--;
            ParticleManager.PlayParticle_EnemySelf(NpcEffectType.Fuhuo, Node);
            ReplyHp(Space.Round((BuffInfo.Of(AdditionType.复生)?.basis ?? 0) * maxHp), true);
        }
        else Dead();
        return result;
    }

    private void LogDamage(DamageInfo hit) {
        if (!isDuration) {
            isDuration = true;
            takeDamageLogs.Clear();
            Tween.Timer(UntilGone, LogTime).OnComplete(() => {
                isDuration = false;
                var text = new StringBuilder(Node.Name + "在2秒间受到了:\n");
                for (int i = 0; i < takeDamageLogs.Count; i++)
                    text.Append($"{i + 1}:来自{takeDamageLogs[i].source?.Node}的{takeDamageLogs[i].damage}点的{takeDamageLogs[i].attribute}属性伤害\n");
                Log.Message(text.ToString());
            });
        }
        takeDamageLogs.Add(new(hit.damage, hit.source) { attribute = hit.attribute });
    }

    public void StrikeEffect(HitReaction type) {
        // Lightning also reaches one that has flown up; a shake would hold its model there.
        if (isStrike || model is null || !collider.Enabled) return;
        // Bound to the component: whatever stops the enemy must not leave it squashed.
        if (type == HitReaction.Shake) {
            isStrike = true;
            Tween.ShakePosition(model, 0.4f, new(0.5f), 30).OnKill(() => isStrike = false);
        }
        else if (type == HitReaction.Squash) {
            isStrike = true;
            const float time = 0.07f, squash = 0.7f;
            float size = model.LocalScale.Z;
            var beat = Tween.Sequence(UntilGone).Append(Tween.Scale(model, squash * size, time).Ease(Ease.OutCubic));
            if (helo.Alive()) beat.Join(Tween.Scale(helo, squash * helo.LocalScale.Z, time).Ease(Ease.OutCubic));
            beat.Append(Tween.Scale(model, size, time));
            if (helo.Alive()) beat.Join(Tween.Scale(helo, helo.LocalScale.Z, time));
            beat.OnKill(() => isStrike = false);
        }
    }

    public override void BeatBack(Vector3 force) {
        if (!isSprint && !isUnMove) base.BeatBack(force);
    }

    public override void Freeze(float duration) {
        if (data.type != EnemyType.Boss)
            BreakEvent(AdditionType.Freeze, NpcEffectType.MonsterFreeze, data.type == EnemyType.Light ? duration * 2 : duration);
    }

    public override void Vertigo(float duration) {
        if (data.type != EnemyType.Boss) BreakEvent(AdditionType.Vertigo, NpcEffectType.MonsterDizz, duration);
    }

    /// <summary>It stumbles about instead of fighting.</summary>
    public override void Chaos(float duration) {
        if (data.type == EnemyType.Boss || BreakEvent(AdditionType.Chaos, NpcEffectType.MonsterChaos, duration) is not { } chaos) return;
        chaos.unitTimer = 0;
        chaos.unitDuration = 1f / ChaosTurnsPerSecond;
        chaos.onUnit = () => {
            if (ContainsBuff(AdditionType.Vertigo) || ContainsBuff(AdditionType.Freeze)) return;
            DoSetWalk(true);
            RangeMove();
        };
        chaos.onEnd = () => DoSetWalk(true);
    }

    /// <summary>Breaks off whatever it does and holds it for a while; then it goes on where it was.</summary>
    public AdditionInfo? BreakEvent(AdditionType buff, NpcEffectType effectType, float duration) {
        // Ice on the floor also reaches one that has vanished or is in the air. Broken off there, it would stay out of reach.
        if (isDead || isDying || !HasStarted || !Node.Active || !collider.Enabled) return null;
        var before = FSMAI.curStatus;
        FSMAI.ChangeStatusImmediately(FSMStatus.Idle, duration);
        // First, since a killed series calls AtkEnd, which would start the next attack.
        ResetReplays();
        doSkillList.Clear();
        Tweens.Kill(UntilStopped);
        if (skillSystemVersion == ScriptVersion.Beta) RemoveAllPot();
        else anim?.SetTrigger("Stun");
        Stop();
        // A bouncing charge always runs to its end.
        if (!isInAtkCatapultSprint) SetIsSprint(false);
        isAtking = false;
        canChangeStatus = false;
        var held = new AdditionInfo(buff, 0, duration);
        PersistentBuff(new(AdditionType.Breaking, 0, duration) {
            onEnd = () => {
                canChangeStatus = true;
                FSMAI.ChangeStatusImmediately(before);
            },
        });
        PersistentBuff(held, effectType);
        return held;
    }

    public override void IceEffect(bool isIce) {
        float scale = !isIce ? 1 : data.type == EnemyType.Boss ? 0.8f : 0.5f;
        SetAnimSpeedScale(scale);
        mover?.SpeedChange(scale * speed, scale * rotateSpeed);
    }

    // Elements hurt it by the hero's strength, not by the room's.

    public override void TakeFireDamage(float scale = 0.1f) => TakeDamage(ElementHit(ElementAttribute.FIRE, scale));
    public override void TakePoisonDamage(float scale = 0.15f) => TakeDamage(ElementHit(ElementAttribute.POISON, scale));
    public override void TakeIceDamage(float scale) => TakeDamage(ElementHit(ElementAttribute.ICE, scale));

    private DamageInfo ElementHit(ElementAttribute element, float scale) {
        var hero = GameManager.instance.player;
        var (bonus, defence) = element switch {
            ElementAttribute.FIRE => (hero.fire_addition, fire_defense),
            ElementAttribute.POISON => (hero.posion_addition, posion_defense),
            ElementAttribute.ICE => (hero.ice_addition, ice_defense),
            _ => (hero.thunder_addition, thunder_defense),
        };
        var hit = hero.GetDamage();
        hit.ChangeDamageByScale(PropManager.instance.elementAttributeDic.GetValueOrDefault(element, 1) * scale * bonus * defence);
        hit.attribute = element;
        if (element != ElementAttribute.THUNDER) hit.isCrash = hit.isHeadShot = false;
        hit.attributePersistence = element is ElementAttribute.FIRE or ElementAttribute.POISON;
        return hit;
    }

    /// <summary>Lightning strikes it and leaps on to all around it.</summary>
    public override void TakeThunderDamage(float scale = 0.2f, float dis = 8) {
        if (!canThunder) return;
        canThunder = false;
        var others = FindAroundEnemy(dis);
        MusicManager.PlaySound("Sound/sound_hit_lighting");
        var bolts = new List<Node?>();
        if (others.Count == 0) bolts.Add(Bolt(this));
        var hit = ElementHit(ElementAttribute.THUNDER, scale);
        TakeDamage(hit);
        foreach (var other in others) {
            bolts.Add(Bolt(other));
            hit.ReCalculate();
            other.TakeDamage(hit);
        }
        RecycleBoltsLater(bolts);
    }

    private Node? Bolt(CharacterEnemy to) {
        var bolt = ObjectPool.GetInstance().GetObj("ThunderLight");
        bolt?.Get<UVChainLightning>()?.Join(Node, to.Node);
        return bolt;
    }

    /// <summary>A hit of its own, with the buff that the running attack carries.</summary>
    public override DamageInfo GetDamage(bool calculateAtkCount = false, ElementAttribute attribute = ElementAttribute.NULL, int damage = 0,
        DamageBonusType isSkill = DamageBonusType.None) {
        var hit = new DamageInfo(damage == 0 ? damageValueInfo.finalValue : damage, this) { isSkill = isSkill };
        if (extras.tempAddition is { } buff) hit.additionBuff = buff.Clone();
        return hit;
    }
}
