namespace Lanternwood.Bot;

/// <summary>
/// Plays like a person: stands still to attack, steps out of the way of what it has noticed, and walks to the door when the room is
/// done. It holds the arrow keys. How well it does so is a matter of practice.
/// </summary>
public sealed class Walker {
    private const float BulletReach = 1.7f, BlastReach = 2.4f, EnemyReach = 3.4f, TrapReach = 1.9f, LineReach = 2.2f, Speed = 8.5f, ChargeSpeed = 14;

    private static readonly Vector2[] ways = [.. Enumerable.Range(0, 8).Select(static i => new Vector2(MathF.Sin(i * MathF.PI / 4), MathF.Cos(i * MathF.PI / 4)))];

    private readonly Rng whims = new(1);
    private readonly List<(Vector2 Place, Vector2 Course, float Reach)> threats = [];
    private readonly List<(Vector2 Start, Vector2 Piece)> lines = [];
    private readonly List<Vector2> traps = [];
    /// <summary>Where traps and the bullets of volleys were a moment ago: only that tells their course.</summary>
    private readonly Dictionary<Node, (Vector2 Place, float Time)> seen = [];
    private readonly Queue<int> open = new();
    private int[] steps = [];
    private float thinkAt;
    /// <summary>Walking somewhere needs no thought.</summary>
    private bool isOnWay;

    /// <summary>Seconds until it has noticed something, and between two decisions.</summary>
    public float Reaction { get; init; } = 0.16f;
    /// <summary>How many seconds ahead it sees where things will be.</summary>
    public float Foresight { get; init; } = 0.8f;
    /// <summary>Danger that it bears for one more attack.</summary>
    public float Greed { get; init; } = 0.5f;
    /// <summary>How often it steps the wrong way.</summary>
    public float Slips { get; init; }
    /// <summary>How often it understands what an enemy is about to do.</summary>
    public float Insight { get; init; } = 0.9f;

    /// <summary>In the first hour with the game.</summary>
    public static Walker Novice => new() { Reaction = 0.42f, Foresight = 0.45f, Greed = 1.4f, Slips = 0.2f, Insight = 0.15f };
    /// <summary>New too, but looks before every step.</summary>
    public static Walker Careful => new() { Reaction = 0.34f, Foresight = 0.55f, Greed = 1, Slips = 0.1f, Insight = 0.35f };
    public static Walker Master => new();

    /// <summary>Once a frame, before the frame.</summary>
    public void Play() {
        if (Time.Now < thinkAt) return;
        isOnWay = false;
        Hold(Choose());
        thinkAt = Time.Now + (isOnWay ? 0.1f : Reaction * whims.Range(0.7f, 1.3f));
    }

    private static void Hold(Vector2 way) {
        Input.Tell(Key.Right, way.X > 0.3f);
        Input.Tell(Key.Left, way.X < -0.3f);
        Input.Tell(Key.Up, way.Y > 0.3f);
        Input.Tell(Key.Down, way.Y < -0.3f);
    }

    public void Rest() => Hold(default);

    private Vector2 Choose() {
        var hero = GameManager.instance.player;
        if (!hero.Alive() || hero.isDead || !LevelFloor.instance.Alive()) return default;
        var here = Flat(hero.Node.Position);
        LookAround();
        if (LevelManager.instance.levelPass == 1) {
            seen.Clear();
            return Leave(here);
        }
        float stay = Danger(here, default);
        if (stay < Greed) return CanAttack(hero) ? default : Approach(here);
        if (whims.Chance(Slips)) return ways[whims.Below(0, ways.Length)];
        var best = Vector2.Zero;
        foreach (var way in ways) {
            if (!IsFree(here + way * 1.6f) || !IsFree(here + way * 0.8f)) continue;
            float danger = Danger(here, way) + 0.15f;
            if (danger < stay) (stay, best) = (danger, way);
        }
        return best;
    }

    /// <summary>Standing here would hit someone, or begin a leap or a sprint that does.</summary>
    private static bool CanAttack(CharacterPlayer hero) {
        if (!hero.enemyTarget.Alive()) return false;
        bool shootsStraight = hero.kit is AlibabaKit or ElsaKit;
        if (hero.TargetDistance <= hero.atkDis.finalValue) return !shootsStraight || Sees(hero, 1u << BattleLayers.Brrier);
        if (!hero.isWalk) return false;
        return hero.kit is BobbyKit ? Sees(hero, 1u << BattleLayers.Brrier | 1u << BattleLayers.Water, radius: 1) : hero.enemyTarget.CanJump();
    }

