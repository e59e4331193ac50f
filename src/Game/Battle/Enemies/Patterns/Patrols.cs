namespace Lanternwood.Game;

/// <summary>Courses that an enemy keeps by itself, without its mover.</summary>
internal sealed class Patrols(CharacterEnemy enemy) {
    private const uint WallMask = 1 << BattleLayers.Default;

    private Node Node => enemy.Node;

    /// <summary>To the room's middle, then up and down its length.</summary>
    public void UpAndDown(float pace, float duration) {
        const float wallDistance = 6, arrival = 0.5f;
        float step = pace * Time.StepLength;
        var center = new Vector3(0, 0, LevelFloor.instance.rowCount * LevelFloor.Stretch);
        var beginDir = Node.Position.Z > center.Z ? -Vector3.UnitZ : Vector3.UnitZ;
        var dir = Vector3.UnitZ;
        bool isCenter = false;
        Unmovable(Tween.Timer(enemy.UntilStopped, duration).InSteps()).OnUpdate(() => {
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
            Node.Position = Node.Position.Flat() + dir * step;
        });
    }

    /// <summary>Along the walls, counter-clockwise, then across to the near left corner. That ends a spin.</summary>
    public void AlongWalls(float pace, int laps) {
        const float lapDistance = 7, shortestLap = 1;
        var tarGetPot = LevelFloor.instance.GetPosByCorner(Corner.FarRight);
        float arriveTime = Time.Never;
        int curRoundNum = 0;
        var loop = Unmovable(Tween.Timer(enemy.UntilStopped, float.PositiveInfinity).InSteps());
        loop.OnUpdate(() => {
            if (Vector3.Distance(Node.Position, tarGetPot) <= lapDistance && Time.Now - arriveTime > shortestLap) {
                if (curRoundNum >= laps) {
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
        bool baseIsUnMove = enemy.isUnMove;
        Tween.Position(Node, corner, Vector3.Distance(Node.Position, corner) / pace).Ease(Ease.Linear).InSteps().OnKill(() => {
            enemy.isUnMove = baseIsUnMove;
            if (enemy.Gone || !enemy.tDic.Remove(Blows.SpinKey, out var spin)) return;
            spin.Kill();
            enemy.AtkEnd();
            enemy.Stop();
        });
    }

    /// <summary>Sideways around the hero, left or right by chance.</summary>
    public void AroundHero(float duration, float pace) {
        int symbol = Rng.Game.Range(-1, 1) > 0 ? 1 : -1;
        float step = symbol * pace * Time.StepLength;
        Tween.Timer(enemy.UntilStopped, duration).InSteps().OnUpdate(() => {
            Node.Position += Node.Right * step;
            enemy.FaceToTarget();
        });
    }

    /// <summary>Nothing pushes it while the tween runs.</summary>
    private Tween Unmovable(Tween tween) {
        bool baseIsUnMove = enemy.isUnMove;
        enemy.isUnMove = true;
        return tween.OnKill(() => enemy.isUnMove = baseIsUnMove);
    }

    private bool SeesWall(Vector3 direction, float distance) {
        float radius = (enemy.collider as CapsuleCollider)?.Radius ?? 0;
        return Physics.Ray(Node.Position + enemy.collider.Center, direction, radius + distance, WallMask, out _);
    }
}
