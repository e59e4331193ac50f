namespace Lanternwood.Game;

// The moves that templates, clips and scripts can call. The classes beside this file carry out the longer ones.
partial class CharacterEnemy {
    private const float LongestRun = 50;

    // By its mover.

    /// <summary>To any place in the room.</summary>
    [Pattern] public void RangeMove() => mover?.MoveTo(FindPathByFloor());

    /// <summary>By this chance to where the hero stands, else anywhere.</summary>
    [Pattern]
    public void FakeRangeMove(float toPlayerRange) {
        if (!Rng.Game.Chance(toPlayerRange)) RangeMove();
        else if (HeroTile is { } tile) mover?.MoveTo(tile.Center);
    }

    /// <summary>After the hero, and at him as soon as he is in reach.</summary>
    [Pattern]
    public void FollowMove() =>
        moveT = Tween.Timer(UntilStopped, float.PositiveInfinity).InSteps().OnUpdate(() => {
            if (TargetPlayer is not { Node.Position: var place }) return;
            if (skillSystemVersion == ScriptVersion.Official
                && Vector3.Distance(Node.Position, place) < atkDis.finalValue
                && Time.Now - lastAtkTime > atkCd)
                FSMAI.ChangeStatusImmediately(FSMStatus.BeAtk);
            else mover?.FollowWith(place);
        });

    // Straight ahead.

    /// <summary>Until something stops it; walls reflect it.</summary>
    [Pattern]
    public void LinearMove() {
        moveT.Kill();
        moveT = Tween.Timer(UntilStopped, LongestRun).InSteps().OnUpdate(() => StepForward(mover?.speed ?? 0));
    }

    [Pattern] public void SetSkillMoveSpeed(float value) => skillMoveSpeed = value;

    [Pattern]
    public void SetSkillMoveSpeedOverTime(float targetValue, float duration) =>
        Tween.Float(UntilStopped, () => skillMoveSpeed, SetSkillMoveSpeed, targetValue, duration);

    /// <summary>At <see cref="skillMoveSpeed"/>.</summary>
    [Pattern]
    public void MoveForwardOverTime(float duration) => Tween.Timer(UntilStopped, duration).InSteps().OnUpdate(() => StepForward(skillMoveSpeed));

    /// <summary>As far as the hero is away now, on the floor also for one that has flown up. It does not turn to him.</summary>
    [Pattern]
    public void MoveToTargetPos(float duration) {
        if (TargetPlayer is not { } hero || duration <= 0) return;
        float pace = (hero.Node.Position - Node.Position).Flat().Length() / duration;
        Tween.Timer(UntilStopped, duration).InSteps().OnUpdate(() => StepForward(pace));
    }

    internal void StepForward(float pace) => Node.Position += Node.Forward * (pace * Time.StepLength);

    // Turns.

    [Pattern]
    public void FaceToTarget() {
        if (TargetPlayer.Alive()) Node.LookAt(TargetPlayer.Node.Position);
    }

    [Pattern] public void FaceToTargetOverTime(float duration) => Tween.Timer(UntilStopped, duration).InSteps().OnUpdate(FaceToTarget);

    /// <summary>Turns by degrees, at once or over a time.</summary>
    [Pattern]
    public void RotateOverTime(float euler, float duration = 0) {
        if (duration <= 0) Node.Turn(0, euler, 0);
        else Tween.Timer(UntilStopped, duration).InSteps().OnUpdate(() => Node.Turn(0, Time.StepLength * euler / duration, 0));
    }

    /// <summary>degrees_seconds: turns on the spot.</summary>
    [TextPattern("number_number")]
    public void ChangeRotate(string args) {
        var text = new PatternText(args);
        float degrees = text.Number(0);
        float turned = 0;
        if (text.Number(1) == 0) Node.Turn(0, degrees, 0);
        else Tween.Timer(UntilStopped, text.Number(1)).OnUpdate(TurnTo);

        void TurnTo(float progress) {
            Node.Turn(0, degrees * progress - turned, 0);
            turned = degrees * progress;
        }
    }

    // Courses.

    /// <summary>speed_seconds: goes to the room's middle, then up and down its length.</summary>
    [TextPattern("number_number")]
    public void LinearRepeatMove(string args) {
        var text = new PatternText(args);
        new Patrols(this).UpAndDown(text.Number(0), text.Number(1));
    }

