namespace Lanternwood.Game;

/// <summary>A grid as a record: its elements row by row and the length of a row.</summary>
public sealed class Array2SaveBridge<T> {
    [Saved] private T[]? arrayValue;
    [Saved] private int ySize;

    public Array2SaveBridge() { }
    public Array2SaveBridge(int _xSize, int _ySize) => RenewCapicity(_xSize, _ySize);
    public Array2SaveBridge(T[,] vs) {
        arrayValue = [.. vs.Cast<T>()];
        if (arrayValue.Length > 0) ySize = vs.GetLength(1);
    }

    public static implicit operator Array2SaveBridge<T>(T[,] vs) => new(vs);

    public int XSize => ySize == 0 ? 0 : arrayValue!.Length / ySize;
    public int YSize => ySize;

    public T this[int key1, int key2] {
        get => arrayValue![key1 * ySize + key2];
        set => arrayValue![key1 * ySize + key2] = value;
    }

    /// <summary>An empty grid of this size; the old one is dropped.</summary>
    public void RenewCapicity(int _xSize, int _ySize) {
        ySize = _ySize;
        arrayValue = new T[_xSize * _ySize];
    }

    public T[,] CloneToArray2() {
        var grid = new T[XSize, ySize];
        for (int i = 0; i < XSize; i++) {
            for (int j = 0; j < ySize; j++) grid[i, j] = this[i, j];
        }
        return grid;
    }
}
