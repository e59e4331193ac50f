namespace Lanternwood.Game;

// What stands where. Places are in the world.
partial class LevelFloor {
    private int Rows => floorArr.GetLength(0);

    public (int row, int col) GetIdxByPos(Vector3 pos) => ((int)((pos.Z + 1) / Stretch * 0.5f), (int)((pos.X + 1 + 10) * 0.5f));

    /// <summary>None beside the field.</summary>
    public Floor? GetFloorByPos(Vector3 pos) {
        var (row, col) = GetIdxByPos(pos);
        return row >= 0 && row < Rows && col >= 0 && col < Columns ? floorArr[row, col] : null;
    }

    public Vector3 GetPosByValue(int row, int col) => new(col * TileWidth - 10, 0, row * TileWidth * Stretch);
    public Floor? GetFloorByValue(int x, int y) => x < 0 || y < 0 || y > Columns || x > rowCount ? null : GetFloorByPos(GetPosByValue(x, y));

    public Vector3 GetPosByCorner(Corner type) {
        bool isRight = type is Corner.FarRight or Corner.NearRight;
        bool isFar = type is Corner.FarLeft or Corner.FarRight;
        return new(isRight ? 10 : -9, 0, isFar ? (Rows - 1) * TileWidth * Stretch : Stretch);
    }

    public Vector3 GetMidPos() => new(0, 0, Rows / 2 * TileWidth * Stretch);
    public Vector3 GetMidTopPos(int offsetY) => new(0, 0, (Rows - offsetY) * TileWidth * Stretch);

    /// <summary>Free tiles in a square around one, itself left out.</summary>
    public List<Floor> GetFloorAround(Floor tile, int Num) {
        var around = new List<Floor>();
        for (int row = Math.Max(tile.row - Num, 0); row <= Math.Min(tile.row + Num, rowCount - 1); row++) {
            for (int col = Math.Max(tile.col - Num, 0); col <= Math.Min(tile.col + Num, Columns - 1); col++) {
                var other = floorArr[row, col];
                if (other != tile && !other.CheckBarrier()) around.Add(other);
            }
        }
        return around;
    }

    public Floor? GetRandomFloor() => Rows == 0 ? null : ExTools.Random(GetFloorAround(floorArr[0, 0], Rows));

    public FloorState[,] GetFloorState() => OfTiles(static tile => tile.CheckState());
    public bool[,] GetFloorBrrierState() => OfTiles(static tile => tile.CheckBarrier());
    public bool GetFloorBrrierState(int x, int y) => floorArr[x, y].CheckBarrier();

    private T[,] OfTiles<T>(Func<Floor, T> ask) {
        var answers = new T[Rows, Columns];
        for (int row = 0; row < Rows; row++)
            for (int col = 0; col < Columns; col++) answers[row, col] = ask(floorArr[row, col]);
        return answers;
    }
}
