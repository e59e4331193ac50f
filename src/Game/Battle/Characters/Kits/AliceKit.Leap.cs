using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// The leap: its mark, its landing point, the flight and the landing.
partial class AliceKit {
    private const float LeapNearest = 8;
    private const float LeapFarthest = 17;
    private const float LandingGap = 4.5f;
    private const float ProbeHeight = 0.2f;
    /// <summary>The first tutorial room teaches walking only.</summary>
    private const int RoomWithoutLeap = 10103;
    private const int FirstLeapLesson = 10104;
    private const int LastLeapLesson = 10105;
    private const string LeapClip = "MoveSkill";
    private const float LeapSpeed = 30;
    private const float ShortestLeap = 0.2f;
    private const float LongestLeap = 0.5f;
    /// <summary>The time in the leap's clip at which she lands.</summary>
    private const float ClipLanding = 0.525f;
    private const float PullRadius = 10;
    private const float PulledDistance = 5;
    private const float PullTime = 0.3f;

    private static readonly Vector3[] landingProbes = [new(0.5f, 0, 0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, -0.5f)];
    private static readonly Color canLeap = new(32 / 255f, 209 / 255f, 32 / 255f), cannotLeap = new(1, 0, 0);

    /// <summary>Where the next leap lands.</summary>
    public Vector3 lockPot;
    /// <summary>Shows in the tutorial whether the target is in leaping range.</summary>
    public Line? aliceLine;

    protected override void OnStart() => aliceLine = Node.Find("AliceLine")?.Get<Line>();

    public override void OnTargetChosen(CharacterEnemy target, bool isNew) {
        if (ExTools.HasMethod(Hero.moveSkill, nameof(JumpHack)) is null) return;
        if (isNew && Hero.lastTarget.Alive()) Hero.lastTarget.CanJump(false);
        if (GameManager.instance.curLevelFloor?.data.Id == RoomWithoutLeap || !Hero.canChangeStatus) return;
        if (Hero.FSM.stateStack is [FSMStatus.Idle, _, FSMStatus.Idle]) {
            target.CanJump(false);
            return;
        }
        if (Hero.TargetDistance is > LeapNearest and < LeapFarthest) target.CanJump(true);
        else target.CanJumpAway();
        var landing = LandingPoint(target);
        if (IsFree(landing)) lockPot = landing;
        else target.CanJump(false);
    }

    private Vector3 LandingPoint(CharacterEnemy target) {
        var toHero = Space.Normalize(Node.Position.Flat() - target.Node.Position.Flat());
        var body = target.collider.Bounds;
        var center = body.Center.Flat();
        float gap = MathF.Min(LandingGap, Vector3.Distance(center, Node.Position) - body.Extents.X);
        return center + toHero * (gap + body.Extents.X);
    }

    private static bool IsFree(Vector3 landing) {
        bool throughWalls = Has(Skill_Type.THROUGH_WALL);
        bool overWater = Has(Skill_Type.WATER_FLOAT);
        if (LevelFloor.instance.GetFloorByPos(landing) is not { } tile) return false;
        if ((tile.haveBarrier && !throughWalls) || (tile.haveWater && !overWater)) return false;
        uint blockers = (throughWalls ? 0 : BarrierMask) | (overWater ? 0 : WaterMask);
        if (blockers == 0) return true;
        foreach (var probe in landingProbes) {
            if (Physics.Ray(landing.Flat(ProbeHeight), probe, probe.Length(), blockers, out _)) return false;
        }
        return true;
    }

    /// <summary>Leaps at a target that shows its mark. The strike and the end of the attack are events of the clip.</summary>
    [Operation]
    public void JumpHack() {
        if (Hero.enemyTarget is not { Gone: false } target || !target.CanJump()) return;
        TakeOff().Ease(Ease.Linear).InSteps().OnComplete(() => {
            Land();
            if (!Hero.isDead) UseLandingSkills(target);
        });
    }

    /// <summary>The same flight without the mark and the landing skills.</summary>
    [Operation] public void Bump() => TakeOff().OnComplete(Land);

