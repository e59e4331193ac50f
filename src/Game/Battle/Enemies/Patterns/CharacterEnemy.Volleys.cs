namespace Lanternwood.Game;

// Attacks made of many shots. Series are tweens of the enemy's node: what stops the enemy cuts them off.
partial class CharacterEnemy {
    private const float VolleyGap = 0.3f, FanHalf = 45;

    /// <summary>Six digits: ahead, aslant, to the sides, behind aslant, behind, volleys. Without text the same as last time.</summary>
    [TextPattern("[digits]")]
    public void ContinuousShot(string atkArgs) {
        if (atkArgs.Length > 0) {
            (frontAtk, slopeAtk, sideAtk) = (Digit(0), Digit(1), Digit(2));
            (behindSlopeAtk, behindAtk, continuousAtk) = (Digit(3), Digit(4), Digit(5));
        }
        DoAttack();
        if (continuousAtk <= 1) return;
        var series = Tween.Sequence(Node);
        for (int i = 1; i < continuousAtk; i++) series.Wait(VolleyGap).Call(DoAttack);

        int Digit(int i) => char.IsAsciiDigit(atkArgs[i]) ? atkArgs[i] - '0' : throw new FormatException($"'{atkArgs}' must be six digits");
    }

    /// <summary>least_most: the running attack is played so many times more.</summary>
    [TextPattern("int_int")]
    public void AtkAnimRePlay(string range) {
        if (animContinuousAtk != 0) return;
        var text = new PatternText(range);
        animContinuousAtk = Rng.Game.Through(text.Int(0), text.Int(1));
    }

    /// <summary>count_random[_slowest_fastest]: a fan of stray bullets.</summary>
    [TextPattern("int_int[_number_number]")]
    public void RandomFire(string args) => Fan(args, (text, rotation, _) => Fire(bulletPrb!.Name, muzzle!.Position, rotation, text.Int(1) != 0));

    /// <summary>count_0[_slowest_fastest]: the same with bullets that send others to both sides on their way.</summary>
    [TextPattern("int_int[_number_number]")]
    public void RandomFireSplit(string args) {
        if (isDead || Get<BulletDrawer>() is not { } drawer) return;
        Fan(args, (_, rotation, index) => drawer.SplitPathExtra(rotation, index));
    }

    private void Fan(string args, Func<PatternText, Quaternion, int, Node?> shoot) {
        var text = new PatternText(args);
        var (slowest, fastest) = text.Has(3) ? (text.Number(2), text.Number(3)) : (0, 0);
        for (int i = 0; i < text.Int(0); i++) {
            var euler = muzzle!.Euler;
            var bullet = shoot(text, Space.Turn(euler with { Y = euler.Y + Rng.Game.Range(-FanHalf, FanHalf) }), i);
            if (bullet?.Get<BulletBase>() is { } shot && (slowest, fastest) != (0, 0)) shot.speedScale = Rng.Game.Range(slowest, fastest);
        }
    }

    /// <summary>One at the hero, the others anywhere in the room: for bullets that are thrown.</summary>
    [Pattern]
    public void RandomRangeFire(int num) {
        if (TargetPlayer is not { } hero) return;
        Throw(hero.Node.Position);
        for (int i = 1; i < num; i++) Throw(FindPathByFloor(EnemyMove_Type.Ground));

        void Throw(Vector3 target) => Fire(bulletPrb!.Name, muzzle!.Position + Node.Forward, muzzle.Rotation, isRandomShot: false, target);
    }

    /// <summary>A volley that is fired even when the enemy is dead.</summary>
    [Pattern]
    public void DeadContinuousShot(int num) {
        var hit = GetDamage().RollAs(DamageSource.EnemyBullet);
        SkillManager.instance.ContinuousShot(bulletPrb!.Name, muzzle!.Position, num, hit, offset: 0, catapult);
    }

    /// <summary>
    /// count_gap_stray_step[_random][_end]: one bullet after the other, each turned by a step more, or by chance if the step is -1.
    /// Only the first one has the attack's own strength.
    /// </summary>
    [TextPattern("int_number_number_number[_flag[_flag]]")]
    public void DelayShot(string args) {
        var text = new PatternText(args);
        int count = text.Int(0);
        float gap = text.Number(1);
        float stray = text.Number(2);
        float step = text.Number(3);
        bool isFirstRandom = text.Flag(4, otherwise: false);
        bool ends = text.Flag(5, otherwise: true);
        var euler = muzzle!.Euler;
        Shoot(muzzle.Rotation, isFirstRandom);
        damageValueInfo.finalValue = damageValueInfo.baseValue;
        var series = Tween.Sequence(Node);
        for (int i = 1; i < count; i++) {
            float turn = step != -1 ? step * i : Rng.Game.Range(-stray, stray);
            series.Wait(gap).Call(() => Shoot(Space.Turn(euler with { Y = euler.Y + turn }), isRandom: false));
        }
        if (ends) series.OnKill(AtkEnd);

        void Shoot(Quaternion rotation, bool isRandom) => Fire(bulletPrb!.Name, muzzle.Position + Node.Forward, rotation, isRandom);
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
        var series = Tween.Sequence(Node);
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

    /// <summary>degrees_degrees...: one bullet for each angle.</summary>
    [TextPattern("number...")]
    public void DesignationFire(string args) {
        foreach (float angle in new PatternText(args).NumbersFrom(0))
            Fire(bulletPrb!.Name, muzzle!.Position, Space.Yaw(angle) * Node.Rotation, isRandomShot: false);
    }

    /// <summary>One bullet from beside the muzzle, turned by degrees. A lob goes to any free tile if <paramref name="isRandom"/>.</summary>
    [Pattern]
    public void FireByPos(string bulletName, float offsetForward, float offsetRight, float rotateEuler, bool isRandom = false) {
        var target = isRandom ? RandomFreeTile() : null;
        Fire(bulletName, OffsetFrom(muzzle!, offsetForward, offsetRight), Space.Yaw(rotateEuler) * muzzle!.Rotation, isRandomShot: false, target);
    }

    /// <summary>One bullet towards the hero, whichever way the enemy faces.</summary>
    [Pattern]
    public void FireToTarget(string bulletName, float offsetForward, float offsetRight) {
        if (TargetPlayer is not { } hero) return;
        FireByPos(bulletName, offsetForward, offsetRight, Space.SignedAngle(Node.Forward, hero.Node.Position - Node.Position, Vector3.UnitY));
    }

    /// <summary>So many bullets, evenly over a time, each up to <paramref name="range"/> degrees astray.</summary>
    [Pattern]
    public void FireOverTime(string bulletName, float offsetForward, float offsetRight, bool isRandom, int num, float duration, float range) {
        var series = Tween.Sequence(Node);
        for (int i = 0; i < num; i++)
            series.Wait(duration / num).Call(() => FireByPos(bulletName, offsetForward, offsetRight, Rng.Game.Range(-range, range), isRandom));
    }
}
