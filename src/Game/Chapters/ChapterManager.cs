namespace Lanternwood.Game;

/// <summary>The chapters, and how far the player came in them in the normal, hero and hell mode.</summary>
public static partial class ChapterManager {
    public const string HeroModeOpenedKey = "isOpenHeroSchema", HellModeOpenedKey = "isOpenHellSchema";
    /// <summary>Passing these opens challenges, hero mode and endless mode; the last one, passed in hero mode, opens hell mode.</summary>
    public const int ChallengeChapter = 2, HeroModeChapter = 3, EndlessChapter = 4, HellModeChapter = 7;

    /// <summary>The modes with chapters, from easy to hard.</summary>
    public static readonly IReadOnlyList<SchemaType> Modes = [SchemaType.NormalSchema, SchemaType.HeroSchema, SchemaType.HellSchema];

    /// <summary>Released or not.</summary>
    public static int Count => StaticGroup<ChapterTableInfo>.Infos.Count;

    /// <summary>Loads the tables, and creates or repairs the records of every row.</summary>
    public static void Init() {
        StaticGroup<ChapterTableInfo>.Reload();
        StaticGroup<ChapterRewardTable>.Reload();
        StaticGroup<ChapterIdelInfo>.Reload();
        LoadChapters<DynamicChapter>(below: null);
        LoadChapters<DynamicHeroChapter>(below: SchemaType.NormalSchema);
        LoadChapters<DynamicHellChapter>(below: SchemaType.HeroSchema);
        LoadExpeditions();
        Load<DynamicReward, ChapterRewardTable>();
        Load<DynamicHeroReward, ChapterRewardTable>();
        Load<DynamicHellReward, ChapterRewardTable>();
    }

    /// <summary>Reloads a group and gives every row a record; returns the new ones.</summary>
    private static List<R> Load<R, S>() where R : DynamicInfo<S>, new() where S : StaticInfo, new() {
        var group = MultiDynamicGroup<R>.Instance;
        group.Reload<S>();
        var missing = StaticGroup<S>.Infos.Keys.Except(group.Infos.Values.Select(static record => record.Id)).ToList();
        var added = missing.ConvertAll(id => group.Infos[group.AddDefaultInfo(id, saveIndexes: false)[0]]);
        if (added.Count > 0) group.SaveIndexes();
        return added;
    }

    private static void LoadChapters<R>(SchemaType? below) where R : ChapterRecord, new() {
        var added = Load<R, ChapterTableInfo>();
        var group = MultiDynamicGroup<R>.Instance;
        foreach (var record in group.Infos.Values.OrderBy(static record => record.Id)) {
            var before = (record.state, record.IsPassedBelow);
            bool isNew = added.Contains(record);
            if (isNew && record.Id > 1 && record.StaticInfo.isOpen != 1) record.state = ChapterState.NotReleased;
            else if (isNew || (record.state == ChapterState.NotReleased && record.StaticInfo.isOpen == 1)) {
                bool followsPass = group.GetInfoById(record.Id - 1)?.state == ChapterState.Passed;
                record.state = record.Id == 1 ? ChapterState.Open : followsPass ? ChapterState.JustOpened : ChapterState.Locked;
                record.IsPassedBelow = followsPass && !isNew;
            }
            if (below is { } easier && IsPassed(easier, record.Id)) record.IsPassedBelow = true;
            if (before != (record.state, record.IsPassedBelow)) record.Save();
        }
    }

    private static void LoadExpeditions() {
        var added = Load<DynamicMopUpChapter, ChapterTableInfo>();
        foreach (var record in MultiDynamicGroup<DynamicMopUpChapter>.Instance.Infos.Values) {
            var normal = Record(SchemaType.NormalSchema, record.Id)!.state;
            if (added.Contains(record) && normal == ChapterState.Passed && record.StaticInfo.isOpen == 1) record.Reset(ChapterMopUpState.CanMopUp);
            else if (normal == ChapterState.Locked) record.Reset(ChapterMopUpState.Lock);
        }
        SingleDynamicGroup<DynamicMopUpRoleState>.Instance.Reload<RoleDataInfo>();
    }

    public static ChapterTableInfo? Row(int chapter) => StaticGroup<ChapterTableInfo>.GetStaticInfoById(chapter);
    public static int GetChapterLevelNum(int chapterID) => Row(chapterID)?.stagenumber ?? 0;
    /// <summary>The number of released chapters.</summary>
    public static int GetMaxChapterNum() => StaticGroup<ChapterTableInfo>.Infos.Values.Count(static c => c.isOpen == 1);

