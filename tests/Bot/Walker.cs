using static Lanternwood.Bot.Lookout;

namespace Lanternwood.Bot;

/// <summary>
/// Plays like a person: stands still to attack, steps out of the way of what it has noticed, and walks to the door when the room is
/// done. It holds the arrow keys. How well it does so is a matter of practice.
/// </summary>
public sealed class Walker {
    private const float TrapReach = 1.9f, HeroRadius = 0.6f, Patience = 4, LongestDodging = 15;
    /// <summary>Seconds of attacks that hurt nobody, after which it tries another place.</summary>
    private const float LongestMissing = 20;
    /// <summary>Of the room that it likes to have between itself and a threat.</summary>
    private const float Margin = 0.7f;
    /// <summary>Seconds between two places of a path that it thinks through.</summary>
    private const float PathStep = 0.05f;

    /// <summary>Seconds for which it may step aside.</summary>
    private static readonly float[] strides = [0.2f, 0.45f, 0.9f];
    private static readonly Vector2[] ways = [.. Enumerable.Range(0, 8).Select(static i => new Vector2(MathF.Sin(i * MathF.PI / 4), MathF.Cos(i * MathF.PI / 4)))];

    private readonly Rng whims = new(1);
    private readonly Lookout lookout;
    private readonly List<Vector2> path = [];
    private readonly Queue<int> open = new();
    private int[] steps = [];
    private float thinkAt;
    /// <summary>When the enemies last lost health, and how much they have.</summary>
    private float progressAt;
    private long enemyHealth;
    /// <summary>Walking somewhere needs no thought.</summary>
    private bool isOnWay;

    public Walker() => lookout = new(this, whims);

    /// <summary>Seconds until it has noticed something, and between two decisions.</summary>
    public float Reaction { get; init; } = 0.16f;
    /// <summary>How many seconds ahead it sees where things will be.</summary>
    public float Foresight { get; init; } = 0.8f;
    /// <summary>Danger that it bears for one more attack.</summary>
    public float Greed { get; init; } = 0.3f;
    /// <summary>Units that it keeps between itself and an enemy, beyond what it keeps from a shot.</summary>
    public float Wariness { get; init; } = 1.2f;
    /// <summary>It does not stay in front of a boss who attacks, even with a hero who must come close.</summary>
    public bool KnowsBosses { get; init; } = true;
    /// <summary>How often it steps the wrong way.</summary>
    public float Slips { get; init; }
    /// <summary>How often it understands what an enemy is about to do.</summary>
    public float Insight { get; init; } = 0.9f;
    /// <summary>How often it knows what a skill card is worth.</summary>
    public float Knowledge { get; init; } = 1;

