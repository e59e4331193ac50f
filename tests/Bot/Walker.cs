using System.Numerics;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bot;

/// <summary>
/// Plays like a careful beginner: stands still to attack, steps aside when something comes near, and walks to the door when the room is
/// done. It holds the arrow keys, as a person would.
/// </summary>
public sealed class Walker {
    private const float LookAhead = 0.75f, BulletReach = 1.7f, EnemyReach = 3.4f, Speed = 8.5f;

    private static readonly Vector2[] ways = [.. Enumerable.Range(0, 8).Select(static i => new Vector2(MathF.Sin(i * MathF.PI / 4), MathF.Cos(i * MathF.PI / 4)))];

    private readonly List<(Vector2 Place, Vector2 Course)> bullets = [];
    private readonly Queue<int> open = new();
    private int[] steps = [];
    private float thinkAt;
    /// <summary>Walking somewhere needs no thought.</summary>
    private bool isOnWay;

    /// <summary>Seconds between two decisions.</summary>
    public float Reaction { get; init; } = 0.16f;

    /// <summary>Once a frame, before the frame.</summary>
    public void Play() {
        if (Time.Now < thinkAt) return;
        isOnWay = false;
        Hold(Choose());
        thinkAt = Time.Now + (isOnWay ? 0.1f : Reaction);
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
        if (LevelManager.instance.levelPass == 1) return Leave(here);
        LookAround();
        float stay = Danger(here, default);
        if (stay < 0.5f) return Sees(hero) ? default : Approach(here);
        var best = Vector2.Zero;
        foreach (var way in ways) {
            if (!IsFree(here + way * 1.6f) || !IsFree(here + way * 0.8f)) continue;
            float danger = Danger(here, way) + 0.15f;
            if (danger < stay) (stay, best) = (danger, way);
        }
        return best;
    }

    /// <summary>Nothing stands between the hero and his target.</summary>
    private static bool Sees(CharacterPlayer hero) {
        if (!hero.enemyTarget.Alive()) return true;
        Vector3 from = hero.Node.Position.Flat(0.5f), way = hero.enemyTarget.Node.Position.Flat(0.5f) - from;
        return !Physics.Ball(from, 0.5f, way, way.Length(), 1u << BattleLayers.Brrier, out _);
    }

    private Vector2 Approach(Vector2 here) {
        var near = EnemyManager.instance.enemyList.Where(static e => e.Alive() && !e.isDead).MinBy(e => Vector2.Distance(here, Flat(e.Node.Position)));
        return near is null ? default : Toward(here, Flat(near.Node.Position));
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
    private static bool IsFree(Vector2 place) => NavGrid.IsFree(Column(place), Row(place));
    private static int Column(Vector2 place) => (int)MathF.Round((place.X + 10) / LevelFloor.TileWidth);
    private static int Row(Vector2 place) => (int)MathF.Round(place.Y / LevelFloor.TileDepth);

    private void LookAround() {
        bullets.Clear();
        foreach (var node in MapManager.instance.trashPool!.Children)
            if (node.ActiveInTree && node.Layer is BattleLayers.BulletEnemy or BattleLayers.BulletGhost && node.Get<BulletBase>() is { } bullet)
                bullets.Add((Flat(node.Position), Flat(node.Forward) * bullet.speed * bullet.speedScale));
    }

    /// <summary>How bad it gets on the way, soon.</summary>
    private float Danger(Vector2 from, Vector2 way) {
        const int Moments = 5;
        float sum = 0;
        for (int i = 1; i <= Moments; i++) {
            float time = LookAhead * i / Moments;
            // It would stop after one decision or two.
            var me = from + way * Speed * MathF.Min(time, 0.4f);
            foreach (var (place, course) in bullets) sum += Near(me, place + course * time, BulletReach) * 2;
            foreach (var enemy in EnemyManager.instance.enemyList) if (enemy.Alive() && !enemy.isDead) sum += Near(me, Flat(enemy.Node.Position), EnemyReach);
        }
        return sum;

        static float Near(Vector2 a, Vector2 b, float reach) => MathF.Max(0, 1 - Vector2.Distance(a, b) / reach);
    }

    private Vector2 Leave(Vector2 here) {
        foreach (var thing in LevelManager.instance.eventGOList) if (thing.Alive()) return Toward(here, Flat(thing.Position));
        float end = (NavGrid.Rows - 1) * LevelFloor.TileDepth;
        return here.Y > end - 1 && MathF.Abs(here.X) < 2 ? Vector2.UnitY : Toward(here, new(0, end));
    }

    /// <summary>Around what stands in the way.</summary>
    private Vector2 Toward(Vector2 here, Vector2 goal) {
        isOnWay = true;
        int columns = NavGrid.Columns, from = Cell(here), to = Cell(goal);
        if (from == to) return Vector2.Normalize(goal - here + new Vector2(0, 1e-3f));
        Measure(to);
        int best = from;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++) {
                int column = from % columns + x, row = from / columns + y;
                if (!NavGrid.IsFree(column, row) || (x != 0 && y != 0 && !(NavGrid.IsFree(column, from / columns) && NavGrid.IsFree(from % columns, row)))) continue;
                if (steps[row * columns + column] < steps[best]) best = row * columns + column;
            }
        var next = new Vector2(best % columns * LevelFloor.TileWidth - 10, best / columns * LevelFloor.TileDepth);
        var way = next - here;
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
                if (!NavGrid.IsFree(column, row) || steps[row * columns + column] != int.MaxValue) continue;
                steps[row * columns + column] = steps[cell] + 1;
                open.Enqueue(row * columns + column);
            }
        }
    }
}
