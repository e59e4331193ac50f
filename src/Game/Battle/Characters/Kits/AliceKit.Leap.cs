using static Lanternwood.Game.RunBook;

namespace Lanternwood.Game;

// The leap: its mark and its landing point.
partial class AliceKit {
    private const float LeapNearest = 8;
    private const float LeapFarthest = 17;
    private const float LandingGap = 4.5f;
    private const float ProbeHeight = 0.2f;
    /// <summary>The first tutorial room teaches walking only.</summary>
    private const int RoomWithoutLeap = 10103;

    private static readonly Vector3[] landingProbes = [new(0.5f, 0, 0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, -0.5f)];

    /// <summary>Where the next leap lands.</summary>
    public Vector3 lockPot;
    /// <summary>Shows in the tutorial whether the target is in leaping range.</summary>
    public Line? aliceLine;

    protected override void OnStart() => aliceLine = Node.Find("AliceLine")?.Get<Line>();

    public override void OnTargetChosen(CharacterEnemy target, bool isNew) {
        if (ExTools.HasMethod(Hero.moveSkill, "JumpHack") is null) return;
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
}
