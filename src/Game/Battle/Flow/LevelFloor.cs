namespace Lanternwood.Game;

/// <summary>The room in play: 11 columns of tiles, and as many rows as it is deep.</summary>
public sealed partial class LevelFloor : Component {
    public const int Columns = 11;
    /// <summary>Width of a tile, and its depth in the world.</summary>
    public const float TileWidth = 2, TileDepth = 2.34f;

    public static LevelFloor instance { get; private set; } = null!;

    public int rowCount;
    /// <summary>By row and column.</summary>
    [Hidden] public Floor[,] floorArr = new Floor[0, 0];
    [Hidden] public List<List<Vector3>> monsterPos = [];
    [Hidden] public LevelData data = new();
    [Hidden] public int curLevel;
    [Hidden] public bool isGuide;

    protected override void OnCreated() => instance = this;

    public void Init(LevelData levelData, int level, bool create_enemy) { }
    public void OpenDoor(bool isEndless) { }
    public Floor? GetFloorByPos(Vector3 pos) => null;
    public Vector3 GetPosByValue(int row, int col) => new(col * TileWidth - 10, 0, row * TileDepth);
    public Vector3 GetPosByCorner(int type) => default;
    public Vector3 GetMidPos() => default;
    public Vector3 GetMidTopPos(int offsetY) => default;
    public Floor? GetRandomFloor() => null;
    public List<Floor> GetFloorAround(Floor tile, int Num) => [];
    public void BreakBox(Node box) { }
}
