using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Experience, hits taken, death and revival. What a continued run needs is saved as it changes.
partial class CharacterPlayer {
    private const int LastLevelRow = 11;
    private const int MoreEpFrom = 12;
    private const int MoreEp = 54;
    private const float SlowMotionScale = 0.3f;
    private const float SlowMotionTime = 0.15f;
    private const float DeathPause = 0.3f;
    private const float ReviveProtection = 2;
    private const float DollProtection = 5;
    private const float RemovalDelay = 2;

    /// <summary>Experience and coins of a cleared room. Without coins given, the room's own count.</summary>
    public void PlayerEpUp(float ep, int addCoin) {
        float gain = (Skills.epUpRate + exp_addition) * ep;
        currentEp += gain;
        Ep += gain;
        Addep();
        RaiseLevelCap();
        AddCoins(addCoin == 0 ? Space.Round(coin_addition * LevelManager.instance.coinNum) : addCoin);
        if (isLevelUp && lastLevel < currentLevel) LevelUp();
        MainGamePanel.instance?.UpateEpLevel();
        BattleDataManager.instance.CurrentEp.Value = (int)currentEp;
        BattleDataManager.instance.CurrentLv.Value = currentLevel;
    }

    /// <summary>Coins of this run.</summary>
    public void AddCoins(int count) => currentCoin += count;

    /// <summary>Turns experience into levels. The last one may lie one above the cap.</summary>
    private void Addep() {
        while (currentLevel <= maxEpLevel && currentEp >= levelEp) {
            currentLevel++;
            if (LevelManager.instance.IsEndless) maxEpLevel++;
            ReplyHp(levelUpReplyHp, isAttackHp: true);
            isLevelUp = true;
            currentEp -= levelEp;
            levelEp = EpToLeave(currentLevel);
            if (currentLevel >= maxEpLevel) break;
        }
    }

    /// <summary>An endless run has no last level: the cap stays ahead.</summary>
    public void RaiseLevelCap() {
        const int Lead = 10;
        if (LevelManager.instance.IsEndless) maxEpLevel = currentLevel + Lead;
    }

    /// <summary>Experience that it takes to leave a battle level.</summary>
    public static float EpToLeave(int level) =>
        (StaticGroup<UserDataInfo>.GetStaticInfoById(Math.Min(level, LastLevelRow))?.player ?? int.MaxValue)
            + (level >= MoreEpFrom ? level / 10 * MoreEp : 0);

    /// <summary>Celebrates a level, then lets the player choose a skill.</summary>
    public void LevelUp() {
        currentEp = Space.Round(currentEp);
        MainGamePanel.instance?.UpateEpLevel();
        var celebration = Tween.Sequence(UntilGone);
        if (currentLevel > 1) {
            celebration.Call(0.1f, () => ParticleManager.ParticleSpwan(Node, "Effect/Role/fx_role_upgrade"))
                .Call(0.3f, static () => MusicManager.PlaySoundA("Sound/sound_rankup"));
        }
        celebration.Wait(0.8f).Call(() => {
            if (isDead) return;
            // Another deal may have chained through this level meanwhile.
            if (lastLevel < currentLevel) ChooseSkillPanel.Deal(CardKind.Skill, DealReason.LevelUp, replaceTop: true);
            isLevelUp = false;
        });
    }

    public void StopWalkSound() {
        walkAu?.Stop();
        walkAu = null;
    }

    /// <summary>The last hit that hurt him.</summary>
    public DamageInfo lastHit;

    public override int TakeDamage(DamageInfo info, bool isJumpAtk = false) {
        if (isDead) return 0;
        SubtractDefence(ref info);
        int taken = 0;
        try {
            taken = base.TakeDamage(info);
            if (taken > 0) kit.OnHurt();
        }
        catch (Exception error) { Log.Exception(error, Node.Name); }
        if (taken <= 0 && currentHp != 0) return 0;
        lastHit = info;
        MusicManager.PlaySoundA("Sound/sound_hit_Body");
        // Most enemies sound the same when they are hit.
        MusicManager.PlaySoundMustPlay("Sound/sound_hurt");
        SquashModel();
        if (currentHp <= 0) {
            if (Skills.additionalNum >= 1) SpendExtraLife();
            else Dead();
        }
        OnHealthChanged();
        return taken;
    }

    private void SquashModel() {
        if (!model.Alive()) return;
        Tweens.Kill(model);
        Tween.Sequence(model)
            .Append(Tween.Scale(model, new Vector3(1.16f, 0.8f, 1.16f), 0.05f))
            .Append(Tween.Scale(model, Vector3.One, 0.16f).Ease(Ease.OutBack));
    }

