namespace Lanternwood.Game;

// What it does to itself and for the others.
partial class CharacterEnemy {
    private const float SummonDelay = 0.5f;

    /// <summary>seconds_radius_explosion: dies and becomes a bomb. If its clip "Explode" loops, the bomb runs after the hero.</summary>
    [TextPattern("number_number_pool")]
    public void SelfDestruct(string args) {
        if (additionalNum > 0 || keepsBody) return;
        var text = new PatternText(args);
        var bomb = new Bomb(this, text.Number(0), text.Number(1), text[2]);
        damageValueInfo.finalValue = Space.Round(data.deathSkillDamageScale * damageValueInfo.baseValue);
        keepsBody = true;
        Dead();
        bomb.Arm(GetDamage().RollAs(DamageSource.EnemyBullet));
    }

    /// <summary>Vanishes without a death: no drops, no kill.</summary>
    [Pattern]
    public void DestroySelf() {
        Node.Destroy();
        LevelManager.instance.ClearRoomIfEmpty();
    }

    /// <summary>For two seconds all other enemies cannot be hurt, or hurt back: one or the other by chance.</summary>
    [Pattern]
    public void AddBuffs() {
        const float duration = 2;
        AdditionInfo buff = Rng.Game.Through(0, 1) == 1 ? new(AdditionType.Invincible, 0, duration) : new(AdditionType.ThornsUp, 1, duration);
        foreach (var other in EnemyManager.instance.enemyList.ToArray()) {
            if (other != this && other.Alive()) other.AdditionTrigger(buff.Clone());
        }
    }

    /// <summary>low_high: between these shares of its health it rests and walks the less, the more it is hurt.</summary>
    [TextPattern("number_number")]
    public void CutIdleTime(string args) {
        var text = new PatternText(args);
        float low = text.Number(0);
        float high = text.Number(1);
        if (currentHp <= low * maxHp || currentHp >= high * maxHp) return;
        float lost = 1 - (float)currentHp / maxHp;
        float time = MathF.Max(0, data.ai[0] * (1 - (lost - low) / (high - low)));
        FSMAI.statusMaxTime[FSMStatus.Idle] = time;
        FSMAI.statusMaxTime[FSMStatus.Move] = time;
    }

    /// <summary>Faster by a step for each share of health it has lost.</summary>
    [Pattern]
    public void AngerToSpeed() {
        if (currentHp < 1 || angerToSpeedInfo.triggerRatio <= 0) return;
        int steps = (int)((1 - (float)currentHp / maxHp) / angerToSpeedInfo.triggerRatio);
        speed = angerToSpeedInfo.addSpeed * steps + data.speed;
    }

    /// <summary>Calls the helpers that its row names.</summary>
    [Pattern]
    public void Summon() {
        if (data.eventInfo is not [EnemyData.Calls, not 0 and var id, var count, ..]) return;
        for (int i = 0; i < count; i++) CallEnemy(id);
    }

    /// <summary>0_healthShare: calls any enemy of its own type and strength that it outranks, with a share of its own health.</summary>
    [TextPattern("int_number")]
    public void SpecialSummon(string args) {
        float hpScale = new PatternText(args).Number(1);
        int highestRank = data.specialCall.ElementAtOrDefault(1);
        var callable = StaticGroup<EnemyData>.Infos.Values
            .Where(row => row.type == data.type && row.RankOffset == data.RankOffset && row.specialCall is [not 0 and var rank, ..] && rank <= highestRank).ToList();
        if (ExTools.Random(callable) is not { } chosen || CallEnemy(chosen.Id) is not { } called) return;
        called.onEnemyInitEnd += () => {
            called.maxHp = Space.Round(hpScale * maxHp);
            called.SetHp(called.maxHp);
            LevelManager.instance.CheckBossHPBar(isInit: false);
        };
    }

    /// <summary>A new enemy on a free tile. It counts at once, but appears only after its marker has warned of it.</summary>
    private static CharacterEnemy? CallEnemy(int id) {
        if (RandomFreeTile() is not { } place) return null;
        var spawnPoint = place with { Z = place.Z / LevelFloor.Stretch };
        if (EnemyManager.instance.CreateEnemy(spawnPoint, id, withEntrance: false)?.Get<CharacterEnemy>() is not { } called) return null;
        called.Node.Active = false;
        var marker = LandingMarker.Show(place);
        // The timer is the newcomer's: its caller may be gone by then, and a hidden enemy would keep the door shut.
        Tween.Timer(called, SummonDelay).OnKill(() => LandingMarker.Hide(marker)).OnComplete(() => {
            called.Node.Active = true;
            called.Enter(0, opensRoom: false);
            ParticleManager.PlayParticle_EnemySelf(NpcEffectType.Summon, called.Node);
        });
        return called;
    }

    private static Vector3? RandomFreeTile() => LevelFloor.instance.GetRandomFloor() is { } tile ? CenterOf(tile) : null;

    private static Vector3 CenterOf(Floor tile) => LevelFloor.instance.GetPosByValue(tile.row, tile.col);
}
