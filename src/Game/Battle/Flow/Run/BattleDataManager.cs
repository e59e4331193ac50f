namespace Lanternwood.Game;

/// <summary>
/// Writes a run down as it goes, so that it can go on after a restart. Most values are written by whoever changes them; here are
/// the collections, and how all of it is read back or begins anew.
/// </summary>
public sealed partial class BattleDataManager : Component {
    public static BattleDataManager instance { get; private set; } = null!;

    public readonly UniPair<string, List<Skill_Type>> dataSkill = new("SkillData", []);
    public readonly UniPair<string, Dictionary<Skill_Type, SkillData>> skillTypeDataDic = new("skillTypeDataDic", []);
    public readonly UniPair<string, Dictionary<Prop_Item, int>> dataProp = new("PropData", []);
    public readonly UniPair<string, List<int>> usedLevelID = new("UsedLevelID", []), bossModeID = new("BossModeID", []),
        endlessChapterRecordList = new("EndlessChapterRecordList", []);

    /// <summary>The run in play is one that goes on.</summary>
    public bool isContinueGame;
    /// <summary>The player chose to go on.</summary>
    public bool isContinueGameRecord;
    /// <summary>The room that comes next is the one where it goes on.</summary>
    public bool isContinueGameFirstLevel = true;
    /// <summary>Highest endless room that the leaderboard knows.</summary>
    public readonly AutoSaveValue<int> lastReportSuccessEndlessScore = new("BDM_LRSS");
    /// <summary>0 waiting, 1 loaded, 2 failed.</summary>
    public int lastLoadEndlessScoresStatus;

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        isContinueGame = GetGameStatus();
    }

    protected override void OnStart() {
        if (!UserDataManager.instance.isNewPlayer) return;
        SetGameStatus(false);
        SaveValue("Chapter", 1);
        ResetData();
    }

    public void SaveValue(string key, int value) => DataCoder.SaveValue(key, value);
    public int LoadValue(string key) => DataCoder.LoadValue<int>(key);
    public void SetGameStatus(bool status) => DataCoder.SaveValue("GameStatus", status);
    public bool GetGameStatus() => DataCoder.LoadValue<bool>("GameStatus");

    /// <summary>False for what no run can have written.</summary>
    public bool IsSound() {
        var mode = (SchemaType)LoadValue("SchemaType");
        int level = LoadValue("Level");
        int rooms = ChapterManager.GetChapterLevelNum(LoadValue("Chapter"));
        return Enum.IsDefined(mode) && rooms > 0 && level >= 0 && (mode == SchemaType.EndlessSchema || level <= rooms);
    }

    public void OnNewEndlessGame() {
        lastReportSuccessEndlessScore.Value = 0;
        lastLoadEndlessScoresStatus = 0;
    }

    /// <summary>
    /// Writes the collections. Going on begins in the room cleared last, without its enemies: what belongs to that room and to
    /// later ones is left out.
    /// </summary>
    public void Save() {
        var level = LevelManager.instance;
        bool isOpen = level.levelPass != 0;
        Write(dataSkill, SkillManager.instance.skill_TypesList);
        Write(skillTypeDataDic, SkillManager.instance.skillTypeDataDic);
        Write(dataProp, PropManager.instance.propList);
        Write(usedLevelID, level.usedLevelID.SkipLast(isOpen ? 1 : 2).ToList());
        bool meetsBossAgain = level.Level % 10 == 0 || (level.Level % 10 == 1 && !isOpen);
        Write(bossModeID, level.bossModeID.SkipLast(meetsBossAgain ? 1 : 0).ToList());
        Write(endlessChapterRecordList, level.endlessChapterRecordList.SkipLast(level.Level % level.endlessStageNumChapter == 1 && !isOpen ? 1 : 0).ToList());
    }

    private static void Write<T>(UniPair<string, T> pair, T value) {
        pair.Value = value;
        pair.Save();
    }

    /// <summary>Gives hero and run back what they had.</summary>
    public void Load() {
        // Skills and props change the health when they come back, and save it.
        int currentHp = Math.Max(LoadValue("CurrentHp"), 1);
        dataSkill.Load();
        skillTypeDataDic.Load();
        dataProp.Load();
        usedLevelID.Load();
        bossModeID.Load();
        endlessChapterRecordList.Load();
        LoadSkills();
        LevelManager.instance.curSchemaType = (SchemaType)LoadValue("SchemaType");
        var hero = GameManager.instance.player;
        LoadHero(hero);
        LoadDrops(hero);
        LoadProps();
        hero.currentHp = currentHp;
        SaveValue("CurrentHp", currentHp);
        EventManager.maxHp = Math.Clamp(LoadValue("EventMaxHp"), 1 - hero.baseMaxHp, 0);
        hero.hpController?.UpdateHealthBar(currentHp, 0, hero.maxHp);
        hero.UpdateMaxHp();
    }

    private void LoadSkills() {
        const int Hidden = 97;
        Log.Message("BattleManagerSkillStart");
        var known = new HashSet<Skill_Type>();
        // Adding changes the run's own list, which may be the very one that was saved.
        foreach (var skill in dataSkill.Value.ToArray()) {
            bool isNew = known.Add(skill);
            if (isNew || SkillTableInfo.Of(skill)?.job != Hidden) SkillManager.instance.AddSkill(skill, true, false);
        }
        Log.Message("BattleManagerSkillEnd");
    }

    private void LoadHero(CharacterPlayer hero) {
        hero.currentLevel = Math.Max(LoadValue("CurrentLv"), 1);
        hero.levelEp = CharacterPlayer.EpToLeave(hero.currentLevel);
        hero.currentEp = LoadValue("CurrentEp");
        hero.currentCoin = LoadValue("BattleCoin");
        hero.currentDiamond = LoadValue("CurrentDiamond");
        hero.stoneDropNum = LoadValue("StoneDropNum");
        hero.medalDropNum = LoadValue("MedalDropNum");
        hero.eliteLevelNum = LoadValue("EliteLevelNum");
        hero.killBossNum = LoadValue("KillBossNum");
        hero.killNum = LoadValue("KillNum");
        hero.gameTime = Math.Clamp(DataCoder.LoadValue<long>("PlayGameTime"), 0, int.MaxValue);
        hero.againstDeath = LoadValue("AgainstDeath") == 1;
        GameManager.instance.remainingNum = LoadValue("ResurgenceNum");
        MainGamePanel.instance?.UpateEpLevel();
        hero.lastLevel = LoadValue("LastLevel");
    }

    private void LoadDrops(CharacterPlayer hero) {
        var level = LevelManager.instance;
        level.gemDropNum = LoadValue("GemDropNum");
        level.scrollDropNum = LoadValue("ScrollDropNum");
        hero.equipPartList = DataCoder.LoadList<EquipPart>("EquipPartList") ?? [];
        hero.equipItemList = DataCoder.LoadList<EquipItemInfo>("EquipItemList") ?? [];
        // A room that is cleared already counts.
        level.scrollMaxNum = level.gemMaxNum = LevelManager.GemDropMaxNum(level.Level + LoadValue("LevelPass"));
    }

    private void LoadProps() {
        foreach (var (prop, count) in dataProp.Value.ToArray()) {
            if (PropInfo.Of(prop)?.property == Prop_Type.BUFF) PropManager.instance.AddProp(prop, false, true, count);
            else {
                for (int i = 0; i < count; i++) PropManager.instance.AddProp(prop, false, true);
            }
        }
    }

    /// <summary>A clean record for a new run.</summary>
    public void ResetData() {
        // Skills may have let the hero through boxes and over water.
        Layers.SetMeet(BattleLayers.Player, BattleLayers.Brrier, true);
        Layers.SetMeet(BattleLayers.Player, BattleLayers.Water, true);
        Renew<SkillManager>();
        Renew<PropManager>();
        Write(dataSkill, []);
        Write(skillTypeDataDic, []);
        Write(dataProp, []);
        foreach (string key in (string[])["CurrentEp", "BattleCoin", "CurrentDiamond", "KillBossNum", "KillNum", "EliteLevelNum", "StoneDropNum", "MedalDropNum", "GemDropNum", "ScrollDropNum", "EventMaxHp", "Event_Type"])
            SaveValue(key, 0);
        SaveValue("CurrentLv", 1);
        SaveValue("Level", -1);
        SaveValue("ResurgenceNum", 1);
        DataCoder.SaveValue("PlayGameTime", 0L);
        LevelManager.instance.gemDropNum = LevelManager.instance.scrollDropNum = 0;
        EventManager.maxHp = 0;
        SaveValue("CurrentHp", GameManager.instance.OrNone()?.player.OrNone()?.maxHp ?? 0);
        Write(usedLevelID, []);
        Write(bossModeID, []);
        Write(endlessChapterRecordList, []);
        SetGameStatus(false);
    }

    private void Renew<T>() where T : Component, new() {
        foreach (var old in Node.GetAll<T>()) old.Destroy();
        Node.Add<T>();
    }
}
