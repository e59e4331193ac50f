namespace Lanternwood.Game;

// Courses that it keeps by itself, without its mover.
partial class CharacterEnemy {
    private float BodyRadius => (collider as CapsuleCollider)?.Radius ?? 0;

    /// <summary>degrees_seconds: turns on the spot.</summary>
    [TextPattern("number_number")]
    public void ChangeRotate(string args) {
        var text = new PatternText(args);
        float degrees = text.Number(0);
        float turned = 0;
        if (text.Number(1) == 0) Node.Turn(0, degrees, 0);
        else Tween.Timer(Node, text.Number(1)).OnUpdate(TurnTo);

        void TurnTo(float progress) {
            Node.Turn(0, degrees * progress - turned, 0);
            turned = degrees * progress;
        }
    }

    /// <summary>speed_seconds: goes to the room's middle, then up and down its length.</summary>
    [TextPattern("number_number")]
    public void LinearRepeatMove(string args) {
        const float wallDistance = 6, arrival = 0.5f;
        var text = new PatternText(args);
        float step = text.Number(0) * Time.StepLength;
        var center = new Vector3(0, 0, LevelFloor.instance.rowCount * LevelFloor.Stretch);
        var beginDir = Node.Position.Z > center.Z ? -Vector3.UnitZ : Vector3.UnitZ;
        var dir = Vector3.UnitZ;
        bool isCenter = false;
        Unmovable(Tween.Timer(Node, text.Number(1)).InSteps()).OnUpdate(() => {
            if (isCenter) {
                if (SeesWall(Vector3.UnitZ, wallDistance)) dir = -Vector3.UnitZ;
                if (SeesWall(-Vector3.UnitZ, wallDistance)) dir = Vector3.UnitZ;
            }
            else if (Vector3.Distance(Node.Position, center) < arrival) {
                Node.Position = center;
                isCenter = true;
                dir = beginDir;
            }
            else dir = Space.Normalize(center - Node.Position);
            Node.Position = new Vector3(center.X, 0, Node.Position.Z) + dir * step;
        });
    }

    /// <summary>speed_laps: runs along the walls, counter-clockwise, then across to the near left corner. That ends a spin.</summary>
    [TextPattern("number_int")]
    public void MoveAround(string args) {
        const float lapDistance = 7, shortestLap = 1;
        var text = new PatternText(args);
        float pace = text.Number(0);
        var tarGetPot = LevelFloor.instance.GetPosByCorner(Corner.FarRight);
        float arriveTime = 0;
        int curRoundNum = 0;
        var loop = Unmovable(Tween.Timer(Node, float.PositiveInfinity).InSteps());
        loop.OnUpdate(() => {
            if (Vector3.Distance(Node.Position, tarGetPot) <= lapDistance && Time.Now - arriveTime > shortestLap) {
                if (curRoundNum >= text.Int(1)) {
                    loop.Kill();
                    LeaveWalls(pace);
                    return;
                }
                curRoundNum++;
                arriveTime = Time.Now;
            }
            FollowWalls(pace * Time.StepLength);
        });
    }

    private void FollowWalls(float step) {
        const float wallDistance = 3.5f;
        bool hasWall = false;
        for (int side = 0; side < 4; side++) {
            if (!SeesWall(Space.Heading(side * 90), wallDistance)) continue;
            Node.Position += Space.Heading((side - 1) * 90) * step;
            hasWall = true;
        }
        if (!hasWall) Node.Position += Vector3.UnitX * step;
    }

    private void LeaveWalls(float pace) {
        var corner = LevelFloor.instance.GetPosByCorner(Corner.NearLeft);
        bool baseIsUnMove = isUnMove;
        Tween.Position(Node, corner, Vector3.Distance(Node.Position, corner) / pace).Ease(Ease.Linear).InSteps().OnKill(() => {
            isUnMove = baseIsUnMove;
            if (Gone || !tDic.Remove(SpinKey, out var spin)) return;
            spin.Kill();
            AtkEnd();
            Stop();
        });
    }

    /// <summary>seconds_speed: circles the hero sideways, left or right by chance.</summary>
    [TextPattern("number_number")]
    public void Glissade(string args) {
        var text = new PatternText(args);
        int symbol = Rng.Game.Range(-1, 1) > 0 ? 1 : -1;
        float step = symbol * text.Number(1) * Time.StepLength;
        Tween.Timer(Node, text.Number(0)).InSteps().OnUpdate(() => {
            Node.Position += Node.Right * step;
            FaceHero();
        });
    }

    /// <summary>Nothing pushes it while the tween runs.</summary>
    private Tween Unmovable(Tween tween) {
        bool baseIsUnMove = isUnMove;
        isUnMove = true;
        return tween.OnKill(() => isUnMove = baseIsUnMove);
    }

    private bool SeesWall(Vector3 direction, float distance) =>
        Physics.Ray(Node.Position + collider.Center, direction, BodyRadius + distance, WallMask, out _);
}
