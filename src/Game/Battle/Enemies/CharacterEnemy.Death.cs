using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Death and splitting.
partial class CharacterEnemy {
    private const float CorpseTime = 0.3f;
    private const int LeastKillHeal = 10, MostKillHeal = 50, DeathLightOffset = 5;

    /// <summary>Its last attacks may still go off, but it begins nothing new.</summary>
    internal bool isDying;

    public override void Dead() {
        if (isDead || isDying) return;
        isDying = true;
        canChangeStatus = false;
        // Poison also kills one that is hidden, and only its death clip takes the body away.
        model?.Active = true;
        HideAimLines();
        HideSprintEffect();
        Stop();
        ParticleManager.PlayParticle_EnemyPos(NpcEffectType.Death, Node.Position);
        if (data.type == EnemyType.Boss) ShowBossDeath();
        Node.Get<Agent>()?.Enabled = false;
        if (!isCopy && data.eventInfo is [EnemyData.Splits, var id, var num, ..]) Fission(id, num);
        else DeathSkill();
        RemoveAllPot();
        try {
            rig.Kinematic = true;
            SetAnimSpeedScale(1);
            StopRoutines();
        }
        catch (Exception error) { Log.Exception(error, "死亡函数出错"); }
        Tweens.Kill(UntilStopped);
        base.Dead();
        Reward();
    }

    /// <summary>Counts the kill, and lets things drop: from each enemy, but in a boss's room only from the last.</summary>
    private void Reward() {
        var hero = GameManager.instance.player;
        hero.killNum++;
        hero.curLevelKillNum++;
        TaskAndAchiveManager.AddKillMonsterCount();
        TaskAndAchiveManager.AddTotalKillMonster();
        var drops = new EnemyDrops(this);
        if (GameManager.instance.curLevelFloor?.data.type != LevelType.Boss) drops.DropCommon();
        else if (EnemyManager.instance.GetEnemyCount() == 0) {
            hero.killBossNum++;
            TaskAndAchiveManager.AddKillBossCount();
            TaskAndAchiveManager.AddTotalKillBoss();
            drops.DropOfBoss();
        }
        if (Has(Skill_Type.BLOODTHIRSTY))
            hero.ReplyHp(Math.Clamp((int)(maxHp * Basis(Skill_Type.BLOODTHIRSTY)), LeastKillHeal, MostKillHeal), false);
    }

    /// <summary>Falls apart into smaller ones, beside it and inside the room.</summary>
    private void Fission(int enemyID, int num) {
        if (enemyID == EnemyData.Own) enemyID = data.Id;
        for (int i = 0; i < num; i++) {
            var tile = TileAt(Node.Position);
            var place = Node.Position
                + new Vector3(SpawnOffset(tile?.col, LevelFloor.Columns), 0, SpawnOffset(tile?.row, LevelFloor.instance.rowCount));
            var child = EnemyManager.instance.CreateEnemy(place with { Z = place.Z / LevelFloor.Stretch }, enemyID);
            if (enemyID == data.Id) child?.Get<CharacterEnemy>()?.isCopy = true;
        }
        this.DelayCall(0, static () => MainGamePanel.instance?.UpateBossHp());
    }

    private static float SpawnOffset(int? tile, int count) {
        bool isBack = tile == count - 1 || (tile != 0 && Rng.Game.Range(-1, 1) < 0);
        return isBack ? Rng.Game.Range(-1, -0.5f) : Rng.Game.Range(0.5f, 1);
    }

    /// <summary>The hero's skills that act where an enemy dies.</summary>
    private void DeathSkill() {
        var skills = SkillManager.instance;
        var hero = GameManager.instance.player;
        if (Has(Skill_Type.DEATH_BOMB) && Blast(NpcEffectType.DeathBoom) is { } bomb) {
            bomb.FinalDamageInfo = hero.GetDamage().ChangeDamageByScale(Basis(Skill_Type.DEATH_BOMB)).RollAs(DamageSource.DeathBomb);
            bomb.soundType = BlastSound.Bang;
        }
        if (Has(Skill_Type.DEATH_ICE) && Blast(NpcEffectType.DeathIce) is { } ice) ice.FinalDamageInfo = hero.GetDamage().ChangeDamageByScale(0);
        if (Has(Skill_Type.DEATH_LIGHT))
            skills.ContinuousShot("BulletDaeathLine", Node.Position + Vector3.UnitY, skills.deathLightNum,
                hero.GetDamage().ChangeDamageByScale(Basis(Skill_Type.DEATH_LIGHT)).RollAs(DamageSource.Hero), DeathLightOffset, 0);

        ExplosionBase? Blast(NpcEffectType effect) =>
            ObjectPool.GetInstance().GetObj($"fx_npc_{effect}", Node.Position, Quaternion.Identity)?.Get<ExplosionBase>();
    }

    /// <summary>The death's clip has ended.</summary>
    public override void DeadAfter() {
        if (keepsBody) return;
        Tween.Timer(UntilGone, CorpseTime).OnComplete(() => {
            if (!Gone) Node.Destroy();
        });
    }
}