    /// <summary>Nothing stands between the hero and his target.</summary>
    private static bool Sees(CharacterPlayer hero, uint blockers, float radius = 0.5f) {
        Vector3 from = hero.Node.Position.Flat(0.5f), way = hero.enemyTarget!.Node.Position.Flat(0.5f) - from;
        return !Physics.Ball(from, radius, way, way.Length(), blockers, out _);
    }

    private Vector2 Approach(Vector2 here) {
        var near = EnemyManager.instance.enemyList.Where(static e => e.Alive() && !e.isDead).MinBy(e => Vector2.Distance(here, Flat(e.Node.Position)));
        return near is null ? default : Toward(here, Flat(near.Node.Position));
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
    private static bool IsFree(Vector2 place) => NavGrid.IsFree(Column(place), Row(place));

    /// <summary>Nobody walks into fire or spikes with open eyes.</summary>
    private bool IsSafe(int column, int row) {
        var place = Place(column, row);
        return NavGrid.IsFree(column, row) && !traps.Exists(t => Vector2.Distance(t, place) < TrapReach);
    }

    private static Vector2 Place(int column, int row) => new(column * LevelFloor.TileWidth - 10, row * LevelFloor.TileDepth);
    private static int Column(Vector2 place) => (int)MathF.Round((place.X + 10) / LevelFloor.TileWidth);
    private static int Row(Vector2 place) => (int)MathF.Round(place.Y / LevelFloor.TileDepth);

    /// <summary>What it has noticed: shots on their way, marks on the floor, and enemies about to strike.</summary>
    private void LookAround() {
        threats.Clear();
        traps.Clear();
        foreach (var trap in LevelFloor.instance.Node.GetAllBelow<ObstacleBase>()) {
            var place = Flat(trap.Node.Position);
            traps.Add(place);
            if (CourseOf(trap.Node) is var course && course != default) threats.Add((place, course, TrapReach));
        }
        foreach (var node in MapManager.instance.trashPool!.Children) {
            if (!node.ActiveInTree) continue;
            if (node.Layer is BattleLayers.BulletEnemy or BattleLayers.BulletGhost && node.Get<BulletBase>() is { } bullet) {
                if (Time.Now - bullet.spwanTime < Reaction) continue;
                if (bullet is BulletHigh) threats.Add((Flat(bullet.target), default, BlastReach));
                else if (bullet.speedScale == 0) threats.Add((Flat(node.Position), CourseOf(node), BulletReach));
                else threats.Add((Flat(node.Position), Flat(node.Forward) * bullet.speed * bullet.speedScale, BulletReach));
            }
            else if (node.Get<ExplosionBase>() is { toTag: "Player" }) traps.Add(Flat(node.Position));
            else if (node.Get<BulletBase>() is null) {
                foreach (var member in node.GetAllBelow<BulletController>()) threats.Add((Flat(member.Node.Position), CourseOf(member.Node), BulletReach));
            }
        }
        NoticeMarks();
        NoticeLines();
        foreach (var trap in traps) threats.Add((trap, default, TrapReach));
        foreach (var enemy in EnemyManager.instance.enemyList)
            if (enemy.Alive() && !enemy.isDead && (enemy.isAtking || enemy.isSprint) && whims.Chance(Insight))
                threats.Add((Flat(enemy.Node.Position), Flat(enemy.Node.Forward) * ChargeSpeed, BulletReach));
    }

    /// <summary>Marks on the floor: of strikes, blows, bombs and landings. Those of lobs and fires are counted with their owners.</summary>
    private void NoticeMarks() {
        const float margin = 1.2f;
        foreach (var sprite in Node.AllInScene<Sprite>()) {
            if (sprite.Node is not { Name: "disc", ActiveInTree: true, Parent: { } mark }) continue;
            if (mark.GetAbove<BulletBase>() is not null || mark.GetAbove<ExplosionBase>() is not null) continue;
            threats.Add((Flat(mark.Position), default, mark.Name == "FallPot" ? EnemyReach : mark.Scale.X + margin));
        }
    }

    /// <summary>Beams, and aiming lines that have stopped following the hero.</summary>
    private void NoticeLines() {
        lines.Clear();
        foreach (var enemy in EnemyManager.instance.enemyList) {
            if (!enemy.Alive() || enemy.isAim) continue;
            foreach (var line in enemy.lrs.Concat(enemy.lasers).Where(static line => line.Alive() && line.Node.ActiveInTree)) {
                for (int i = 1; i < line.Points.Count; i++) {
                    var start = Flat(line.Points[i - 1]);
                    var piece = Flat(line.Points[i]) - start;
                    if (piece != default) lines.Add((start, piece));
                }
            }
        }
    }

    /// <summary>Its velocity since the last look; none if that was long ago.</summary>
    private Vector2 CourseOf(Node node) {
        const float memory = 1;
        var place = Flat(node.Position);
        bool isKnown = seen.TryGetValue(node, out var before) && Time.Now - before.Time is > 0 and < memory;
        seen[node] = (place, Time.Now);
        return isKnown ? (place - before.Place) / (Time.Now - before.Time) : default;
    }

    /// <summary>How bad it gets on the way, soon.</summary>
    private float Danger(Vector2 from, Vector2 way) {
        const int Moments = 5;
        float sum = 0;
        for (int i = 1; i <= Moments; i++) {
            float time = Foresight * i / Moments;
            // It would stop after one decision or two.
            var me = from + way * Speed * MathF.Min(time, 0.4f);
            foreach (var (place, course, reach) in threats) sum += Near(me, place + course * time, reach) * 2;
            foreach (var (start, piece) in lines)
                sum += Near(me, start + piece * Math.Clamp(Vector2.Dot(me - start, piece) / piece.LengthSquared(), 0, 1), LineReach) * 3;
            foreach (var enemy in EnemyManager.instance.enemyList) if (enemy.Alive() && !enemy.isDead) sum += Near(me, Flat(enemy.Node.Position), EnemyReach);
        }
        return sum;

        static float Near(Vector2 a, Vector2 b, float reach) => MathF.Max(0, 1 - Vector2.Distance(a, b) / reach);
    }

    private Vector2 Leave(Vector2 here) {
        // An angel's heart comes first in the list, her question mark last.
        var hero = GameManager.instance.player;
        var things = LevelManager.instance.eventGOList.Where(static thing => thing.Alive());
        if ((hero.currentHp < 0.6f * hero.maxHp ? things.FirstOrDefault() : things.LastOrDefault()) is { } wanted) return Toward(here, Flat(wanted.Position));
        float end = (NavGrid.Rows - 1) * LevelFloor.TileDepth;
        return here.Y > end - 1 && MathF.Abs(here.X) < 2 ? Vector2.UnitY : Toward(here, new(0, end));
    }

    /// <summary>Around what stands in the way.</summary>
    private Vector2 Toward(Vector2 here, Vector2 goal) {
        isOnWay = true;
        int columns = NavGrid.Columns, from = Cell(here), to = Cell(goal);
        if (from == to) return Vector2.Normalize(goal - here + new Vector2(0, 1e-3f));
        Measure(to);
        if (steps[from] == int.MaxValue && traps.Count > 0) {
            // There is no other way than through them.
            traps.Clear();
            Measure(to);
        }
        int best = from;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++) {
                int column = from % columns + x, row = from / columns + y;
                if (!IsSafe(column, row) || (x != 0 && y != 0 && !(IsSafe(column, from / columns) && IsSafe(from % columns, row)))) continue;
                if (steps[row * columns + column] < steps[best]) best = row * columns + column;
            }
        var way = Place(best % columns, best / columns) - here;
        // With four keys it first gets in line.
        return best == from ? Vector2.Normalize(goal - here) : new(MathF.Abs(way.X) > 0.35f ? way.X : 0, MathF.Abs(way.Y) > 0.35f ? way.Y : 0);

        int Cell(Vector2 place) => Math.Clamp(Row(place), 0, NavGrid.Rows - 1) * columns + Math.Clamp(Column(place), 0, columns - 1);
    }

    private void Measure(int to) {
        int columns = NavGrid.Columns;
        if (steps.Length != columns * NavGrid.Rows) steps = new int[columns * NavGrid.Rows];
        Array.Fill(steps, int.MaxValue);
        steps[to] = 0;
        open.Enqueue(to);
        while (open.TryDequeue(out int cell)) {
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (0, -1)]) {
                int column = cell % columns + x, row = cell / columns + y;
                if (!IsSafe(column, row) || steps[row * columns + column] != int.MaxValue) continue;
                steps[row * columns + column] = steps[cell] + 1;
                open.Enqueue(row * columns + column);
            }
        }
    }
}
