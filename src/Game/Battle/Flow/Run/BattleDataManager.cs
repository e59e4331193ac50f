namespace Lanternwood.Game;

/// <summary>
/// The record of the run, saved as it goes, so that it can be continued after a restart. Single values are written by whoever changes
/// them; this file writes the collections, restores hero and room, and begins the record anew.
/// </summary>
public sealed partial class BattleDataManager : Component {
    public static BattleDataManager instance { get; private set; } = null!;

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
        dataSkill.Value = SkillManager.instance.skill_TypesList;
        skillTypeDataDic.Value = SkillManager.instance.skillTypeDataDic;
        dataProp.Value = PropManager.instance.propList;
        CurseCritRate.Value = PropManager.instance.curseCritRate;
        PropCritRate.Value = PropManager.instance.critRate;
        usedLevelID.Value = [.. level.usedLevelID.SkipLast(isCleared ? 1 : 2)];
        bool meetsBossAgain = level.Level % 10 == 0 || (level.Level % 10 == 1 && !isCleared);
        bossModeID.Value = [.. level.bossModeID.SkipLast(meetsBossAgain ? 1 : 0)];
        bool drawsChapterAgain = level.Level % level.endlessStageNumChapter == 1 && !isCleared;
        endlessChapterRecordList.Value = [.. level.endlessChapterRecordList.SkipLast(drawsChapterAgain ? 1 : 0)];
    }

    /// <summary>Restores the hero and the run from the save.</summary>
    public void Load() {
        // Skills and props heal the hero when they come back, which overwrites these two.
        int currentHp = Math.Max(CurrentHp.Value, 1);
        bool againstDeath = AgainstDeath.Value == 1;
        LoadSkills();
        var hero = GameManager.instance.player;
        LoadHero(hero);
        LoadDrops();
        LoadProps();
        hero.currentHp = currentHp;
        CurrentHp.Value = currentHp;
        hero.UpdateAgainstDeath(againstDeath);
        EventMaxHp.Value = Math.Clamp(EventMaxHp.Value, 1 - hero.baseMaxHp, 0);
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
        hero.killBossNum = KillBossNum.Value;
        hero.killNum = KillNum.Value;
        hero.gameTime = Math.Clamp(PlayGameTime.Value, 0, int.MaxValue);
        hero.RaiseLevelCap();
        MainGamePanel.instance?.UpateEpLevel();
        // Damaged numbers must not ask for skills and props without end.
        const int MostChoices = 200;
        hero.lastLevel = Math.Clamp(LastLevel.Value, Math.Max(hero.currentLevel - MostChoices, 1), hero.currentLevel);
        OwedProps.Value = Math.Min(OwedProps.Value, MostChoices);
    }

    private void LoadDrops() {
        var level = LevelManager.instance;
        // What still lay on the floor is gone, and may drop again.
        GemDropNum.Value = Math.Min(GemDropNum.Value, EquipItemList.Value.Count);
        ScrollDropNum.Value = Math.Min(ScrollDropNum.Value, EquipPartList.Value.Count);
        // A room that is cleared already counts.
        level.scrollMaxNum = level.gemMaxNum = LevelManager.GemDropMaxNum(level.Level + LevelPass.Value);
    }

    private void LoadProps() {
        // A damaged count must not hang the start.
        const int MostOfOneProp = 1000;
        foreach (var (prop, count) in dataProp.Value.ToArray()) {
            // A spent prop comes back spent, so that it is not dealt again.
            if (count <= 0 || PropInfo.Of(prop)?.property == Prop_Type.BUFF)
                PropManager.instance.AddProp(prop, isSave: false, isAdd: true, Math.Max(count, 0));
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
        foreach (var value in RunValues) value.Reset();
        CurrentHp.Value = GameManager.instance.OrNone()?.player.OrNone()?.maxHp ?? 0;
    }

    private void Renew<T>() where T : Component, new() {
        foreach (var old in Node.GetAll<T>()) old.Destroy();
        Node.Add<T>();
    }
}
