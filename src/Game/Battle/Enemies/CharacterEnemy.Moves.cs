namespace Lanternwood.Game;

// Patterns that move and turn it.
partial class CharacterEnemy {
    /// <summary>Under this name the running charge is kept.</summary>
    private const string SprintKey = "Sprite";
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
        moveT = Tween.Timer(Node, LongestRun).InSteps().OnUpdate(() => Node.Position += Node.Forward * (Time.StepLength * (mover?.speed ?? 0)));
    }

    /// <summary>speed_seconds_pattern_text: charges straight ahead, then does something.</summary>
    [Pattern]
    public void AtkSprint(string args) {
        Stop();
        var text = new PatternText(args.Replace("(", "").Replace(")", ""));
        float sprintSpeed = text.Number(0);
        string then = text.Inner(2);
        string argument = text.Inner(3);
        isSprint = true;
        var trail = ParticleManager.PlayParticleBySelf(data.type == EnemyType.Boss ? "fx_npc_sprint02" : "fx_npc_sprint01", Node);
        tDic[SprintKey] = Tween.Timer(Node, text.Number(1)).InSteps()
            .OnUpdate(() => mover?.SprintTo(sprintSpeed))
            .OnComplete(AtkEnd)
            .OnKill(() => {
                if (Gone) return;
                trail?.Active = false;
                if (Operations.Find(typeof(CharacterEnemy), then, argument) is { IsPattern: true } pattern) pattern.Invoke(this, argument);
                else lastAtkTime = Time.Now;
            });
    }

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
