namespace Lanternwood.Game;

// Buffs: how they come, work and go.
partial class CharacterBase {
    private const float IceThornsTime = 20;
    private const float AreaFreeze = 0.5f;
    /// <summary>Key of the seconds spent in ice.</summary>
    private const string IceTime = "ICE_VERTIGO";

    private static readonly List<Hit> areas = [];

    private Node? shieldParticle;

    /// <summary>Applies a buff of any kind, unless the fighter carries one that rules it out.</summary>
    public virtual void AdditionTrigger(AdditionInfo Info) {
        var row = BuffInfo.Of(Info.additionType);
        if (IsRuledOut(row)) return;
        float scale = Info.damageScaleAndDuration.damageScale;
        float duration = Info.damageScaleAndDuration.duration;
        switch (Info.additionType) {
            case AdditionType.Vertigo: Vertigo(duration); break;
            case AdditionType.Chaos: Chaos(duration); break;
            case AdditionType.Freeze: Freeze(duration); break;
            case AdditionType.Drag: Drag(Info); break;
            case AdditionType.Comet: Comet(Info); break;
            case AdditionType.RangeThunder: RangeThunder(Info); break;
            case AdditionType.Diffuse: Diffuse(precision: 16, Info); break;
            case AdditionType.IceShield: IceShield(Info); break;
            case AdditionType.BobbyShield: BobbyShield(Info); break;

            case AdditionType.Muddy: PersistentBuff(Info, NpcEffectType.MonsterMuddy); break;
            case AdditionType.SpeedUp: PersistentBuff(Info, NpcEffectType.TempSpeedUp); break;
            case AdditionType.IceSpeedDown: PersistentBuff(Info, NpcEffectType.Ice); break;
            case AdditionType.Invincible: PersistentBuff(Info, NpcEffectType.Invincible); break;
            case AdditionType.Disarm: PersistentBuff(Info, NpcEffectType.Disarm); break;
            case AdditionType.IceThorns or AdditionType.UnitInvincible or AdditionType.Absorb or AdditionType.免疫击晕 or AdditionType.免疫爆头:
                PersistentBuff(Info);
                break;
            case AdditionType.OnceInvincible:
                Info.onEnd += () => ParticleManager.PlayParticleBySelf("fx_skill_103end", Node);
                PersistentBuff(Info, NpcEffectType.OnceInvincible);
                break;
            case AdditionType.Fire:
                Info.onUnit = () => TakeFireDamage(Info.damageScaleAndDuration.damageScale);
                PersistentBuff(Info, NpcEffectType.Fire);
                break;
            case AdditionType.Poison:
                Info.onUnit = () => TakePoisonDamage(Info.damageScaleAndDuration.damageScale);
                PersistentBuff(Info, NpcEffectType.Poison);
                break;

            case AdditionType.AttackUp: AddBonusBuff(Info, buffRateListDic["Damage"], scale, UpdateCharacterDamage, NpcEffectType.AttackUp); break;
            case AdditionType.CritUp: AddBonusBuff(Info, buffRateListDic["Crit"], scale, UpdateCritRate); break;
            case AdditionType.ThornsUp: AddBonusBuff(Info, buffRateListDic["Thorns"], scale, UpdateThorns, NpcEffectType.ThornsUp); break;
            case AdditionType.CritMuitUp: AddBonusBuff(Info, buffRateListDic["CritMuit"], scale, UpdateCharacterDamage); break;
            case AdditionType.AtkValueUp:
                AddBonusBuff(Info, buffValueListDic["AtkValueUp"], (int)scale, UpdateCharacterDamage, NpcEffectType.AttackUp);
                break;

            case AdditionType.生命提高:
                PersistentBuff(Info);
                maxHp = Space.Round(((row?.basis ?? 0) + 1) * maxHp);
                currentHp = maxHp;
                break;
            case AdditionType.攻击加强:
                PersistentBuff(Info);
                damageValueInfo.baseValue = Space.Round(((row?.basis ?? 0) + 1) * damageValueInfo.baseValue);
                break;
            case AdditionType.开场无敌: AdditionTrigger(new(AdditionType.Invincible, 0, (row?.effect ?? 0) / 1000f)); break;
            case AdditionType.免疫火:
                PersistentBuff(Info);
                fire_defense = row?.basis ?? 1;
                break;
            case AdditionType.免疫冰:
                PersistentBuff(Info);
                ice_defense = row?.basis ?? 1;
                break;
            case AdditionType.免疫雷:
                PersistentBuff(Info);
                thunder_defense = row?.basis ?? 1;
                break;
            case AdditionType.免疫毒:
                PersistentBuff(Info);
                posion_defense = row?.basis ?? 1;
                break;
            case AdditionType.复生: additionalNum++; break;
        }
    }

