namespace Lanternwood.Game;

// The attacks without shots that templates, clips and scripts can call. The classes beside this file carry them out.
partial class CharacterEnemy {
    // Blows, beams and blasts.

    /// <summary>halfAngle_reach: one blow at what stands before it.</summary>
    [TextPattern("number_number")]
    public void RangeAttack(string args) {
        var text = new PatternText(args);
        RangeAtk(text.Number(0), text.Number(1), 0, 0);
    }

    /// <summary>One blow, <paramref name="range"/> degrees to each side, from a point beside it.</summary>
    [Pattern]
    public void RangeAtk(float range, float radius, float offsetForward, float offsetRight) =>
        new Blows(this).Strike(OffsetFrom(Node, offsetForward, offsetRight), range, radius);

    /// <summary>Pushes a hero within reach about three units away, without hurting him.</summary>
    [Pattern] public void RangeBeat(float range) => new Blows(this).Push(range);

    /// <summary>seconds_radius_speed_hurts: spins after the hero and flings him away.</summary>
    [TextPattern("number_number_number_flag")]
    public void RotateAttack(string args) {
        var text = new PatternText(args);
        new Blows(this).Spin(text.Number(0), text.Number(1), text.Number(2), text.Flag(3));
    }

    /// <summary>A ring around it that hurts in every step, and may grow.</summary>
    [Pattern]
    public void RotateAtkOverTime(float radius, float duration, float addRadiusSpeed = 0, string particleName = "Revolve") =>
        new Blows(this).Ring(radius, duration, addRadiusSpeed, particleName);

    /// <summary>firstAngle_halfSpread_beams_layer_seconds_degreesPerSecond: a turning fan of beams. Its end ends the attack.</summary>
    [TextPattern("number_number_int_layer_number_number")]
    public void LaserShootter(string args) => new LaserFan(this, new(args)).Start();

    /// <summary>strike_degrees: a strike on the floor under its muzzle.</summary>
    [TextPattern("pool_number")]
    public void StrikeSelf(string args) => PlaceUnderMuzzle(new(args))?.Get<StrikeBall>()?.damageInfo = GetDamage();

    /// <summary>explosion_degrees: a blast on the floor under its muzzle.</summary>
    [TextPattern("pool_number")]
    public void ExplosionSelf(string args) => PlaceUnderMuzzle(new(args))?.Get<ExplosionBase>()?.FinalDamageInfo = GetDamage();

    private Node? PlaceUnderMuzzle(PatternText text) {
        if (ObjectPool.GetInstance().GetObj(text[0]) is not { } made) return null;
        made.Position = muzzle!.Position.Flat(made.Position.Y);
        made.Rotation = Node.Rotation * Space.Yaw(text.Number(1));
        return made;
    }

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

    // Strikes on the floor.

    /// <summary>count_onHero_strike: scattered over five bands of rows, and one under the hero if asked.</summary>
    [TextPattern("int_int_pool[_int]")]
    public void SummonStrike(string args) {
        var text = new PatternText(args);
        new Strikes(this).Scatter(text.Int(0), text.Int(1) != 0, text[2]);
    }

    /// <summary>count_onHero_strike: runs down the last columns, and the hero's if asked, from the far end.</summary>
    [TextPattern("int_int_pool[_int]")]
    public void SummonLinearStrike(string args) {
        var text = new PatternText(args);
        new Strikes(this).DownColumns(text.Int(0), text.Int(1) != 0, text[2]);
    }

    /// <summary>strike_distancePerStep_milliseconds: a trail of strikes towards the hero; at half health eight, all around.</summary>
    [TextPattern("pool_number_number")]
    public void SummonSlopStrike(string args) {
        var text = new PatternText(args);
        new Strikes(this).Trail(text[0], text.Number(1), text.Number(2));
    }

    /// <summary>count: spirals of 27 strikes, each from a free tile outwards.</summary>
    [TextPattern("int")] public void SpiralStrikeAtk(string args) => new Strikes(this).Spirals(new PatternText(args).Int(0));

    /// <summary>mode_count: whole rows, at once or, with mode 2, from left to right.</summary>
    [TextPattern("int_int")]
    public void AcrossStrikeAtk(string args) {
        var text = new PatternText(args);
        new Strikes(this).AcrossRows(text.Int(1), sweeps: text.Int(0) == 2);
    }

    // Charges, and taking aim before a shot.

    /// <summary>speed_seconds_pattern_text: charges straight ahead, then does something, also when the charge is cut short.</summary>
    [TextPattern("number_number_pattern_name")]
    public void AtkSprint(string args) {
        var text = new PatternText(args);
        new Charges(this).Straight(text.Number(0), text.Number(1), text.Inner(2), text.Inner(3));
    }

    /// <summary>speed_bounces_mask: charges along a path worked out ahead, and turns where it meets the walls by the clock.</summary>
    [TextPattern("number_int_int")]
    public void AtkCatapultSprint(string args) {
        var text = new PatternText(args);
        new Charges(this).Bouncing(text.Number(0), text.Int(1), (uint)text.Int(2));
    }