    /// <summary>In the first hour with the game.</summary>
    public static Walker Novice => new() { Reaction = 0.42f, Foresight = 0.45f, Greed = 0.6f, Wariness = 0.4f, Slips = 0.2f, Insight = 0.15f, KnowsBosses = false, Knowledge = 0 };
    /// <summary>New too, but looks before every step.</summary>
    public static Walker Careful => new() { Reaction = 0.34f, Foresight = 0.55f, Greed = 0.5f, Wariness = 0.6f, Slips = 0.1f, Insight = 0.35f, KnowsBosses = false };
    /// <summary>Most people after some evenings: half a second from seeing to stepping, and errors of aim and judgement.</summary>
    public static Walker Average => new() { Reaction = 0.32f, Foresight = 0.5f, Greed = 0.55f, Wariness = 0.5f, Slips = 0.15f, Insight = 0.25f, KnowsBosses = false, Knowledge = 0.5f };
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
        lookout.Look();
        NoteProgress();
        float least = Danger(here, default, 0, hero.speed);
        // An enemy behind cover may be reached only through danger: in the end it takes the risk.
        float daring = MathF.Max(0, Time.Now - progressAt - LongestDodging) * 0.2f;
        if (least < Greed + daring) {
            if (LevelManager.instance.levelPass == 1) {
                lookout.Forget();
                return Leave(here);
            }
            if (!CanAttack(hero)) return Advance(here, hero.speed);
            // Shots leave beside the hero, and may catch on a corner that the bot sees past.
            if (Time.Now - progressAt > LongestMissing && whims.Chance(0.2f)) return ways[whims.Below(0, ways.Length)];
            if (hero.enemyTarget!.ContainsBuff(AdditionType.ThornsUp) && whims.Chance(Insight)) return HoldFire(here, hero.speed);
            return default;
        }
        if (whims.Chance(Slips)) return ways[whims.Below(0, ways.Length)];
        var best = Vector2.Zero;
        foreach (var way in ways) {
            foreach (float stride in strides) {
                // It cannot stop before its next decision.
                float danger = Danger(here, way, MathF.Max(stride, Reaction), hero.speed) + Narrowness(path[^1]) + 0.05f * stride;
                if (danger < least) (least, best) = (danger, way);
            }
        }
        return best;
    }

    private void NoteProgress() {
        long health = EnemyManager.instance.enemyList.Sum(static enemy => (long)enemy.currentHp);
        bool isNewRoom = enemyHealth == 0 && health > 0;
        if (health < enemyHealth || isNewRoom) progressAt = Time.Now;
        enemyHealth = health;
    }

    /// <summary>He attacks whenever he stands, so he walks.</summary>
    private Vector2 HoldFire(Vector2 here, float speed) => ways.MinBy(way => Danger(here, way, strides[0], speed) + Narrowness(path[^1]));

    /// <summary>It waits for a safe moment, but not for ever.</summary>
    private Vector2 Advance(Vector2 here, float speed) {
        var onward = Approach(here);
        if (onward == default || Time.Now - progressAt > Patience) return onward;
        return Danger(here, Vector2.Normalize(onward), strides[0], speed) < Greed ? onward : default;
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

    private static bool IsFree(Vector2 place) => NavGrid.IsFree(Column(place), Row(place));

    /// <summary>Nobody walks into fire or spikes with open eyes.</summary>
    private bool IsSafe(int column, int row) {
        var place = Place(column, row);
        return NavGrid.IsFree(column, row) && !lookout.Traps.Exists(t => Vector2.Distance(t, place) < TrapReach);
    }

    private static Vector2 Place(int column, int row) => new(column * LevelFloor.TileWidth - 10, row * LevelFloor.TileDepth);
    private static int Column(Vector2 place) => (int)MathF.Round((place.X + 10) / LevelFloor.TileWidth);
    private static int Row(Vector2 place) => (int)MathF.Round(place.Y / LevelFloor.TileDepth);

    /// <summary>How bad it gets if it walks so long and then stands: about 1 for each thing that would hit it, more if that is soon.</summary>
    private float Danger(Vector2 from, Vector2 way, float stride, float speed) {
        path.Clear();
        for (float time = PathStep; time <= Foresight; time += PathStep) {
            if (time <= stride) from = Slide(from, way * (speed * PathStep));
            path.Add(from);
        }
        float sum = 0;
        foreach (var threat in lookout.Threats) {
            float worst = 0;
            float total = 0;
            for (int i = 0; i < path.Count; i++) {
                float time = (i + 1) * PathStep;
                float depth = 1 - (threat.Distance(path[i], time) - HeroRadius) / Margin;
                if (depth <= 0) continue;
                float danger = (depth < 1 ? depth * depth : 1 + 0.1f * depth) * (1.3f - 0.5f * time / Foresight);
                worst = MathF.Max(worst, danger);
                total += danger;
            }
            // The sum tells how soon it gets out of what it stands in.
            sum += threat.Weight * (worst + 0.3f * total / path.Count);
        }
        return sum;
    }

    /// <summary>One step, along a wall if it meets one.</summary>
    private static Vector2 Slide(Vector2 from, Vector2 step) {
        if (HasRoom(from + step with { Y = 0 }, new(MathF.Sign(step.X), 0))) from.X += step.X;
        if (HasRoom(from + step with { X = 0 }, new(0, MathF.Sign(step.Y)))) from.Y += step.Y;
        return from;

        static bool HasRoom(Vector2 place, Vector2 way) {
            var front = place + way * HeroRadius;
            var side = new Vector2(way.Y, way.X) * (HeroRadius * 0.7f);
            return IsFree(front + side) && IsFree(front - side);
        }
    }

    /// <summary>A little for each way that is shut from here: it does not like to be cornered.</summary>
    private static float Narrowness(Vector2 place) {
        float sum = 0;
        foreach (var way in ways) sum += IsFree(place + way * 2.5f) ? 0 : 0.03f;
        return sum;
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
        if (steps[from] == int.MaxValue && lookout.Traps.Count > 0) {
            // There is no other way than through them.
            lookout.Traps.Clear();
            Measure(to);
        }
        int best = from;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++) {
                int column = from % columns + x, row = from / columns + y;
                if (!IsSafe(column, row) || (x != 0 && y != 0 && !(IsSafe(column, from / columns) && IsSafe(from % columns, row)))) continue;
                if (steps[row * columns + column] < steps[best]) best = row * columns + column;
            }
        // On water, which bears only some heroes, it knows no way, and feels its own around a pillar.
        if (best == from && whims.Chance(0.3f)) return ways[whims.Below(0, ways.Length)];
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
