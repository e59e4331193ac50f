namespace Lanternwood.Game;

// The reward steps and the challenge medals.
partial class ChapterManager {
    /// <summary>In id order. The endless mode reads the normal mode's.</summary>
    private static List<RewardRecord> Steps(SchemaType mode) {
        IEnumerable<RewardRecord> steps = mode switch {
            SchemaType.HeroSchema => MultiDynamicGroup<DynamicHeroReward>.Instance.Infos.Values,
            SchemaType.HellSchema => MultiDynamicGroup<DynamicHellReward>.Instance.Infos.Values,
            _ => MultiDynamicGroup<DynamicReward>.Instance.Infos.Values,
        };
        return [.. steps.OrderBy(static step => step.Id)];
    }

    public static void RefrshReward() => MarkReached(SchemaType.NormalSchema);
    public static void RefrshHeroReward() => MarkReached(SchemaType.HeroSchema);
    public static void RefrshHellReward() => MarkReached(SchemaType.HellSchema);

    private static void MarkReached(SchemaType mode) {
        foreach (var step in Steps(mode)) {
            if (step.state != RewardState.Ahead || !step.StaticInfo.IsReachedBy(Best(mode))) continue;
            // A row with faults has no grants; its step waits for a mended table.
            if (step.StaticInfo.RewardsOf(mode).Length == 0) continue;
            step.state = RewardState.Claimable;
            step.Save();
        }
    }

    public static List<ChapterRewardTable> GetAllRewardInfo() => [.. StaticGroup<ChapterRewardTable>.Infos.Values.OrderBy(static row => row.Id)];
    public static List<ChapterRewardTable> GetInfoByChapterID(int chapterID) => GetAllRewardInfo().FindAll(row => row.chapter == chapterID);
    public static int GetIdxByInfo(int chapterID, int level) => GetInfoByChapterID(chapterID).Find(row => row.stageNumber == level)?.Id ?? -1;
    public static ChapterRewardTable? GetNextRewardInfo(SchemaType schemaType) => GetAllRewardInfo().Find(row => !row.IsReachedBy(Best(schemaType)));

    public static List<ChapterRewardTable> GetCanGetRewardInfo(SchemaType schemaType) =>
        [.. Steps(schemaType).Where(static step => step.state == RewardState.Claimable).Select(static step => step.StaticInfo)];

    public static List<RewardRecord> GetInfo() => StepsToShow(SchemaType.NormalSchema);
    public static List<RewardRecord> GetHeroInfo() => StepsToShow(SchemaType.HeroSchema);
    public static List<RewardRecord> GetHellInfo() => StepsToShow(SchemaType.HellSchema);

    /// <summary>The claimable steps, or else the last claimed one, with one step before them and two after.</summary>
    private static List<RewardRecord> StepsToShow(SchemaType mode) {
        var steps = Steps(mode);
        var shown = steps.FindAll(static step => step.state == RewardState.Claimable);
        if (shown.Count == 0 && steps.FindLast(static step => step.state == RewardState.Claimed) is { } claimed) shown.Add(claimed);
        if (shown.Count == 0) return [.. steps.Take(2)];
        return [.. steps.Take(steps.IndexOf(shown[0])).TakeLast(1), .. shown, .. steps.Skip(steps.IndexOf(shown[^1]) + 1).Take(2)];
    }

    private static MedalData? Medal(SchemaType mode, int chapter, PlayerRole role) =>
        Record(mode, chapter)?.medalItems.Find(medal => medal.role == role);

    public static bool HaveChallengaRecord(SchemaType mode, int chapter, PlayerRole role) => Medal(mode, chapter, role) is not null;

    /// <param name="timeStamp">Network time in Unix seconds.</param>
    /// <param name="finishTime">Seconds that the run took.</param>
    public static void RecordChallengeMedal(SchemaType mode, int chapter, PlayerRole role, long timeStamp, long finishTime) {
        if (Record(mode, chapter) is not { } record || HaveChallengaRecord(mode, chapter, role)) return;
        record.medalItems.Add(new(mode, chapter, role, timeStamp, finishTime, MedalState.New));
        record.Save();
    }

    /// <summary>The first medal that has not been announced.</summary>
    public static MedalData? HaveChallengeMedal() =>
        Modes.SelectMany(Records).SelectMany(static record => record.medalItems).FirstOrDefault(static medal => medal.state == MedalState.New);

    public static void SetMedalStateShow(MedalData medalData) {
        if (Medal(medalData.schema, medalData.chapter, medalData.role) is not { } medal) return;
        medal.state = MedalState.Announced;
        Record(medalData.schema, medalData.chapter)!.Save();
    }
}