    /// <summary>speed_laps: runs along the walls, counter-clockwise, then across to the near left corner. That ends a spin.</summary>
    [TextPattern("number_int")]
    public void MoveAround(string args) {
        var text = new PatternText(args);
        new Patrols(this).AlongWalls(text.Number(0), text.Int(1));
    }

    /// <summary>seconds_speed: circles the hero sideways, left or right by chance.</summary>
    [TextPattern("number_number")]
    public void Glissade(string args) {
        var text = new PatternText(args);
        new Patrols(this).AroundHero(text.Number(0), text.Number(1));
    }

    // Leaps.

    public void WarpTo(Vector3 pos) {
        if (Node.Get<Agent>() is { } agent) agent.Warp(pos);
        else {
            Stop();
            Node.Position = pos;
        }
    }

    [Pattern] public void WarpToCenter(float warnningTime = 0) => new Leaps(this).Warp(LevelFloor.instance.GetMidPos(), warnningTime);
    [Pattern] public void WarpToRandomFloor(float warnningTime = 0) => new Leaps(this).Warp(FindPathByFloor(), warnningTime);

    /// <summary>
    /// seconds_clip[_toCorner][_toHero]: is gone for a time, then plays the clip somewhere else. A marker warns for the last 0.5 s
    /// if the time is a whole number of steps.
    /// </summary>
    [TextPattern("number_name[_flag[_flag]]")]
    public void DisableMove(string args) {
        var text = new PatternText(args);
        new Leaps(this).Vanish(text.Number(0), text[1], toCorner: text.Flag(2, false), toHeroTile: text.Flag(3, false));
    }

    /// <summary>seconds_speed_clip_awaySeconds_landingClip: rises out of reach, then goes on as <see cref="DisableMove"/>.</summary>
    [TextPattern("number_number_name_number_name")]
    public void FlyMove(string args) {
        var text = new PatternText(args);
        new Leaps(this).Rise(text.Number(0), text.Number(1), text[2], text.Number(3), text[4]);
    }

    /// <summary>seconds_attack_toRandomTile: jumps onto the hero or anywhere; the attack's clip is fitted to the jump.</summary>
    [TextPattern("number_int_flag")]
    public void JumpMove(string args) {
        var text = new PatternText(args);
        new Leaps(this).Jump(text.Number(0), text.Int(1), text.Flag(2));
    }

    /// <summary>Lifts the whole enemy; <see cref="NormalizePos"/> puts it down again.</summary>
    [Pattern]
    public void FlyUp(float speed, float duration) =>
        Tween.Timer(UntilStopped, duration).InSteps().OnUpdate(() => Node.Position += Vector3.UnitY * (speed * Time.StepLength));

    [Pattern] public void NormalizePos() => Node.Position = Node.Position.Flat();
    [Pattern] public void NormalizeRotate() => Node.Euler = Node.Euler with { X = 0 };

    // Whether and how it can be met.

    [Pattern] public void SetUnMove(bool isUnMove) => this.isUnMove = isUnMove;

    /// <summary>Neither seen nor hit until <see cref="Appear"/>.</summary>
    [Pattern]
    public void Disable() {
        model?.Active = false;
        CantSelect();
    }

    /// <summary>Seen, but not hit, until <see cref="Appear"/>.</summary>
    [Pattern]
    public void CantSelect() {
        collider.Enabled = false;
        hpController?.Node.Active = false;
        helo?.Active = false;
        ShowBuffs(false);
        canSelect = false;
    }

    [Pattern]
    public void Appear() {
        canSelect = true;
        model?.Active = true;
        collider.Enabled = true;
        hpController?.Node.Active = true;
        ShowBuffs(true);
    }

    /// <summary>Its flames or its dome would stand there without it, and then jump to where it comes back.</summary>
    private void ShowBuffs(bool isShown) {
        foreach (var buff in buffs) buff.particle.OrNone()?.Active = isShown;
    }

    /// <summary>Vanishes without a death: no drops, no kill.</summary>
    [Pattern]
    public void DestroySelf() {
        Node.Destroy();
        LevelManager.instance.ClearRoomIfEmpty();
    }

    // How its wounds change its pace.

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
}