    /// <summary>In the order of their creation; the endless mode has none.</summary>
    private static IEnumerable<ChapterRecord> Records(SchemaType mode) => mode switch {
        SchemaType.NormalSchema => MultiDynamicGroup<DynamicChapter>.Instance.Infos.Values,
        SchemaType.HeroSchema => MultiDynamicGroup<DynamicHeroChapter>.Instance.Infos.Values,
        SchemaType.HellSchema => MultiDynamicGroup<DynamicHellChapter>.Instance.Infos.Values,
        _ => [],
    };

    public static ChapterRecord? Record(SchemaType mode, int chapter) => Records(mode).FirstOrDefault(record => record.Id == chapter);
    public static DynamicMopUpChapter? Expedition(int chapter) => MultiDynamicGroup<DynamicMopUpChapter>.Instance.GetInfoById(chapter);
    /// <summary>Those of the released chapters.</summary>
    public static List<DynamicMopUpChapter> Expeditions() =>
        [.. Enumerable.Range(1, GetMaxChapterNum()).Select(Expedition).OfType<DynamicMopUpChapter>()];
    public static bool IsPassed(SchemaType mode, int chapter) => Record(mode, chapter)?.state == ChapterState.Passed;

    public static Score Best(SchemaType mode) => mode switch {
        SchemaType.HeroSchema => UserDataManager.instance.BestHeroScore.Value,
        SchemaType.HellSchema => UserDataManager.instance.BestHellScore.Value,
        _ => UserDataManager.instance.BestScore.Value,
    };

    /// <summary>The mode's best run reached the end of that chapter. Features unlock by this.</summary>
    public static bool HasFinished(SchemaType mode, int chapter) {
        var best = Best(mode);
        return best.maxChapter > chapter || (best.maxChapter == chapter && best.maxLv == LevelManager.maxLevel);
    }

    /// <summary>The chapter to show first: the first open one, else the last passed one.</summary>
    public static int GetLastChapter(SchemaType schemaType) {
        var records = Records(schemaType).OrderBy(static record => record.Id).ToList();
        var last = records.Find(static r => r.state is ChapterState.Open or ChapterState.JustOpened)
            ?? records.FindLast(static r => r.state == ChapterState.Passed);
        return last?.Id ?? 1;
    }

    public static void PassChapter(int chapterID) {
        if (chapterID == HeroModeChapter) {
            EventTracker.FB_TrackPrefabEvent("Achievement Unlocked", onlyTrackOnce: true);
            DataCoder.SaveValue(HeroModeOpenedKey, true);
        }
        Pass(SchemaType.NormalSchema, chapterID, above: SchemaType.HeroSchema);
        Expedition(chapterID)?.Reset(ChapterMopUpState.CanMopUp);
        var profile = UserDataManager.instance;
        EventTracker.TrackEvent("HeroPassStage", $"{chapterID}|{profile.PlayerChooseRole.Value}|{profile.GameNumber.Value - 1}");
    }

    public static void PassHeroChapter(int chapterID) {
        if (chapterID == HellModeChapter) DataCoder.SaveValue(HellModeOpenedKey, true);
        Pass(SchemaType.HeroSchema, chapterID, above: SchemaType.HellSchema);
    }

    public static void PassHellChapter(int chapterID) => Pass(SchemaType.HellSchema, chapterID, above: null);

    private static void Pass(SchemaType mode, int chapter, SchemaType? above) {
        Record(mode, chapter)?.SetState(ChapterState.Passed);
        if (above is { } harder && Record(harder, chapter) is { } same) {
            same.IsPassedBelow = true;
            same.Save();
        }
        if (Record(mode, chapter + 1) is { state: not (ChapterState.NotReleased or ChapterState.Passed) } next)
            next.SetState(ChapterState.JustOpened);
    }

    /// <summary>For developers: every released chapter is passed in every mode.</summary>
    public static void TestOpenAllChapter() {
        foreach (var row in StaticGroup<ChapterTableInfo>.Infos.Values.Where(static row => row.isOpen != 0)) {
            PassChapter(row.Id);
            PassHeroChapter(row.Id);
            PassHellChapter(row.Id);
            foreach (var mode in Modes) UserDataManager.instance.BestScoreRecord(row.Id, LevelManager.maxLevel, mode);
        }
    }
}
