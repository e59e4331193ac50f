using static Lanternwood.Game.RunBook;

namespace Lanternwood.Game;

// Death, drops and splitting.
partial class CharacterEnemy {
    private const float CorpseTime = 0.3f, BigHeart = 0.35f, SmallHeart = 0.2f;
    private const int LeastKillHeal = 10, MostKillHeal = 50, DeathLightOffset = 5;
    private const string FirstPassKey = "FirstPass1_30";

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
        Tweens.Kill(Node);
        base.Dead();
        Reward();
    }

    private void Reward() {
        var hero = GameManager.instance.player;
        var room = GameManager.instance.curLevelFloor;
        var level = LevelManager.instance;
        var chapter = StaticGroup<ChapterTableInfo>.GetStaticInfoById(level.chapter);
        int coins = Rng.Game.Through(2, 5);
        int left = EnemyManager.instance.GetEnemyCount();
        hero.killNum++;
        hero.curLevelKillNum++;
        TaskAndAchiveManager.AddKillMonsterCount();
        TaskAndAchiveManager.AddTotalKillMonster();
        if (room?.data.type != LevelType.Boss) {
            DeadRewardItem(RewardItemType.金币, coins);
            level.ClearRoomIfEmpty();
            float chance = chapter?.mosterDrop ?? 0;
            DeadRewardItem(RewardItemType.卷轴, 1, chance);
            DeadRewardItem(RewardItemType.宝石, 1, chance);
            DeadRewardItem(RewardItemType.洗练石, 1, chance);
            DeadRewardItem(RewardItemType.勋章, 1, chance);
            if (level.curSchemaType != SchemaType.EndlessSchema) {
                if (data.type == EnemyType.Elite) DeadRewardItem(RewardItemType.红心, 2, effectValue: (int)(hero.baseMaxHp * BigHeart));
                else DeadRewardItem(RewardItemType.红心, 1, MathF.Max(0.1f - level.Level / 100f, 0.05f), (int)(hero.baseMaxHp * SmallHeart));
            }
        }
        else if (left == 0) {
            hero.killBossNum++;
            TaskAndAchiveManager.AddKillBossCount();
            TaskAndAchiveManager.AddTotalKillBoss();
            DeadRewardItem(RewardItemType.金币, 2 * coins);
            level.ClearRoomIfEmpty();
            DeadRewardItem(RewardItemType.红心, 2, effectValue: (int)(hero.baseMaxHp * BigHeart));
            DeadRewardItem(RewardItemType.钻石, 2, hero.lookDiamondRote);
            float chance = chapter?.bossDrop ?? 0;
            DeadRewardItem(RewardItemType.卷轴, 1, chance);
            DeadRewardItem(RewardItemType.洗练石, 1, chance);
            DeadRewardItem(RewardItemType.勋章, 1, chance);
            bool isSure = level is { chapter: 1, Level: 30 } && !DataCoder.LoadValue<bool>(FirstPassKey);
            if (DeadRewardItem(RewardItemType.宝石, 1, isSure ? 1 : chance) && isSure) DataCoder.SaveValue(FirstPassKey, true);
        }
        if (Has(Skill_Type.BLOODTHIRSTY))
            hero.ReplyHp(Math.Clamp((int)(maxHp * Basis(Skill_Type.BLOODTHIRSTY)), LeastKillHeal, MostKillHeal), false);
    }

    /// <summary>Perhaps lets something drop; true if it did. A challenge has nothing but hearts.</summary>
    private bool DeadRewardItem(RewardItemType rewardItemType, int num, float prob = 1, int effectValue = 0) {
        if (rewardItemType >= RewardItemType.卷轴 && GameManager.instance.curLevelFloor is { isGuide: true }) return false;
        if (!Rng.Game.Chance(prob) || IsUsedUp(rewardItemType)) return false;
        if (UserDataManager.instance.CurSchemaIsChallenge.Value && rewardItemType != RewardItemType.红心) return false;
        LevelManager.instance.CreateCoinAndHeart(num, rewardItemType, Node, effectValue);
        return true;
    }

    /// <summary>The run has dropped as many of these as its chapter allows.</summary>
    private static bool IsUsedUp(RewardItemType type) {
        var level = LevelManager.instance;
        var hero = GameManager.instance.player;
        var chapter = StaticGroup<ChapterTableInfo>.GetStaticInfoById(level.chapter);
        bool isEndless = level.curSchemaType == SchemaType.EndlessSchema;
        return type switch {
            RewardItemType.卷轴 => level.scrollDropNum >= (isEndless ? level.scrollMaxNum : Cap(chapter?.scrollDrop)),
            RewardItemType.宝石 => level.gemDropNum >= (isEndless ? level.gemMaxNum : Cap(chapter?.maxDrop)),
            RewardItemType.洗练石 => hero.stoneDropNum >= Cap(chapter?.stoneDrop),
            RewardItemType.勋章 => hero.medalDropNum >= Cap(chapter?.medalMax),
            _ => false,
        };

        int Cap(List<int>? caps) => caps?.ElementAtOrDefault((int)level.curSchemaType) ?? 0;
    }

    /// <summary>Falls apart into smaller ones, beside it and inside the room.</summary>
    private void Fission(int enemyID, int num) {
        if (enemyID == EnemyData.Own) enemyID = data.Id;
        for (int i = 0; i < num; i++) {
            var tile = TileAt(Node.Position);
            var place = Node.Position + new Vector3(SpawnOffset(tile?.col, LevelFloor.Columns), 0, SpawnOffset(tile?.row, LevelFloor.instance.rowCount));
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

        ExplosionBase? Blast(NpcEffectType effect) => ObjectPool.GetInstance().GetObj($"fx_npc_{effect}", Node.Position, Quaternion.Identity)?.Get<ExplosionBase>();
    }

    /// <summary>The death's clip has ended.</summary>
    public override void DeadAfter() {
        if (keepsBody) return;
        Tween.Timer(this, CorpseTime).OnComplete(() => {
            if (!Gone) Node.Destroy();
        });
    }
}
