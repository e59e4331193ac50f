using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// How every shot is made, and the shots that templates, clips and scripts can call.
partial class CharacterEnemy {
    /// <summary>What the run makes of the speed of an enemy's usual shots.</summary>
    private static float ShotSpeedScale {
        get {
            float scale = 1;
            if (Has(Skill_Type.BULLET_SPEED_DOWN)) scale *= 1 - Basis(Skill_Type.BULLET_SPEED_DOWN);
            if (Has(Prop_Item.子弹减速小)) scale *= 1 - Basis(Prop_Item.子弹减速小);
            return scale;
        }
    }

    /// <summary>Takes a bullet from the pool and sends it off. Without a target it aims at the hero.</summary>
    public Node? Fire(string bulletName, Vector3 bulletPos, Quaternion targetQuaternion, bool isRandomShot, Vector3? target = null) {
        if (isDead || Gone || ObjectPool.GetInstance().GetObj(bulletName, bulletPos, targetQuaternion) is not { } made) return null;
        var bullet = made.Get<BulletBase>()!;
        bullet.speed = bulletSpeed * ShotSpeedScale;
        bullet.finalDamageInfo = GetDamage().RollAs(DamageSource.EnemyBullet);
        bullet.catapultWallMax = catapult;
        bullet.isRandom = isRandomShot;
        bullet.callOnHit = callOnHit;
        if ((target ?? TargetPlayer?.Node.Position) is { } aim) bullet.target = aim;
        extras.GiveTo(bullet);
        bullet.Init();
        extras.AddOnHitTo(bullet);
        return made;
    }

    /// <summary>One volley from the muzzle: so many ahead, aslant, to the sides and behind.</summary>
    [Pattern]
    public override void DoAttack() {
        if (Gone || isDead) return;
        int sound = data.model % 100;
        MusicManager.PlaySound("Sound/sound_shoot_" + (sound is 10 or 12 ? 15 : sound));
        lastAtkTime = Time.Now;
        if (bulletPrb is null || !muzzle.Alive()) return;
        var pattern = new VolleyPattern(frontAtk, slopeAtk, sideAtk, behindSlopeAtk, behindAtk);
        foreach (var (position, rotation) in pattern.Shots(muzzle.Position, Node.Rotation))
            Fire(bulletPrb.Name, position, rotation, isRandomShot: false);
    }

    /// <summary>Six digits: ahead, aslant, to the sides, behind aslant, behind, volleys. Without text the same as last time.</summary>
    [TextPattern("[digits]")]
    public void ContinuousShot(string atkArgs) {
        if (atkArgs.Length > 0) {
            (frontAtk, slopeAtk, sideAtk, behindSlopeAtk, behindAtk) = VolleyPattern.Parse(atkArgs);
            continuousAtk = atkArgs[5] - '0';
        }
        new Volleys(this).Repeat(continuousAtk);
    }

    /// <summary>A volley that is fired even when the enemy is dead.</summary>
    [Pattern]
    public void DeadContinuousShot(int num) {
        var hit = GetDamage().RollAs(DamageSource.EnemyBullet);
        SkillManager.instance.ContinuousShot(bulletPrb!.Name, muzzle!.Position, num, hit, offset: 0, catapult);
    }

    /// <summary>count_random[_slowest_fastest]: a fan of stray bullets.</summary>
    [TextPattern("int_int[_number_number]")]
    public void RandomFire(string args) {
        var text = new PatternText(args);
        new Volleys(this).Fan(text, (rotation, _) => Fire(bulletPrb!.Name, muzzle!.Position, rotation, text.Int(1) != 0));
    }

    /// <summary>count_0[_slowest_fastest]: the same with bullets that send others to both sides on their way.</summary>
    [TextPattern("int_int[_number_number]")]
    public void RandomFireSplit(string args) {
        if (!isDead && Get<BulletDrawer>() is { } drawer) new Volleys(this).Fan(new(args), drawer.SplitPathExtra);
    }

    /// <summary>One at the hero, the others anywhere in the room: for bullets that are thrown.</summary>
    [Pattern] public void RandomRangeFire(int num) => new Volleys(this).Lobs(num);

