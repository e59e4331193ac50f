namespace Lanternwood.Game;

// Ways to get elsewhere without walking, and to be out of reach meanwhile.
partial class CharacterEnemy {
    /// <summary>Seconds before two enemies may come up under the hero again.</summary>
    private const float AmbushGap = 1;
    private const float BossMarkerScale = 1.5f;

    public void WarpTo(Vector3 pos) {
        if (Node.Get<Agent>() is { } agent) agent.Warp(pos);
        else {
            Stop();
            Node.Position = pos;
        }
    }

    [Pattern] public void WarpToCenter(float warnningTime = 0) => WarpAfterWarning(LevelFloor.instance.GetMidPos(), warnningTime);
    [Pattern] public void WarpToRandomFloor(float warnningTime = 0) => WarpAfterWarning(FindPathByFloor(), warnningTime);

    /// <summary>At once, or after a marker has stood there for a time.</summary>
    private void WarpAfterWarning(Vector3 destination, float warnningTime) {
        if (warnningTime <= 0) {
            WarpTo(destination);
            return;
        }
        var marker = LandingMarker.Show(destination);
        Tween.Timer(Node, warnningTime).OnComplete(() => WarpTo(destination)).OnKill(() => LandingMarker.Hide(marker));
    }

    /// <summary>
    /// seconds_clip[_toCorner][_toHero]: is gone for a time, then plays the clip somewhere else. A marker warns for the last 0.5 s
    /// if the time is a whole number of steps.
    /// </summary>
    [TextPattern("number_name[_flag[_flag]]")]
    public void DisableMove(string args) {
        const float warning = 0.5f, markerScale = 1.3f, markerStays = 0.3f;
        var text = new PatternText(args);
        float duration = text.Number(0);
        var destination = NextHidingPlace(toCorner: text.Flag(2, false), toHeroTile: text.Flag(3, false));
        Node.Active = false;
        WarpTo(destination);
        Node? marker = null;
        float markerTime = duration - warning;
        bool fallsOnStep = markerTime >= 0 && MathF.Abs(MathF.IEEERemainder(markerTime, Time.StepLength)) < 1e-4f;
        if (fallsOnStep) Tween.Timer(this, markerTime + Time.StepLength).InSteps().OnComplete(() => marker = LandingMarker.Show(Node.Position, markerScale));
        Tween.Timer(this, duration + markerStays).OnKill(() => LandingMarker.Hide(marker));
        Tween.Timer(this, duration).InSteps().OnComplete(() => {
            Node.Active = true;
            if (isDead) return;
            FaceHero();
            anim?.Play(text[1]);
        });
    }

    private Vector3 NextHidingPlace(bool toCorner, bool toHeroTile) {
        if (toCorner) {
            var corner = LevelFloor.instance.GetPosByCorner((Corner)nextMovePos);
            nextMovePos = nextMovePos % 4 + 1;
            return corner;
        }
        var enemies = EnemyManager.instance;
        if (!toHeroTile || Time.Now - enemies.lastSkillTime <= AmbushGap || HeroTile is not { } tile) return FindPathByFloor();
        enemies.lastSkillTime = Time.Now;
        return CenterOf(tile);
    }

    /// <summary>seconds_speed_clip_awaySeconds_landingClip: rises out of reach, then goes on as <see cref="DisableMove"/>.</summary>
    [TextPattern("number_number_name_number_name")]
    public void FlyMove(string args) {
        var text = new PatternText(args);
        var step = Vector3.UnitY * (text.Number(1) * Time.StepLength);
        Log.Message(FSMAI.curStatus.ToString());
        collider.Enabled = false;
        anim?.Play(text[2]);
        bool hadBar = hpController is { Node.Active: true };
        hpController?.Node.Active = false;
        Tween.Timer(this, text.Number(0)).InSteps()
            .OnUpdate(() => model?.LocalPosition += step)
            .OnComplete(() => {
                if (!isDead) DisableMove($"{text[3]}_{text[4]}");
            })
            .OnKill(() => {
                if (Gone) return;
                model?.LocalPosition = Vector3.Zero;
                if (isDead) return;
                hpController?.Node.Active = hadBar;
                collider.Enabled = true;
            });
    }

    /// <summary>seconds_attack_toRandomTile: jumps onto the hero or anywhere; the attack's clip is fitted to the jump.</summary>
    [TextPattern("number_int_flag")]
    public void JumpMove(string args) {
        var text = new PatternText(args);
        float duration = text.Number(0);
        var destination = text.Flag(2) || TargetPlayer is not { } hero ? FindPathByFloor() : hero.Node.Position;
        if (duration > 0) {
            float length = ExTools.GetAnimLength(anim, "Atk" + text.Int(1));
            if (length == 0) return;
            anim!.SetFloat("AtkSpd" + text.Int(1), length / duration);
        }
        var marker = LandingMarker.Show(destination, data.type == EnemyType.Boss ? BossMarkerScale : 1);
        Node.LookAt(destination);
        collider.Enabled = false;
        moveT = Tween.Position(Node, destination, duration).InSteps().For(this).OnKill(() => {
            LandingMarker.Hide(marker);
            if (!Gone && !isDying) collider.Enabled = true;
        });
    }

    /// <summary>Lifts the whole enemy; <see cref="NormalizePos"/> puts it down again.</summary>
    [Pattern]
    public void FlyUp(float speed, float duration) =>
        Tween.Timer(Node, duration).InSteps().OnUpdate(() => Node.Position += Vector3.UnitY * (speed * Time.StepLength));

    [Pattern] public void NormalizePos() => Node.Position = Node.Position.Flat();
    [Pattern] public void NormalizeRotate() => Node.Euler = Node.Euler with { X = 0 };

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
        canSelect = false;
    }

    [Pattern]
    public void Appear() {
        canSelect = true;
        model?.Active = true;
        collider.Enabled = true;
        hpController?.Node.Active = true;
    }
}