    private void SubtractDefence(ref DamageInfo hit) {
        ref int damage = ref hit.damage;
        if (hit.SourceType != DamageSource.Undefended && hit.attribute == ElementAttribute.NULL) damage = Math.Max(damage - def, 1);
        if (hit.SourceType == DamageSource.EnemyBullet) {
            if (Has(Skill_Type.BULLET_DAMAGE_LESS)) damage -= Skills.bulletDamageLess;
            damage = Math.Max(damage - def_bullet, 1);
        }
        else if (hit.SourceType == DamageSource.Collision) {
            if (Has(Skill_Type.COLLISION_DAMAGE_LESS)) damage -= Skills.collisionDamageLess;
            if (Holds(Prop_Item.守护)) damage -= Effect(Prop_Item.守护) * (LevelManager.instance.Level / 20);
            damage = Math.Max(damage - def_collision, 1);
        }
        if (hit.source is CharacterEnemy { Gone: false, data.type: EnemyType.Boss }) damage -= tenacity_boss;
        if (Has(Skill_Type.LIFT_SHIELD) && !isWalk) damage = Space.Round(Basis(Skill_Type.LIFT_SHIELD) * damage);
        if (Has(Skill_Type.MOVE_MARK) && isWalk) damage = Space.Round(Basis(Skill_Type.MOVE_MARK) * damage);
    }

    /// <summary>Slow motion for 0.5 s, so that the player sees the extra life go.</summary>
    private void SpendExtraLife() {
        Time.Scale = SlowMotionScale;
        Tween.Timer(UntilGone, SlowMotionTime).OnKill(static () => {
            if (Time.Scale == SlowMotionScale) Time.Scale = 1;
        });
        base.ReplyHp(maxHp, isAttackHp: true);
        Skills.AddSkill(Skill_Type.ADDITIONAL_LIFE, isAdd: false, isSave: true);
        ParticleManager.PlayParticleBySelf("fx_skill_501", Node);
    }

    private void OnHealthChanged() {
        UpdateCharacterDamage();
        Skills.UpdateSuckBloodRate();
        BattleDataManager.instance.CurrentHp.Value = currentHp;
    }

    public override void ReplyHp(int hp, bool isAttackHp) {
        if (hp == 0) return;
        if (isAttackHp) {
            MusicManager.PlaySoundA("Sound/sound_heal");
            ParticleManager.PlayParticle_Skill(Skill_Type.REPLY_HP);
        }
        base.ReplyHp((int)((1 + Props.replyHPRate) * Space.Round(goodHeartReplyHp * hp)), isAttackHp: true);
        OnHealthChanged();
        if (Health > 0.5f) UpdateAgainstDeath(true);
    }

    /// <summary>Whether the hero would survive one deadly hit.</summary>
    [Operation]
    public void UpdateAgainstDeath(bool againstDeath) {
        this.againstDeath = againstDeath;
        BattleDataManager.instance.AgainstDeath.Value = againstDeath ? 1 : 0;
    }

    protected override void OnDodged() {
        if (Has(Skill_Type.BEAT_BACK)) {
            isDodge = false;
            var blast = ObjectPool.GetInstance().GetObj("BeatBack", Node.Position, Node.Rotation);
            blast?.GetBelow<ExplosionBase>()?.FinalDamageInfo = GetDamage();
        }
        if (replyHpOnDodged > 0) ReplyHp(Space.Round(replyHpOnDodged * maxHp), isAttackHp: true);
    }

    /// <summary>Two things can save the hero: his once-only luck, then the doll.</summary>
    protected override int TakeLethalHit(int damage) {
        if (againstDeath && currentHp >= 2) {
            currentHp = Rng.Game.Through(1, currentHp);
            UpdateAgainstDeath(false);
            return damage - currentHp;
        }
        if (!Holds(Prop_Item.替身玩偶)) return base.TakeLethalHit(damage);
        Props.ConsumeProp(Prop_Item.替身玩偶, 1, remove: false);
        Props.PropEffect(Prop_Item.替身玩偶);
        AdditionTrigger(new(AdditionType.Invincible, 0, DollProtection));
        return damage;
    }

    public override bool IsDodge() => !Cursed(AdditionType.无法闪避) && base.IsDodge();
    public override bool IsHeadShot() => Rng.Game.Chance(headShotRate);

    public override void Dead() {
        StopWalkSound();
        MusicManager.PlaySoundA("Sound/sound_dead_hero");
        AtkEnd();
        base.Dead();
        Camera.Main?.Node.Get<CameraAdjust>()?.CloseIn();
        ParticleManager.PlayParticle("fx_role_dead", Node.Position, Quaternion.Identity);
        BattleDataManager.instance.SetGameStatus(false);
        BattleDataManager.instance.HasFallen.Value = true;
    }

