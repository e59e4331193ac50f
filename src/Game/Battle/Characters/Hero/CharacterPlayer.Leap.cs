namespace Lanternwood.Game;

// Where Alice could leap to.
partial class CharacterPlayer {
    private const float LeapNearest = 8, LeapFarthest = 17, LandingGap = 4.5f, LandingHeight = 0.2f;
    /// <summary>A child's first steps come without leaps.</summary>
    private const int RoomWithoutLeap = 10103;

    private static readonly Vector3[] aroundLanding = [new(0.5f, 0, 0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, -0.5f)];

    private void MarkLeap(CharacterEnemy target, bool isNew) {
        if (isNew && lastTarget.Alive()) lastTarget.CanJump(false);
        if (GameManager.instance.curLevelFloor?.data.Id == RoomWithoutLeap || !canChangeStatus) return;
        if (FSM.stateStack is [FSMStatus.Idle, _, FSMStatus.Idle]) {
            target.CanJump(false);
            return;
        }
        Vector3 from = Node.Position.Flat();
        Vector3 way = from - target.Node.Position.Flat();
        if (Vector3.Distance(Node.Position, target.Node.Position) is > LeapNearest and < LeapFarthest) target.CanJump(true);
        else target.CanJumpAway();
        var body = target.collider.Bounds;
        var center = body.Center.Flat();
        float half = body.Extents.X;
        var landing = center + Space.Normalize(way) * (MathF.Min(LandingGap, Vector3.Distance(center, Node.Position) - half) + half);
        if (IsFree(landing)) lockPot = landing;
        else target.CanJump(false);
    }

    private static bool IsFree(Vector3 landing) {
        bool throughWalls = Has(Skill_Type.THROUGH_WALL);
        bool overWater = Has(Skill_Type.WATER_FLOAT);
        if (LevelFloor.instance.GetFloorByPos(landing) is not { } tile || (tile.haveBarrier && !throughWalls) || (tile.haveWater && !overWater)) return false;
        uint blocks = (throughWalls ? 0 : 1u << BattleLayers.Brrier) | (overWater ? 0 : 1u << BattleLayers.Water);
        if (blocks == 0) return true;
        foreach (var way in aroundLanding) {
            if (Physics.Ray(landing.Flat(LandingHeight), way, way.Length(), blocks, out _)) return false;
        }
        return true;
    }
}