    private bool IsRuledOut(BuffInfo? row) {
        if (row is null) return false;
        foreach (var other in row.mutex) {
            if (ContainsBuff(other)) return true;
        }
        return false;
    }

    /// <summary>Adds a lasting buff. One that is there already keeps the longer duration and the greater strength.</summary>
    public virtual void PersistentBuff(AdditionInfo buffInfo, NpcEffectType? npcEffectType = null, Action? onAddNew = null) {
        Node? effect;
        if (ContainsBuff(buffInfo.additionType, out int index)) {
            var held = buffs[index];
            ref var now = ref held.damageScaleAndDuration;
            now.duration = MathF.Max(now.duration, buffInfo.damageScaleAndDuration.duration);
            now.damageScale = MathF.Max(now.damageScale, buffInfo.damageScaleAndDuration.damageScale);
            effect = held.particle.OrNone();
            if (effect is not null && !ExTools.IsLoopParticles(effect)) ExTools.PlayParticles(effect);
        }
        else {
            if (npcEffectType is { } type) buffInfo.particle = ParticleManager.PlayParticle_EnemySelf(type, Node);
            effect = buffInfo.particle;
            buffs.Add(buffInfo);
            onAddNew?.Invoke();
        }
        if (effect is not null && BuffInfo.Of(buffInfo.additionType) is { } row) SetParticleSizeByBase(effect, row.size, row.effectPos);
    }

    /// <summary>A bonus for as long as its buff lasts. A stronger one takes the place of the weaker.</summary>
    private void AddBonusBuff<T>(AdditionInfo info, List<T> bonuses, T bonus,
        Action update, NpcEffectType? effect = null) where T : struct, IComparable<T> {
        if (ContainsBuff(info.additionType, out int index) && buffs[index].objectArgs is T held) {
            if (bonus.CompareTo(held) > 0) {
                bonuses.Remove(held);
                bonuses.Add(bonus);
                buffs[index].objectArgs = bonus;
            }
        }
        else {
            info.objectArgs = bonus;
            info.onEnd += () => {
                bonuses.Remove((T)info.objectArgs);
                update();
            };
            bonuses.Add(bonus);
        }
        PersistentBuff(info, effect);
        update();
    }

    public bool ContainsBuff(AdditionType buffType) => ContainsBuff(buffType, out _);

    public bool ContainsBuff(AdditionType buffType, out int index) {
        for (index = 0; index < buffs.Count; index++) {
            if (buffs[index].additionType == buffType) return true;
        }
        index = -1;
        return false;
    }

    public void StopPersistentBuff(AdditionType additionBuff) {
        if (ContainsBuff(additionBuff, out int index)) EndBuff(buffs[index]);
    }

    private void EndBuff(AdditionInfo buff) {
        // First off the list: its end may bring a new one of its kind.
        buffs.Remove(buff);
        if (buff.particle.Alive()) ExTools.StopParticles(buff.particle);
        buff.onEnd?.Invoke();
    }