    /// <summary>The death clip is over: another chance, or the end of the run.</summary>
    public override void DeadAfter() {
        Tween.Timer(UntilGone, DeathPause).OnComplete(static () => {
            if (GameManager.instance.remainingNum <= 0) GameManager.instance.StopGame();
            else UIManager.Instance.PushPanel(UIPanelType.RESURGENCE_PANEL);
        });
        if (LevelManager.instance.IsEndless) LoadEndlessScores();
    }

    private static void LoadEndlessScores() {
        var record = BattleDataManager.instance;
        // A guest would be asked to log in before he is asked about his revival.
        if (LevelManager.instance.Level != record.lastReportSuccessEndlessScore.Value + 1 || !Device.Online() || !VekGameService.IsSignIn()) {
            Log.Message("无尽上传分数: 加载排行榜失败，原因是之前上传分数失败！");
            record.lastLoadEndlessScoresStatus = ScoresStatus.Failed;
            return;
        }
        VekGameService.LoadScores(GameManager.instance.GetEndlessLeaderboardScene(true), (isLoaded, _) => {
            if (!record.Alive()) return;
            Log.Message(isLoaded ? "无尽上传分数: 加载排行榜成功！" : "无尽上传分数: 加载排行榜失败！");
            record.lastLoadEndlessScoresStatus = isLoaded ? ScoresStatus.Loaded : ScoresStatus.Failed;
        });
    }

    public override void Resurgence() {
        UpdateAgainstDeath(true);
        MusicManager.PlaySoundA("Sound/sound_revive");
        isDead = false;
        Camera.Main?.Node.Get<CameraAdjust>()?.OpenUp();
        DoSetDead();
        hpController?.SetHPBarEnable(true);
        collider.Enabled = true;
        canChangeStatus = true;
        currentHp = maxHp;
        base.ReplyHp(maxHp, isAttackHp: true);
        AdditionTrigger(new(AdditionType.Invincible, 0, ReviveProtection));
        var record = BattleDataManager.instance;
        record.SetGameStatus(true);
        record.HasFallen.Value = false;
        GameManager.instance.remainingNum--;
        record.CurrentHp.Value = currentHp;
        ParticleManager.PlayParticleBySelf("fx_skill_501", Node);
        if (isLevelUp) LevelUp();
    }

    /// <summary>The final death: the run pays its experience, and the hero is removed.</summary>
    public void SureDead() {
        hpBarBind?.SetRectEnable(false);
        Tween.Timer(UntilGone, RemovalDelay).OnComplete(Node.Destroy);
        var profile = UserDataManager.instance;
        int experience = profile.CalculateExp(LevelManager.instance.chapter, LevelManager.instance.Level);
        profile.AddAcountExp(experience);
        profile.AddRoleExp(playerRole, experience);
    }

    public void PlayerDeadResetData() {
        Init();
        MainGamePanel.instance?.InitEpLevel(levelEp, currentLevel, currentCoin);
    }

    /// <summary>What skills and props give anew in each room.</summary>
    public void ResetPlayEffect() {
        atkCount = 0;
        Skills.UpdatePassage(isNewRoom: true);
        SetInjureProtect(Holds(Prop_Item.护身符) ? 1 : 0);
        SetSureCrit(Holds(Prop_Item.屠龙剑) ? 3 : 0);
    }

    public override void Vertigo(float duration) => Immobilize(AdditionType.Vertigo, NpcEffectType.MonsterDizz, duration);
    public override void Freeze(float duration) => Immobilize(AdditionType.Freeze, NpcEffectType.MonsterFreeze, duration);

    private void Immobilize(AdditionType kind, NpcEffectType effect, float duration) {
        if (isDead) return;
        AtkEnd();
        FSM.ChangeStatusImmediately(FSMStatus.Idle);
        anim?.Play("Idle", 0, 0);
        SetSteerable(false);
        PersistentBuff(new(kind, 0, duration), effect);
        PersistentBuff(new(AdditionType.Breaking, 0, duration) { onEnd = () => SetSteerable(true) });
    }

    /// <summary>Reverses the stick.</summary>
    public override void Chaos(float duration) {
        if (isDead) return;
        FSM.joyInfo.symbol = -1;
        PersistentBuff(new(AdditionType.Chaos, 0, duration) { onEnd = () => FSM.joyInfo.symbol = 1 }, NpcEffectType.MonsterChaos);
    }
}
