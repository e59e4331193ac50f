namespace Lanternwood.Game;

// Patterns that move and turn it.
partial class CharacterEnemy {
    private const float LongestRun = 50;

    /// <summary>To any place in the room.</summary>
    [Pattern] public void RangeMove() => mover?.MoveTo(FindPathByFloor());

    /// <summary>After the hero, and at him as soon as he is in reach.</summary>
    [Pattern]
    public void FollowMove() =>
        moveT = Tween.Timer(Node, float.PositiveInfinity).InSteps().OnUpdate(() => {
            if (TargetPlayer is not { Node.Position: var place }) return;
            if (skillSystemVersion == ScriptVersion.Official && Vector3.Distance(Node.Position, place) < atkDis.finalValue && Time.Now - lastAtkTime > atkCd)
                FSMAI.ChangeStatusImmediately(FSMStatus.BeAtk);
            else mover?.FollowWith(place);
        });

    /// <summary>Straight ahead; walls reflect it.</summary>
    [Pattern]
    public void LinearMove() {
        moveT.Kill();
        moveT = Tween.Timer(Node, LongestRun).InSteps().OnUpdate(() => StepForward(mover?.speed ?? 0));
    }

    /// <summary>By this chance to where the hero stands, else anywhere.</summary>
    [Pattern]
    public void FakeRangeMove(float toPlayerRange) {
        if (!Rng.Game.Chance(toPlayerRange)) RangeMove();
        else if (HeroTile is { } tile) mover?.MoveTo(CenterOf(tile));
    }

    [Pattern] public void SetSkillMoveSpeed(float value) => skillMoveSpeed = value;

    [Pattern]
    public void SetSkillMoveSpeedOverTime(float targetValue, float duration) =>
        Tween.Float(Node, () => skillMoveSpeed, SetSkillMoveSpeed, targetValue, duration);

    /// <summary>Straight ahead at <see cref="skillMoveSpeed"/>.</summary>
    [Pattern]
    public void MoveForwardOverTime(float duration) => Tween.Timer(Node, duration).InSteps().OnUpdate(() => StepForward(skillMoveSpeed));

    /// <summary>Straight ahead, as far as the hero is away now. It does not turn to him.</summary>
    [Pattern]
    public void MoveToTargetPos(float duration) {
        if (TargetPlayer is not { } hero || duration <= 0) return;
        float pace = Vector3.Distance(Node.Position, hero.Node.Position) / duration;
        Tween.Timer(Node, duration).InSteps().OnUpdate(() => StepForward(pace));
    }

    private void StepForward(float pace) => Node.Position += Node.Forward * (pace * Time.StepLength);

    [Pattern] public void SetUnMove(bool isUnMove) => this.isUnMove = isUnMove;

    [Pattern] public void FaceToTarget() => FaceHero();

    [Pattern]
    public void FaceToTargetOverTime(float duration) => Tween.Timer(Node, duration).InSteps().OnUpdate(FaceHero);

    /// <summary>Turns by degrees, at once or over a time.</summary>
    [Pattern]
    public void RotateOverTime(float euler, float duration = 0) {
        if (duration <= 0) Node.Turn(0, euler, 0);
        else Tween.Timer(Node, duration).InSteps().OnUpdate(() => Node.Turn(0, Time.StepLength * euler / duration, 0));
    }
}