    private void RefreshPersistentBuff() {
        for (int i = buffs.Count - 1; i >= 0; i--) {
            if (i >= buffs.Count) continue;
            var buff = buffs[i];
            if (buff.damageScaleAndDuration.duration <= 0) {
                EndBuff(buff);
                continue;
            }
            buff.damageScaleAndDuration.duration -= Time.Delta;
            if (buff.unitDuration <= 0) continue;
            buff.unitTimer -= Time.Delta;
            if (buff.unitTimer > 0) continue;
            buff.unitTimer = buff.unitDuration;
            buff.onUnit?.Invoke();
        }
    }

    /// <summary>What ice does: the share of the walking speed that is lost, and the factor on the animation's speed.</summary>
    protected virtual (float Walk, float AnimationScale) IceSlow => (0.5f, 1);

    /// <summary>What the buffs make of this frame's speed. A later one may overrule the earlier ones.</summary>
    private void CollectModifiers() {
        tempSpeed = 0;
        tempSpeedScale = 1;
        animSpeed = 1;
        foreach (var buff in buffs) {
            switch (buff.additionType) {
                case AdditionType.IceSpeedDown:
                    tempSpeedScale -= IceSlow.Walk;
                    animSpeed *= IceSlow.AnimationScale;
                    break;
                case AdditionType.Muddy: tempSpeedScale -= 0.5f; break;
                case AdditionType.SpeedUp: tempSpeedScale = buff.damageScaleAndDuration.damageScale; break;
            }
        }
    }

    /// <summary>Whoever stands in an area of ice for too long freezes.</summary>
    private void CheckIceAreas() {
        Physics.RayAll(Node.Position + new Vector3(0, 10, 0), -Vector3.UnitY, 10, 1u << BattleLayers.IceArea, areas);
        foreach (var hit in areas) {
            if (hit.Node.Get<ExplosionBase>() is not { elementAttribute: ElementAttribute.ICE } area || area.toTag != Node.Tag) continue;
            if (injureTime[IceTime] < area.additionEffectCD) injureTime[IceTime] += Time.Delta;
            else {
                injureTime[IceTime] = 0;
                AdditionTrigger(new(AdditionType.Freeze, 0, AreaFreeze));
            }
            return;
        }
        injureTime[IceTime] = 0;
    }

    public virtual void Vertigo(float duration) {
        if (!isDead) anim?.SetTrigger("Stun");
    }

    private void IceShield(AdditionInfo info) {
        BreakShield();
        ShieldValueUp(info);
        AdditionTrigger(new(AdditionType.IceThorns, 0, IceThornsTime));
        hpController?.onShieldBroken = () => {
            if (shieldParticle.Alive()) ExTools.StopParticles(shieldParticle);
            ParticleManager.ParticleSpwan(Node, "Effect/IceShieldEnd");
            StopPersistentBuff(AdditionType.IceThorns);
            (info.objectArgs as Action)?.Invoke();
        };
        shieldParticle = ParticleManager.ParticleSpwan(Node, "Effect/IceShield");
    }

    private void BobbyShield(AdditionInfo info) {
        BreakShield();
        MusicManager.PlaySoundA("Sound/thor_ice");
        ShieldValueUp(info);
        hpController?.onShieldBroken = () => {
            MusicManager.PlaySoundA("Sound/thor_ice_break");
            if (shieldParticle.Alive()) ObjectPool.GetInstance().RecycleObj(shieldParticle);
            ParticleManager.ParticleSpwan(Node, "Effect/IceShieldEnd");
            StopPersistentBuff(AdditionType.ThornsUp);
            (info.objectArgs as Action)?.Invoke();
        };
        shieldParticle = ObjectPool.GetInstance().GetObj("fx_bobby_skill04", Vector3.Zero, Quaternion.Identity, Node);
    }

    /// <summary>Ends the shield that stands; what is left of it goes into the next one.</summary>
    private void BreakShield() {
        if (Shield >= 1) hpController!.BreakShield();
    }
}
