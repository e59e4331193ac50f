using System.Globalization;

namespace Lanternwood.Game;

/// <summary>Leads a run from room to room.</summary>
public sealed partial class LevelManager : Component {
    public const int maxLevel = 50;
    /// <summary>A room that is always there.</summary>
    private const int SafeRoom = 10128;
    private const int EpPerRoom = 54;
    private const float PanelDelay = 0.5f, CursesDelay = 0.3f, JumpOfferDelay = 1.5f;

    public static LevelManager instance { get; private set; } = null!;

    /// <summary>Where the developers' key J jumps to.</summary>
    public int 测试无尽模式跳关 = 1;
    /// <summary>In the endless mode the one whose rooms are met now.</summary>
    public int chapter { get => Record.Chapter.Value; set => Record.Chapter.Value = value; }
    public int lastLevel, addEp;
    public LevelData? curLevelData;
    public List<int> usedLevelID = [], bossModeID = [];
    public List<Node> coinList = [];
    public Node? floorGO;
    /// <summary>Coins that this room is worth.</summary>
    public int coinNum;
    public int scrollDropNum { get => Record.ScrollDropNum.Value; set => Record.ScrollDropNum.Value = value; }
    public int gemDropNum { get => Record.GemDropNum.Value; set => Record.GemDropNum.Value = value; }
    public int scrollMaxNum = 1, gemMaxNum = 1;
    /// <summary>The row of the room.</summary>
    public int curLevelID;
    /// <summary>1 once the room is cleared.</summary>
    public int levelPass { get => Record.LevelPass.Value; set => Record.LevelPass.Value = value; }
    public bool isJumpOff;
    /// <summary>The elite room that a soldier sends the hero to next.</summary>
    public int isSoldierLevelID;
    public int curDifficulty = 1;
    public bool isDifficultyAdjust = true, fixedDifficulty;
    public List<Node> eventGOList = [];
    public SchemaType curSchemaType { get => Record.Mode.Value; set => Record.Mode.Value = value; }
    [Authored] public int bossLevelInterval = 10, endlessStageNumChapter = 20;
    public bool havePassLevel;
    public List<int> endlessChapterRecordList = [];
    public int endlessJumpLevel, endlessBuffNum;
    /// <summary>Curses on every enemy of the run.</summary>
    public List<AdditionType> enemyBuffsList { get => Record.Curses.Value; set => Record.Curses.Value = value; }

    /// <summary>Number of the room; -1 before the first.</summary>
    public int Level { get; set; } = -1;

    public bool IsEndless => curSchemaType == SchemaType.EndlessSchema;

    /// <summary>The room's name in the analytics.</summary>
    public string StageName => curSchemaType switch {
        SchemaType.HeroSchema => $"E-{chapter}-{Level}",
        SchemaType.HellSchema => $"H-{chapter}-{Level}",
        _ => $"{chapter}-{Level}",
    };

