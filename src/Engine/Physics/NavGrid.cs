namespace Lanternwood.Engine;

/// <summary>
/// The room's floor as free and blocked cells. For each cell that somebody walks to, the distances from everywhere are kept,
/// so that a whole crowd after one hero shares one search.
/// </summary>
public static class NavGrid {
    private static readonly PriorityQueue<int, float> open = new();
    private static readonly Stack<float[]> spare = new();
    private static Vector2 origin, size;
    private static bool[] free = [];
    private static int[] regions = [];
    private static float[]?[] distances = [];

    public static int Columns { get; private set; }
    public static int Rows { get; private set; }
    /// <summary>Grows with every change, so that agents look at their way again.</summary>
    internal static int Changes { get; private set; }

    public static void Clear() => Build(0, 0, default, Vector2.One, static (_, _) => false);

    /// <param name="firstCell">x and z of the middle of column 0, row 0.</param>
    /// <param name="isFree">Asked with column and row.</param>
    public static void Build(int columns, int rows, Vector2 firstCell, Vector2 cellSize, Func<int, int, bool> isFree) {
        (Columns, Rows, origin, size) = (columns, rows, firstCell, cellSize);
        int count = columns * rows;
        spare.Clear();
        free = new bool[count];
        regions = new int[count];
        distances = new float[count][];
        for (int i = 0; i < count; i++) free[i] = isFree(i % columns, i / columns);
        Changed();
    }

    public static bool IsFree(int column, int row) => column >= 0 && row >= 0 && column < Columns && row < Rows && free[row * Columns + column];

    public static void SetFree(int column, int row, bool isFree) {
        if (column < 0 || row < 0 || column >= Columns || row >= Rows || IsFree(column, row) == isFree) return;
        free[row * Columns + column] = isFree;
        Changed();
    }

    private static void Changed() {
        Changes++;
        for (int i = 0; i < distances.Length; i++) {
            if (distances[i] is { } old) spare.Push(old);
            distances[i] = null;
        }
        // Cells that are joined by a way share the number of their region.
        Array.Clear(regions);
        for (int i = 0, region = 0; i < free.Length; i++) {
            if (!free[i] || regions[i] != 0) continue;
            float[] from = DistancesTo(i);
            region++;
            for (int j = 0; j < free.Length; j++) {
                if (from[j] < float.MaxValue) regions[j] = region;
            }
        }
    }

    internal static Vector2 Middle(int cell) => origin + size * new Vector2(cell % Columns, cell / Columns);

    /// <summary>The cell of a place, -1 off the grid.</summary>
    internal static int CellAt(Vector2 place) {
        var at = (place - origin) / size + new Vector2(0.5f);
        return at.X >= 0 && at.Y >= 0 && at.X < Columns && at.Y < Rows ? (int)at.Y * Columns + (int)at.X : -1;
    }

    /// <summary>The free cell nearest to a place, in one region if a cell of it is given; -1 if there is none.</summary>
    internal static int Nearest(Vector2 place, int inRegionOf = -1) {
        int at = CellAt(place);
        if (at >= 0 && free[at] && (inRegionOf < 0 || regions[at] == regions[inRegionOf])) return at;
        int best = -1;
        float least = float.MaxValue;
        for (int i = 0; i < free.Length; i++) {
            if (!free[i] || (inRegionOf >= 0 && regions[i] != regions[inRegionOf])) continue;
            float distance = Vector2.DistanceSquared(place, Middle(i));
            if (distance < least) {
                least = distance;
                best = i;
            }
        }
        return best;
    }

    /// <summary>The middles of the cells on the shortest path to a place, or as near to it as one can walk; x and z.</summary>
    public static List<Vector2> Path(Vector2 from, Vector2 to) {
        int cell = Nearest(from);
        if (cell < 0) return [];
        int goal = Nearest(to, inRegionOf: cell);
        List<Vector2> path = [Middle(cell)];
        for (int next = Next(cell, goal); next != cell; next = Next(cell, goal)) {
            cell = next;
            path.Add(Middle(cell));
        }
        return path;
    }

    /// <summary>The next cell on the shortest way; the goal itself at its end.</summary>
    internal static int Next(int from, int goal) {
        float[] toGoal = DistancesTo(goal);
        int best = from;
        int column = from % Columns;
        int row = from / Columns;
        float least = toGoal[from];
        for (int side = 0; side < 8; side++) {
            if (!TryNeighbour(column, row, side, out int next, out float length)
                || toGoal[next] + length > least + 1e-3f
                || toGoal[next] >= toGoal[best])
                continue;
            best = next;
        }
        return best;
    }

    /// <summary>Dijkstra's algorithm from the goal outwards; kept until the grid changes.</summary>
    private static float[] DistancesTo(int goal) {
        if (distances[goal] is { } ready) return ready;
        float[] toGoal = spare.TryPop(out float[]? used) ? used : new float[free.Length];
        distances[goal] = toGoal;
        Array.Fill(toGoal, float.MaxValue);
        toGoal[goal] = 0;
        open.Enqueue(goal, 0);
        while (open.TryDequeue(out int cell, out float distance)) {
            if (distance > toGoal[cell]) continue;
            for (int side = 0; side < 8; side++) {
                if (!TryNeighbour(cell % Columns, cell / Columns, side, out int next, out float length) || distance + length >= toGoal[next])
                    continue;
                toGoal[next] = distance + length;
                open.Enqueue(next, toGoal[next]);
            }
        }
        return toGoal;
    }

    /// <summary>One of the eight neighbours; a diagonal one only if it cuts no blocked corner.</summary>
    private static bool TryNeighbour(int column, int row, int side, out int next, out float length) {
        int x = side switch { 0 or 4 or 5 => 1, 1 or 6 or 7 => -1, _ => 0 };
        int y = side switch { 2 or 4 or 6 => 1, 3 or 5 or 7 => -1, _ => 0 };
        next = (row + y) * Columns + column + x;
        length = (size * new Vector2(x, y)).Length();
        return IsFree(column + x, row + y) && (side < 4 || (IsFree(column + x, row) && IsFree(column, row + y)));
    }

    /// <summary>Whether something of a width can go straight without touching a blocked cell.</summary>
    internal static bool IsClear(Vector2 from, Vector2 to, float radius) {
        // A little less than it needs, or whoever leans on a wall sees no way along it; and never wider than a lane of cells.
        radius = MathF.Min(radius * 0.95f, MathF.Min(size.X, size.Y) * 0.45f);
        var offset = to - from;
        float length = offset.Length();
        var lane = new Outline {
            Center = (from + to) / 2,
            AxisX = length > 1e-4f ? offset / length : Vector2.UnitX,
            HalfSize = new(length / 2, 0),
            Radius = radius,
        };
        var reach = new Vector2(radius);
        Vector2 low = (Vector2.Min(from, to) - reach - origin) / size + new Vector2(0.5f);
        Vector2 high = (Vector2.Max(from, to) + reach - origin) / size + new Vector2(0.5f);
        for (int row = Math.Max((int)low.Y, 0); row <= Math.Min((int)high.Y, Rows - 1); row++) {
            for (int column = Math.Max((int)low.X, 0); column <= Math.Min((int)high.X, Columns - 1); column++) {
                if (free[row * Columns + column]) continue;
                var cell = new Outline { Center = Middle(row * Columns + column), AxisX = Vector2.UnitX, HalfSize = size / 2 };
                if (lane.SignedDistance(cell, out _) < 0) return false;
            }
        }
        return true;
    }
}
