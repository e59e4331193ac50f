namespace Lanternwood.Game;

// Which room comes next.
partial class LevelManager {
    private const int Tries = 999;
    private const int FirstHarderRoom = 11;

    private readonly List<int> candidates = [];

    private static LevelData? Row(int id) => StaticGroup<LevelData>.GetStaticInfoById(id);

    private void PickRoom() {
        if (!IsEndless && Level > ChapterManager.GetChapterLevelNum(chapter)) return;
        if (IsEndless) {
            if (Level >= 1) GameManager.instance.trapDamage = (int)(0.7f * EndlessManager.GetBaseData(Level).atk);
            if (Level != 0) BeginBlock(Level);
        }
        curLevelID = DrawUnusedRoom() ?? MinimumSelectLevel(chapter, Level);
        usedLevelID.Add(curLevelID);
        curLevelData = Row(curLevelID);
        if (curLevelData?.type == LevelType.Boss && BossOf(curLevelData) is { } boss) bossModeID.Add(boss.model);
        if (IsEndless && endlessChapterRecordList.Count > 0 && endlessChapterRecordList[^1] != chapter) EnterChapter(endlessChapterRecordList[^1]);
    }

    private int? DrawUnusedRoom() {
        for (int i = 0; i < Tries; i++) {
            int id = SelectLevel(chapter, Level);
            if (id == -1) return null;
            if (!IsUsed(id)) return id;
        }
        return null;
    }

    /// <summary>An endless run may come back to a room after a while.</summary>
    private bool IsUsed(int id) => usedLevelID.LastIndexOf(id) is >= 0 and var at && (!IsEndless || at > usedLevelID.Count - endlessStageNumChapter);

    private void EnterChapter(int next) {
        chapter = next;
        PlayChapterMusic();
        GameManager.instance.FadeMusicOut(GameManager.instance.FadeMusicIn);
    }

    public void PlayChapterMusic() => MusicManager.PlayMusic($"Sound/music_battle_{chapter}");

    /// <summary>Endless rooms come in blocks, each of one chapter: all of them in order, then any but the last.</summary>
    private void BeginBlock(int level) {
        int chapters = ChapterManager.GetMaxChapterNum();
        int block = level / endlessStageNumChapter + 1;
        bool isKnown = level <= chapters * endlessStageNumChapter;
        bool begins = level % endlessStageNumChapter == 1;
        if (!begins && endlessChapterRecordList.Count > 0) return;
        if (isKnown) endlessChapterRecordList.Add(block);
        else {
            int last = endlessChapterRecordList.LastOrDefault();
            int next = Rng.Game.Through(1, chapters);
            while (chapters > 1 && next == last) next = Rng.Game.Through(1, chapters);
            endlessChapterRecordList.Add(next);
        }
    }

    private int? GuideRoom(int level) {
        var hero = UserDataManager.instance.PlayerChooseRole.Value;
        return UserDataManager.instance.GuideRoleMap.GetValueOrDefault(hero) is { } guide && level >= 0 && level < guide.Count &&
            SingleDynamicGroup<DynamicRoleState>.Instance.GetInfoById((int)hero) is { isFirstPlay: true } ? guide[level] : null;
    }

    /// <summary>Rises every ten rooms, and falls again when the hero is hurt.</summary>
    private void AdjustDifficulty(int level) {
        if (IsEndless || level < FirstHarderRoom || fixedDifficulty || level >= ChapterManager.GetChapterLevelNum(chapter)) return;
        float health = (float)Hero.currentHp / Hero.maxHp;
        curDifficulty += (level % 10) switch {
            1 => 1,
            3 when health <= 0.6f => -1,
            8 when health <= 0.3f => -1,
            _ => 0,
        };
        curDifficulty = Math.Clamp(curDifficulty, 1, 3);
    }

    /// <summary>Any room that fits the run here; -1 if there is none. It may have been met before.</summary>
    public int SelectLevel(int chapterId, int selectLevel) {
        if (GuideRoom(selectLevel) is { } guide) return guide;
        AdjustDifficulty(selectLevel);
        if (bossModeID.Count > 0 && bossModeID.Count % bossLevelInterval == 0 && bossModeID.Count >= selectLevel / bossLevelInterval)
            bossModeID.RemoveAt(bossModeID.Count - 1);
        if (endlessChapterRecordList.Count >= 2) chapterId = endlessChapterRecordList[^1];
        candidates.Clear();
        foreach (var row in StaticGroup<LevelData>.Infos.Values) {
            if (row.type == LevelType.Elite || !IsOfRun(row, chapterId, selectLevel)) continue;
            if (row.type == LevelType.Boss) {
                if (BossOf(row) is not { } boss) {
                    Log.Error($"请检查场景id:{row.Id}的怪物id数据");
                    break;
                }
                if (IsMet(boss.model, selectLevel)) continue;
            }
            if (IsInReach(row, selectLevel)) candidates.Add((int)row.Id);
        }
        if (candidates.Count > 0) return ExTools.Random(candidates);
        Log.Error("没有符合的关卡");
        return -1;
    }

    private bool IsOfRun(LevelData row, int chapterId, int level) {
        if (row.isUse.ElementAtOrDefault((int)curSchemaType) == 0) return false;
        if (IsEndless) return row.chapter == (level == 0 ? chapterId : endlessChapterRecordList.LastOrDefault());
        if (row.chapter != chapterId) return false;
        return curSchemaType != SchemaType.NormalSchema || chapter != 1
            || !isDifficultyAdjust || row.difficulty == 0 || row.difficulty == curDifficulty;
    }

    private static EnemyData? BossOf(LevelData row) =>
        row.monster.ElementAtOrDefault(row.wave - 1) is [var first, ..] ? StaticGroup<EnemyData>.GetStaticInfoById(first) : null;

    private bool IsMet(int model, int level) {
        if (IsEndless) return bossModeID.Count >= 2 && bossModeID[^1] == model;
        int most = level / 10;
        if (bossModeID.Count > most) bossModeID.RemoveRange(most, bossModeID.Count - most);
        return bossModeID.Contains(model);
    }

    private bool IsInReach(LevelData row, int level) {
        if (!IsEndless) return IsInStage(row, level);
        if (level == 0) return row.stage is [< 1, >= 0, ..];
        return row.type == (level % 10 == 0 ? LevelType.Boss : LevelType.Normal)
            && Array.Exists(row.open, o => o.startLv <= level && level <= o.endLv);
    }

    private static bool IsInStage(LevelData row, int level) => row.stage is [var first, var last, ..] && first <= level && level <= last;

    /// <summary>When nothing fits: anything that the chapter has here.</summary>
    public int MinimumSelectLevel(int chapterId, int selectLevel) {
        EventTracker.TrackEvent("StageBug", $"{(int)curSchemaType}|{chapterId}|{selectLevel}");
        Log.Error($"{curSchemaType}挑选地图时容错,当前章节:{chapterId},当前关卡数:{selectLevel}");
        if (!IsEndless && GuideRoom(selectLevel) is { } guide) return guide;
        candidates.Clear();
        foreach (var row in StaticGroup<LevelData>.Infos.Values) {
            bool isOfMode = row.isUse.ElementAtOrDefault((int)curSchemaType) != 0;
            if (isOfMode && row.chapter == chapterId && row.type != LevelType.Elite && IsInStage(row, selectLevel)) candidates.Add((int)row.Id);
        }
        return ExTools.Random(candidates);
    }
}