    private static BattleDataManager Record => BattleDataManager.instance;
    private static CharacterPlayer Hero => GameManager.instance.player;

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        ChapterManager.Init();
        EndlessManager.Init();
        StaticGroup<LevelData>.Reload();
        if (pitfallInfos.Count == 0) LoadPitfallTable();
        addEp = ChapterManager.Row(1)?.exp ?? 0;
    }

    protected override void OnFrame() {
        if (!GameManager.instance.noSDK) return;
        if (Input.WentDown(Key.J)) JumpEndlessLevel(测试无尽模式跳关);
        if (Input.WentDown(Key.M)) CreateEventTrigger(FloorEvent.HealFairy, isFloorTop: true);
    }

    /// <summary>A new run.</summary>
    public void StartGame(int chapter) {
        Record.ResetData();
        GiveOwnProps();
        Record.isContinueGame = false;
        this.chapter = IsEndless ? 1 : chapter;
        curDifficulty = 1;
        Level = -1;
        endlessBuffNum = 0;
        // A bounty that the last run never went after.
        isSoldierLevelID = 0;
        // An endless jump pays the first room's coins, which would be those of the last run's last room.
        coinNum = 0;
        gemMaxNum = scrollMaxNum = 1;
        usedLevelID = [];
        bossModeID = [];
        endlessChapterRecordList = [];
        SwitchLevel(isFirst: true);
        Record.SetGameStatus(true);
    }

    /// <summary>The props that the player brings along.</summary>
    private static void GiveOwnProps() {
        var profile = UserDataManager.instance;
        foreach (var prop in profile.OwnProp.Value) {
            if (PropInfo.Of(prop)?.Fits(profile.PlayerChooseRole.Value) == true) PropManager.instance.AddProp(prop, isSave: true, isAdd: true);
        }
    }

    /// <summary>Continues a loaded run in the room that was cleared last.</summary>
    public void LoadLevel() {
        Level = Record.Level.Value;
        isSoldierLevelID = 0;
        var lastEvent = Record.OpenEvent.Value;
        EventManager.instance?.lastEventType = lastEvent;
        var standing = levelPass == 1 ? Record.StandingEvent.Value : FloorEvent.None;
        Level -= levelPass == 1 ? 1 : 2;
        if (Level < -1) {
            Log.Error("进入LevelManager LoadLevel函数时容错,此时level为:" + Level.ToString(CultureInfo.InvariantCulture));
            Level = -1;
        }
        usedLevelID = [.. Record.usedLevelID.Value];
        bossModeID = [.. Record.bossModeID.Value];
        endlessChapterRecordList = [.. Record.endlessChapterRecordList.Value];
        SwitchLevel(isFirst: !IsEndless && Level == -1);
        if (standing != FloorEvent.None) PutBack(standing);
        if (Record.Bounty.Value != 0) RestoreBounty(Record.Bounty.Value);
        if (lastEvent != 0) EventManager.instance?.GetEvent();
        else GetPropPanel.GoOn();
        LuckyTurntablePanel.GoOn();
        ADFairyPanel.GoOn();
        ChooseSkillPanel.GoOnWithProps();
    }

    /// <summary>The soldier's elite waits in the next room, and is paid by his event.</summary>
    private void RestoreBounty(int soldier) {
        EventManager.instance?.event_ID = soldier;
        isSoldierLevelID = EventManager.GetEventInfoByID(soldier)?.scene ?? 0;
    }

    /// <summary>Replaces this room by the next one.</summary>
    public void SwitchLevel(bool isFirst) {
        if (floorGO.Alive()) floorGO.DestroyNow();
        ObjectPool.GetInstance().DropGone();
        coinList.RemoveAll(static c => !c.Alive());
        levelPass = 0;
        Level++;
        Record.Level.Value = Level;
        Record.StandingEvent.Value = FloorEvent.None;
        PickRoom();
        Record.CurLevelID.Value = curLevelID;
        // The elite room takes the place of the one picked, which counts as met.
        if (isSoldierLevelID != 0) curLevelID = isSoldierLevelID;
        isSoldierLevelID = 0;
        curLevelData = Row(curLevelID)
            ?? Row(SafeRoom)
            ?? throw new InvalidDataException($"{StaticGroup<LevelData>.Path} has no room to stand in for {curLevelID}");
        var floor = CreateLevel(curLevelData.type, curLevelData.scene);
        if (!IsEndless) EventTracker.TrackStageStart(StageName);

        if (Record is { isContinueGame: true, isContinueGameFirstLevel: true }) {
            Record.isContinueGameFirstLevel = false;
            MainGamePanel.instance?.ShowBuff();
            floor.Init(curLevelData, Level, create_enemy: false);
            havePassLevel = true;
            Hero.ResetPos(StartPlace.NearDoor);
        }
        else {
            if (IsEndless && Level > 100) DrawEndlessCurses();
            Hero.ResetPos(StartPlace.Entry);
            floor.Init(curLevelData, Level, create_enemy: true);
            if (isJumpOff) Hero.PlayerEpUp((Level - lastLevel) * EpPerRoom - EpPerRoom, 0);
            isJumpOff = false;
        }
        Get<ChapterModels>()?.EnterRoom(curLevelData.chapter);
        if (isFirst) BeginRun(floor);
        Hero.ResetPlayEffect();
        Hero.isCoinFly = false;
        CountCoins();
        Record.Save();
        Run(WarmUp.ForEvents(curLevelData));
    }

    private void BeginRun(LevelFloor floor) {
        bool isNew = !Record.isContinueGame;
        if (isNew) Record.OwesFirstSkill.Value = UserDataManager.instance.openExtraSkill && !floor.isGuide;
        Tween.Timer(this, PanelDelay).OnComplete(OfferFirstSkills);
        if (IsEndless) {
            if (Level != 0 || UserDataManager.instance.EndlessScore.Value.GetValueOrDefault(Hero.playerRole) < 50) floor.OpenDoor(isEndless: false);
            else Tween.Timer(this, JumpOfferDelay).OnComplete(static () => UIManager.Instance.PushPanel(UIPanelType.JUMP_LEVEL_PANEL));
        }
        else if (curSchemaType != SchemaType.NormalSchema && isNew && !floor.isGuide) {
            enemyBuffsList = EnemyManager.instance.RandomBuff(curSchemaType == SchemaType.HellSchema ? 2 : 1);
            Record.CursesLevel.Value = Level;
            ShowCurses(enemyBuffsList);
        }
    }

    /// <summary>Also when a run goes on that was closed before they were chosen.</summary>
    private void OfferFirstSkills() {
        if (Hero.kit is ElsaKit { selectCardsDic.Count: 0 }) UIManager.Instance.PushPanel(UIPanelType.ELSAFIRSTSKILL_PANEL);
        Tween.Timer(this, PanelDelay).OnComplete(static () => {
            if (Record.OwesFirstSkill.Value) ChooseSkillPanel.Deal(CardKind.Skill, DealReason.RunStart);
        });
    }

    private void DrawEndlessCurses() {
        endlessBuffNum = Math.Min(Level / 100, 3);
        // A continued run enters this room for the second time, and keeps what it drew.
        if (Level % endlessStageNumChapter != 1 || Record.CursesLevel.Value == Level) return;
        enemyBuffsList = EnemyManager.instance.RandomBuff(endlessBuffNum);
        Record.CursesLevel.Value = Level;
        ShowCurses(enemyBuffsList);
    }

    private void ShowCurses(List<AdditionType> curses) => Tween.Timer(this, CursesDelay)
        .OnComplete(() => UIManager.Instance.Push<EndlessDemonPanel>(UIPanelType.ENDLESSDEMON_PANEL)?.Init(curses));

    private void CountCoins() {
        if (curLevelData!.type is not (LevelType.First or LevelType.Angel)) {
            int worth = 35 + Rng.Game.Through(0, 10) - 5 * Math.Min(6, Level / 10);
            coinNum = Space.Round(SkillManager.instance.moneyReward * (worth * (curLevelData.type == LevelType.Boss ? 2 : 1)));
        }
        if (UserDataManager.instance.CurSchemaIsChallenge.Value) coinNum = 0;
    }

    public LevelFloor CreateLevel(LevelType type, int scene) {
        havePassLevel = false;
        string path = $"LevelMap/Chapter{(curLevelData is { chapter: > 0 } row ? row.chapter : chapter)}/{Folder(type)}{scene}";
        var template = Templates.Load(path) ?? throw new InvalidDataException("there is no room " + path);
        floorGO = template.Make(Vector3.Zero, Quaternion.Identity, MapManager.instance.mapParent);
        var floor = floorGO.Get<LevelFloor>()!;
        GameManager.instance.SetCurLevelFloor(floor);
        return floor;
    }

    private static string Folder(LevelType type) => type switch {
        LevelType.First => "FirstLevel/",
        LevelType.Normal => "Normal/",
        LevelType.Angel => "AngleLevel/",
        LevelType.Boss => "BOSS/",
        LevelType.Elite => "EliteLevel/",
        _ => "",
    };

    /// <summary>Spawns one of the room's groups of enemies.</summary>
    public void CreateEnemy() {
        if (curLevelData is not { } row || GameManager.instance.curLevelFloor is not { } room) return;
        var made = EnemyManager.instance.CreateEnemyList(room.monsterPos[row.wave - 1], row.GetRandomMonsterIdList());
        // Enemies that a faulty table names cannot be fought, and the door would stay shut.
        if (made.Count == 0 && row.type is LevelType.Normal or LevelType.Boss or LevelType.Elite) this.DelayCall(0, ClearRoomIfEmpty);
    }

    /// <summary>An event of this room, drawn by weight.</summary>
    public EventTableInfo? GetEventType() => WeightInfo.GetRandomInfo(curLevelData?.events ?? []) is { } drawn ? Event(drawn) : null;
    /// <summary>The first event of a kind that this room may have.</summary>
    public EventTableInfo? GetEventType(Event_Type type) => curLevelData?.events.Select(Event).FirstOrDefault(e => e?.type == type);

    private EventTableInfo? Event(EventWeightUnit unit) {
        if (!StaticGroup<EventTableInfo>.Infos.ContainsKey(unit.eventID))
            Log.Error($"{StaticGroup<LevelData>.Path}.json: row {curLevelID}: there is no event {unit.eventID}");
        return EventManager.GetEventInfoByID(unit.eventID);
    }

    public void CheckBossHPBar(bool isInit) {
        if (curLevelData?.type != LevelType.Boss) return;
        int most = EnemyManager.instance.GetAllEnemyHp(HpMeasure.Max);
        MainGamePanel.instance?.UpateBossHp();
        MainGamePanel.instance?.ShowBossHP(most, isInit);
    }

    /// <summary>Lets the next switch lead to that room.</summary>
    public void JumpEndlessLevel(int levelNum) {
        Level = levelNum - 1;
        int chapters = ChapterManager.GetMaxChapterNum();
        endlessChapterRecordList.Add(Level > chapters * endlessStageNumChapter ? Rng.Game.Through(1, chapters) : Level / endlessStageNumChapter + 1);
    }

    /// <summary>How much of a kind an endless run may have dropped by then: the first 20 rooms give one, the next 25 another, and so on.</summary>
    public static int GemDropMaxNum(int level) {
        int most = 1;
        for (int rooms = 20; level > rooms; rooms += 5, most++) level -= rooms;
        return most;
    }

    /// <summary>For the developers' screen: straight to the door.</summary>
    public void TestNextLevel() {
        var enemies = EnemyManager.instance.enemyList;
        for (int i = enemies.Count - 1; i >= 0; i--) {
            if (i < enemies.Count) enemies[i].Dead();
        }
        if (GameManager.instance.curLevelFloor?.wallParent?.Find("door") is { } door) Hero.Node.Position = door.Position.Flat();
    }
}