    private Tween TakeOff() {
        Hero.canChangeStatus = false;
        Hero.FaceTarget();
        Hero.anim?.SetTrigger(LeapClip);
        Hero.collider.Enabled = false;
        float time = Math.Clamp(Vector3.Distance(Node.Position, lockPot) / LeapSpeed, ShortestLeap, LongestLeap);
        Hero.SetAnimSpeedScale(ClipLanding / time);
        return Tween.Position(Node, lockPot, MathF.Max(time - Time.Delta, Time.StepLength));
    }

    private void Land() {
        MusicManager.PlaySoundA("Sound/sound_alice_jump");
        ParticleManager.PlayParticle("fx_role_1_jump", Node.Position, Node.Rotation);
        Hero.SetAnimSpeedScale(1);
        // The flight runs in steps and the clip in frames, so a short leap arrives before its clip does.
        if (Hero.anim?.Current() is { Name: LeapClip } clip && clip.Time * clip.Length < ClipLanding)
            Hero.anim.Play(LeapClip, start: ClipLanding / clip.Length);
        Hero.collider.Enabled = !Hero.isDead;
    }

    private void UseLandingSkills(CharacterEnemy target) {
        if (Has(Skill_Type.JUMP_ATK_INVINCIBLE)) Hero.AdditionTrigger(new(AdditionType.OnceInvincible, 0, duration: 1));
        if (Has(Prop_Item.爱丽丝专属)) Hero.AdditionTrigger(new(AdditionType.Invincible, 0, duration: 0.5f));
        if (target.Alive()) target.CanJump(false);
        if (Has(Skill_Type.JUMP_ATK_BEATBACK)) {
            LeaveArea(EffectType.BEAT_BACK, distance: 3);
            ParticleManager.PlayParticle("fx_role_1_jump_beatback", Node.Position, Node.Rotation);
        }
        if (Has(Skill_Type.JUMP_ATK_DRAG)) PullEnemies();
        if (Has(Skill_Type.JUMP_ATK_SWORDKEE)) LeaveArea(EffectType.SWORDKEE, distance: Hero.atkDis.finalValue - 2);
        if (Has(Skill_Type.ALICE_ELEMENT_POWER) && target.Alive())
            FlyTarget(target.Node, Basis(Skill_Type.ALICE_ELEMENT_POWER) * (Skills.elementSwordNum + 1));
    }

    private void LeaveArea(EffectType effect, float distance) =>
        ObjectPool.GetInstance().GetObj("JumpAtkExtra", Node.Position + Node.Forward * distance, Quaternion.Identity)
            ?.Get<JumpAtkExtraEffect>()?.Init(effect);

    private void PullEnemies() {
        ParticleManager.PlayParticle("fx_role_1_jump_drag", Node.Position, Quaternion.Identity);
        foreach (var enemy in Hero.EnemiesInFan(Node.Position.Flat(0.5f), halfAngle: 180, PullRadius, precision: 240)) {
            if (enemy.isUnMove) continue;
            var place = enemy.Node.Position;
            var goal = Node.Position + Space.Normalize((place - Node.Position).Flat()) * PulledDistance;
            var way = goal.Flat(place.Y) - place;
            float pulled = 0;
            // Bit by bit: one that a pool or a wall holds back would else jump into it in the end.
            Tween.Timer(enemy.UntilGone, PullTime).Ease(Ease.OutQuad).InSteps().OnUpdate(share => {
                enemy.Node.Position += way * (share - pulled);
                pulled = share;
            });
        }
    }

    /// <summary>In the two rooms that teach the leap, a line to the target: green when she would leap, else red.</summary>
    public void DrawAliceJumpLine() {
        if (aliceLine is null || GameManager.instance.curLevelFloor is not { data.Id: FirstLeapLesson or LastLeapLesson } room) return;
        var target = Hero.enemyTarget.OrNone();
        aliceLine.Node.Active = room.isGuide && target is not null && (target.CanJump() || Hero.TargetDistance is > LeapNearest and < LeapFarthest);
        if (!aliceLine.Node.Active) return;
        aliceLine.Points.Clear();
        aliceLine.Points.AddRange(Node.Position.Flat(1), target!.Node.Position.Flat(1));
        aliceLine.StartColor = target.CanJump() ? canLeap : cannotLeap;
        aliceLine.EndColor = aliceLine.StartColor;
    }
}
