namespace Lanternwood.Game;

/// <summary>Leads a run from room to room.</summary>
public sealed partial class LevelManager : Component {
    public const int maxLevel = 50;

    public static LevelManager instance { get; private set; } = null!;

    [Hidden] public int chapter = 1;
    [Hidden] public int lastLevel, addEp;
    [Hidden] public LevelData? curLevelData;
    [Hidden] public List<int> usedLevelID = [], bossModeID = [];
    [Hidden] public List<Node> coinList = [];
    [Hidden] public Node? floorGO;
    /// <summary>Coins that this room is worth.</summary>
    [Hidden] public int coinNum;
    [Hidden] public int scrollDropNum, gemDropNum, scrollMaxNum = 1, gemMaxNum = 1;
    /// <summary>The row of the room, and 1 once its door has opened.</summary>
    [Hidden] public int curLevelID, levelPass;
    [Hidden] public bool isJumpOff;
    [Hidden] public int isSoldierLevelID, curDifficulty = 1;
    public bool isDifficultyAdjust = true, fixedDifficulty;
    [Hidden] public List<Node> eventGOList = [];
    [Hidden] public SchemaType curSchemaType;
    public int bossLevelInterval = 10, endlessStageNumChapter = 20;
    [Hidden] public bool havePassLevel;
    [Hidden] public List<int> endlessChapterRecordList = [];
    [Hidden] public int endlessJumpLevel, endlessBuffNum;
    /// <summary>Curses on every enemy of the run.</summary>
    [Hidden] public List<AdditionType> enemyBuffsList = [];

    /// <summary>Number of the room; -1 before the first.</summary>
    [Hidden] public int Level { get; set; } = -1;

    protected override void OnCreated() => instance = this;

    public void StartGame(int chapter) { }
    public void LoadLevel() { }
    public void SwitchLevel(bool isFirst) { }
    public void CreateEnemy() { }
    public void CheckBossHPBar(bool isInit) { }
}