    /// <summary>While it is set, touching the hero deals the attack's full damage and a wall ends the attack.</summary>
    [Pattern]
    public void SetIsSprint(bool value) {
        isSprint = value;
        if (value) sprintGo = ParticleManager.PlayParticleBySelf(data.type == EnemyType.Boss ? "fx_npc_sprint02" : "fx_npc_sprint01", Node);
        else HideSprintEffect();
    }

    internal void HideSprintEffect() {
        if (sprintGo.Alive()) ExTools.StopParticles(sprintGo);
    }

    /// <summary>
    /// seconds[+width][+clip]_pattern_text[_followDelay+turnLead+hideLead][_mask][_angle...]: turns after the hero with aiming
    /// lines, holds still for the last moment, then does something.
    /// </summary>
    [TextPattern("number+number+name_pattern_name[_number+number+number[_int[_number...]]]")]
    public void AtkAim(string args) {
        if (!isDead) new Aim(this, new(args)).Start();
    }

    internal void HideAimLines() {
        foreach (var line in lrs) {
            if (!line.Alive()) continue;
            line.Points.Clear();
            line.Node.Active = false;
        }
    }

    // Help from others, and for them.

    /// <summary>Calls the helpers that its row names.</summary>
    [Pattern]
    public void Summon() {
        if (data.eventInfo is not [EnemyData.Calls, not 0 and var id, var count, ..]) return;
        for (int i = 0; i < count; i++) Summons.Call(id);
    }

    /// <summary>0_healthShare: calls any enemy of its own type and strength that it outranks, with a share of its own health.</summary>
    [TextPattern("int_number")] public void SpecialSummon(string args) => Summons.CallLesser(this, new PatternText(args).Number(1));

    /// <summary>For two seconds all other enemies cannot be hurt, or hurt back: one or the other by chance.</summary>
    [Pattern]
    public void AddBuffs() {
        const float duration = 2;
        AdditionInfo buff = Rng.Game.Through(0, 1) == 1 ? new(AdditionType.Invincible, 0, duration) : new(AdditionType.ThornsUp, 1, duration);
        foreach (var other in EnemyManager.instance.enemyList.ToArray()) {
            if (other != this && other.Alive()) other.AdditionTrigger(buff.Clone());
        }
    }

    // What is seen and heard of it.

    /// <summary>An effect beside the enemy that stays where it is.</summary>
    [Pattern]
    public void PlayParticleInScene(string objName, float offsetForward = 0, float offsetRight = 0, float euler = 0) =>
        ParticleManager.PlayParticle(objName, OffsetFrom(Node, offsetForward, offsetRight), Node.Rotation * Space.Yaw(euler));

    [Pattern]
    public void PlayParticle(Template effect) {
        if (ParticleManager.PlayParticleBySelf(effect, null) is { } played) played.Position = Node.Position;
    }

    [Pattern] public void PlayEnemySound(string soundPath) => MusicManager.PlaySound(soundPath);
    [Pattern] public void PlaySound(string soundName) => MusicManager.PlaySound(soundName);

    // When and how often.

    /// <summary>clip_seconds_endClip: holds one clip for a time, then plays another.</summary>
    [TextPattern("name_number_name")]
    public void WaitAttack(string args) {
        var text = new PatternText(args);
        string waitClip = text[0];
        string endClip = text[2];
        if (text.Number(1) <= 0) {
            anim?.Play(endClip);
            return;
        }
        anim?.Play(waitClip);
        Tween.Timer(UntilStopped, text.Number(1)).OnKill(() => {
            if (!Gone) ExitClip(waitClip, endClip);
        });
    }

    /// <summary>least_most: the running attack is played so many times more.</summary>
    [TextPattern("int_int")]
    public void AtkAnimRePlay(string range) {
        if (animContinuousAtk != 0) return;
        var text = new PatternText(range);
        animContinuousAtk = Rng.Game.Through(text.Int(0), text.Int(1));
    }

    /// <summary>gap_count_pattern_text_now[_end]: does something again and again while the attack lasts.</summary>
    [TextPattern("number_int_pattern_name_flag[_flag]")]
    public void DelayInvoke(string args) {
        var text = new PatternText(args);
        float gap = text.Number(0);
        int count = text.Int(1);
        string pattern = text[2];
        string argument = text.Inner(3);
        bool now = text.Flag(4);
        bool ends = text.Flag(5, otherwise: false);
        if (now) CallPattern(pattern, argument);
        var series = Tween.Sequence(UntilStopped);
        for (int i = now ? 1 : 0; i < count; i++) series.Wait(gap).Call(() => CallPattern(pattern, argument));
        series.OnUpdate(() => {
            if (FSMAI.curStatus != FSMStatus.BeAtk) series.Kill();
        });
        if (ends) series.OnComplete(AtkEnd);
    }

    private void CallPattern(string name, string argument) {
        if (!TryPattern(name, argument)) Log.Error($"{Node.Source}: there is no pattern '{name}' that takes a text");
    }

    /// <summary>Calls a pattern that another one names. False if there is none.</summary>
    internal bool TryPattern(string name, string argument) {
        var pattern = FindTextPattern(name);
        pattern?.Invoke(this, argument);
        return pattern is not null;
    }

    internal static Operation? FindTextPattern(string name) =>
        Operations.Of(typeof(CharacterEnemy))[name].FirstOrDefault(static o => o.IsPattern && o.TakesText);
}