    /// <summary>
    /// count_gap_stray_step[_random][_end]: one bullet after the other, each turned by a step more, or by chance if the step is -1.
    /// Only the first one has the attack's own strength.
    /// </summary>
    [TextPattern("int_number_number_number[_flag[_flag]]")]
    public void DelayShot(string args) => new Volleys(this).Series(new(args));

    /// <summary>degrees_degrees...: one bullet for each angle.</summary>
    [TextPattern("number...")]
    public void DesignationFire(string args) {
        foreach (float angle in new PatternText(args).NumbersFrom(0))
            Fire(bulletPrb!.Name, muzzle!.Position, Space.Yaw(angle) * Node.Rotation, isRandomShot: false);
    }

    /// <summary>One bullet from beside the muzzle, turned by degrees. A lob goes to any free tile if <paramref name="isRandom"/>.</summary>
    [Pattern]
    public void FireByPos(string bulletName, float offsetForward, float offsetRight, float rotateEuler, bool isRandom = false) {
        var target = isRandom ? LevelFloor.instance.GetRandomFloor()?.Center : null;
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
        var series = Tween.Sequence(UntilStopped);
        for (int i = 0; i < num; i++)
            series.Wait(duration / num).Call(() => FireByPos(bulletName, offsetForward, offsetRight, Rng.Game.Range(-range, range), isRandom));
    }

    // What the next shots and hits have, until the attack ends.

    /// <summary>num+scale+splitCount+splitDelay: the next bullets burst into others.</summary>
    [TextPattern("int+number+int+number")]
    public void AddBulletSplit(string args) {
        var text = new PatternText(args, '+');
        extras.tempSplitInfo = new() { num = text.Int(0), scale = text.Number(1), splitCount = text.Int(2), splitDelay = text.Number(3) };
        extras.tempSplitInfo.canSplit.finalValue = true;
    }

    /// <summary>kind_seconds: what the enemy's hits leave on the hero.</summary>
    [TextPattern("buff_number")]
    public void AddTempAddition(string args) {
        var text = new PatternText(args);
        var buff = new AdditionInfo(Enum.Parse<AdditionType>(text[0]), 0, text.Number(1));
        (buff.damageScaleAndDuration.damageScale, buff.unitDuration) = buff.additionType switch {
            AdditionType.Poison => (0.1f, 1),
            AdditionType.Fire => (0.06f, 0.4f),
            _ => (0, 0),
        };
        extras.tempAddition = buff;
    }

    [Pattern] public void AddAddition(string additionType, string duration) => AddTempAddition(additionType + "_" + duration);

    /// <summary>The next bullets leave a blast where they hit.</summary>
    [TextPattern("pool")]
    public void OnHitExplosion(string explosion) => extras.tempOnHitEvent = new(static (bullet, name) => bullet.Explosion(name), explosion);

    /// <summary>The next bullets call something down where they hit.</summary>
    [TextPattern("pool")]
    public void OnHitSummonStrike(string strikeBallName) =>
        extras.tempOnHitEvent = new(static (bullet, name) => bullet.SummonStrike(name), strikeBallName);

    /// <summary>The next bullets turn after the hero.</summary>
    [Pattern]
    public void AddTempBulletFollow() {
        extras.tempBulletFollowInfo.canFollow.finalValue = true;
        extras.tempBulletFollowInfo.traget = TargetPlayer?.Node;
    }

    [Pattern] public void ChangeBulletLiveTime(float time) => extras.tempLifeTime = time;
    [Pattern] public void ClearTempSplit() => extras.tempSplitInfo = default;
    [Pattern] public void ClearTempAddition() => extras.tempAddition = null;
    [Pattern] public void ClearTempOnHitEvent() => extras.tempOnHitEvent = default;
    [Pattern] public void ClearTempBulletFollowInfo() => extras.tempBulletFollowInfo = default;
    [Pattern] public void ResetTempLifeTime() => extras.tempLifeTime = -1;

    // What all its shots have from now on.

    /// <summary>Whether bullets "hit" also where their time ends.</summary>
    [Pattern] public void AddCallOnHit(bool callOnHit) => this.callOnHit = callOnHit;
    [Pattern] public void ChangeBulletSpeed(float speed) => bulletSpeed = speed;
    [Pattern] public void ChangeCatapult(int catapultNum) => catapult = catapultNum;
    [Pattern] public void ChangeBullet(Template bullet) => bulletPrb = bullet;
}
