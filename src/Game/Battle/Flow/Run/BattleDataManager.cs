namespace Lanternwood.Game;

/// <summary>
/// Saves a run as it goes, so that it can be continued after a restart. Single values are written by whoever changes them; this
/// file writes the collections, loads everything, and resets it.
/// </summary>
public sealed partial class BattleDataManager : Component {
    public static BattleDataManager instance { get; private set; } = null!;

    public readonly UniPair<string, List<Skill_Type>> dataSkill = new("SkillData", []);
    public readonly UniPair<string, Dictionary<Skill_Type, SkillData>> skillTypeDataDic = new("skillTypeDataDic", []);
    public readonly UniPair<string, Dictionary<Prop_Item, int>> dataProp = new("PropData", []);
    public readonly UniPair<string, List<int>> usedLevelID = new("UsedLevelID", []);
    public readonly UniPair<string, List<int>> bossModeID = new("BossModeID", []);
    public readonly UniPair<string, List<int>> endlessChapterRecordList = new("EndlessChapterRecordList", []);

    /// <summary>The run in play was continued from the save.</summary>
    public bool isContinueGame;
    /// <summary>The player chose to continue.</summary>
    public bool isContinueGameRecord;
    /// <summary>The next room is the first of a continued run.</summary>
    public bool isContinueGameFirstLevel = true;
    /// <summary>Highest endless room that the leaderboard knows.</summary>
    public readonly AutoSaveValue<int> lastReportSuccessEndlessScore = new("BDM_LRSS");
    public ScoresStatus lastLoadEndlessScoresStatus;

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        isContinueGame = GetGameStatus();
    }

    protected override void OnStart() {
        if (!UserDataManager.instance.isNewPlayer) return;
        SetGameStatus(false);
        Chapter.Value = 1;
        ResetData();
    }

    public void SetGameStatus(bool status) => gameStatus.Value = status;
    public bool GetGameStatus() => gameStatus.Value;

    /// <summary>False if mode, chapter and room cannot come from a real run.</summary>
    public bool IsSound() {
        var mode = Mode.Value;
        int level = Level.Value;
        int rooms = ChapterManager.GetChapterLevelNum(Chapter.Value);
        return Enum.IsDefined(mode) && rooms > 0 && level >= 0 && (mode == SchemaType.EndlessSchema || level <= rooms);
    }

    public void OnNewEndlessGame() {
        lastReportSuccessEndlessScore.Value = 0;
        lastLoadEndlessScoresStatus = ScoresStatus.Waiting;
    }

    /// <summary>
    /// Writes the collections. A continued run begins in the room cleared last, without its enemies: what belongs to that room and to
    /// later ones is left out.
    /// </summary>
    public void Save() {
        var level = LevelManager.instance;
        bool isCleared = level.levelPass != 0;
        Write(dataSkill, SkillManager.instance.skill_TypesList);
        Write(skillTypeDataDic, SkillManager.instance.skillTypeDataDic);
        Write(dataProp, PropManager.instance.propList);
        CurseCritRate.Value = PropManager.instance.curseCritRate;
        PropCritRate.Value = PropManager.instance.critRate;
        Write(usedLevelID, level.usedLevelID.SkipLast(isCleared ? 1 : 2).ToList());
        bool meetsBossAgain = level.Level % 10 == 0 || (level.Level % 10 == 1 && !isCleared);
        Write(bossModeID, level.bossModeID.SkipLast(meetsBossAgain ? 1 : 0).ToList());
        bool drawsChapterAgain = level.Level % level.endlessStageNumChapter == 1 && !isCleared;
        Write(endlessChapterRecordList, level.endlessChapterRecordList.SkipLast(drawsChapterAgain ? 1 : 0).ToList());
    }

    private static void Write<T>(UniPair<string, T> pair, T value) {
        pair.Value = value;
        pair.Save();
    }

    /// <summary>Restores the hero and the run from the save.</summary>
    public void Load() {
        // Skills and props heal the hero when they come back, which overwrites these two.
        int currentHp = Math.Max(CurrentHp.Value, 1);
        bool againstDeath = AgainstDeath.Value == 1;
        dataSkill.Load();
        skillTypeDataDic.Load();
        dataProp.Load();
        usedLevelID.Load();
        bossModeID.Load();
        endlessChapterRecordList.Load();
        LoadSkills();
        LevelManager.instance.curSchemaType = Mode.Value;
        var hero = GameManager.instance.player;
        LoadHero(hero);
        LoadDrops(hero);
        LoadProps();
        hero.currentHp = currentHp;
        CurrentHp.Value = currentHp;
        hero.UpdateAgainstDeath(againstDeath);
        EventManager.maxHp = Math.Clamp(EventMaxHp.Value, 1 - hero.baseMaxHp, 0);
        hero.hpController?.UpdateHealthBar(currentHp, 0, hero.maxHp);
        hero.hpController?.ClearNumbers();
        // Life steal and attack depend on the health that is left.
        hero.UpdateAllStats();
    }

    private void LoadSkills() {
        Log.Message("BattleManagerSkillStart");
        var known = new HashSet<Skill_Type>();
        // Adding changes the run's own list, which may be the very one that was saved.
        foreach (var skill in dataSkill.Value.ToArray()) {
            bool isNew = known.Add(skill);
            if (isNew || SkillTableInfo.Of(skill)?.job != SkillTableInfo.HiddenJob) SkillManager.instance.AddSkill(skill, isAdd: true, isSave: false);
        }
        Log.Message("BattleManagerSkillEnd");
    }

    private void LoadHero(CharacterPlayer hero) {
        hero.currentLevel = Math.Max(CurrentLv.Value, 1);
        hero.levelEp = CharacterPlayer.EpToLeave(hero.currentLevel);
        hero.currentEp = CurrentEp.Value;
        hero.currentCoin = BattleCoin.Value;
        hero.currentDiamond = CurrentDiamond.Value;
        hero.stoneDropNum = StoneDropNum.Value;
        hero.medalDropNum = MedalDropNum.Value;
        hero.eliteLevelNum = EliteLevelNum.Value;
        hero.killBossNum = KillBossNum.Value;
        hero.killNum = KillNum.Value;
        hero.gameTime = Math.Clamp(PlayGameTime.Value, 0, int.MaxValue);
        GameManager.instance.remainingNum = ResurgenceNum.Value;
        hero.RaiseLevelCap();
        MainGamePanel.instance?.UpateEpLevel();
        hero.lastLevel = Math.Clamp(LastLevel.Value, 1, hero.currentLevel);
    }

    private void LoadDrops(CharacterPlayer hero) {
        var level = LevelManager.instance;
        hero.equipPartList = EquipPartList.Value ?? [];
        hero.equipItemList = EquipItemList.Value ?? [];
        // What still lay on the floor is gone, and may drop again.
        level.gemDropNum = Math.Min(GemDropNum.Value, hero.equipItemList.Count);
        level.scrollDropNum = Math.Min(ScrollDropNum.Value, hero.equipPartList.Count);
        // A room that is cleared already counts.
        level.scrollMaxNum = level.gemMaxNum = LevelManager.GemDropMaxNum(level.Level + LevelPass.Value);
    }

    private void LoadProps() {
        // A damaged count must not hang the start.
        const int MostOfOneProp = 1000;
        foreach (var (prop, count) in dataProp.Value.ToArray()) {
            // A spent prop comes back spent, so that it is not dealt again.
            if (count <= 0 || PropInfo.Of(prop)?.property == Prop_Type.BUFF) PropManager.instance.AddProp(prop, isSave: false, isAdd: true, Math.Max(count, 0));
            else {
                for (int i = 0; i < Math.Min(count, MostOfOneProp); i++) PropManager.instance.AddProp(prop, isSave: false, isAdd: true);
            }
        }
        // The counts tell neither of refused curses nor when a curse came again, and the cursed glove acts on both.
        if (CurseCritRate.Value > 0) PropManager.instance.RestoreCritRates(PropCritRate.Value, CurseCritRate.Value);
    }

    /// <summary>The game was closed between the payment and the floor.</summary>
    public void RefundJump() {
        if (JumpCoins.Value > 0) UserDataManager.instance.AddCoin(JumpCoins.Value);
        if (JumpDiamonds.Value > 0) UserDataManager.instance.AddDiamond(JumpDiamonds.Value);
        ForgetJumpPrice();
    }

    public void ForgetJumpPrice() {
        JumpCoins.Value = 0;
        JumpDiamonds.Value = 0;
    }

    /// <summary>A clean record for a new run.</summary>
    public void ResetData() {
        Renew<SkillManager>();
        Renew<PropManager>();
        Write(dataSkill, []);
        Write(skillTypeDataDic, []);
        Write(dataProp, []);
        RunValue<int>[] counters = [CurrentEp, BattleCoin, CurrentDiamond, KillBossNum, KillNum, EliteLevelNum, StoneDropNum, MedalDropNum, GemDropNum, ScrollDropNum, EventMaxHp, Bounty, OwedProps, JumpCoins, JumpDiamonds];
        foreach (var counter in counters) counter.Value = 0;
        OpenEvent.Value = 0;
        StandingEvent.Value = FloorEvent.None;
        GrantedProps.Value = [];
        WheelPrize.Value = [];
        OwesBlessing.Value = false;
        HasFallen.Value = false;
        CurseCritRate.Value = 0;
        CurrentLv.Value = 1;
        Level.Value = -1;
        ResurgenceNum.Value = 1;
        PlayGameTime.Value = 0L;
        LevelManager.instance.gemDropNum = LevelManager.instance.scrollDropNum = 0;
        EventManager.maxHp = 0;
        CurrentHp.Value = GameManager.instance.OrNone()?.player.OrNone()?.maxHp ?? 0;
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
