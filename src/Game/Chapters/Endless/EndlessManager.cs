namespace Lanternwood.Game;

/// <summary>The endless mode: its enemies' strength, its seasons, and each hero's reward ladder.</summary>
public static class EndlessManager {
    /// <summary>Counters of the day: endless runs finished, and daily gifts taken.</summary>
    public const string RunsTodayKey = "Endless", GiftsTodayKey = "EndlessRwardDay";
    private const string OpenedKey = "OpenEndless", IsNewKey = "EndlessIsNew", SeasonKey = "SeasonNum";

    /// <summary>The season in force. Raising it in the settings wipes the bests and the ladders at the next start.</summary>
    public static int curSeasonNum => VekInitArgs.GetBase("Endless")["Season"].AsInt;
    /// <summary>The season whose bests are saved.</summary>
    public static int seasonNum => DataCoder.LoadValue<int>(SeasonKey);

    public static IReadOnlyCollection<DynamicEndlessReward> Rungs => SingleDynamicGroup<DynamicEndlessReward>.Instance.Infos.Values;

    public static void Init() => Init(curSeasonNum);

    public static void Init(int season) {
        StaticGroup<EndlessEnemyInfo>.Reload();
        StaticGroup<EndlessRewardInfo>.Reload();
        SingleDynamicGroup<DynamicEndlessReward>.Instance.Reload<EndlessRewardInfo>();
        var bests = UserDataManager.instance.EndlessScore;
        if (seasonNum < season) {
            bests.Value.Clear();
            DataCoder.SaveValue(SeasonKey, season);
            ClearAllRewardState();
        }
        foreach (var hero in Enum.GetValues<PlayerRole>()) bests.Value.TryAdd(hero, 0);
        bests.Save();
    }

    public static void ClearAllRewardState() {
        foreach (var rung in Rungs.Where(static rung => rung.getPlayerList.Count > 0)) {
            rung.getPlayerList.Clear();
            rung.Save();
        }
        DayImpression.ClearTodaySubImpressionCount(GiftsTodayKey);
        DayImpression.ClearTodaySubImpressionCount(RunsTodayKey);
    }

    /// <summary>From the table, and by formula beyond it. The mix of float and double is part of the rule.</summary>
    public static EndlessEnemyData GetBaseData(int level) {
        if (StaticGroup<EndlessEnemyInfo>.GetStaticInfoById(level) is { hp: > 0 } row) return new(row.atk, row.hp);
        double growth = 8.5 + 0.3f * ((level - 5) / 10);
        float floors = (1 + 0.001f * level) * (15 * (level - 1));
        return new(500 + 60 * (level - 1) + 120 * (level / 50), (int)(growth * floors + 1800));
    }

    public static int BestFloor(PlayerRole hero) => UserDataManager.instance.EndlessScore.Value.GetValueOrDefault(hero);

    public static RungState GetRoleEndlessRewardState(PlayerRole playerRole, int id) {
        if (!UserDataManager.instance.HaveRole(playerRole) || SingleDynamicGroup<DynamicEndlessReward>.Instance.GetInfoById(id) is not { } rung)
            return RungState.Ahead;
        if (rung.StaticInfo.GiftOf(playerRole).type == EndlessGiftType.None) return RungState.Empty;
        if (rung.getPlayerList.Contains(playerRole)) return RungState.Claimed;
        return BestFloor(playerRole) >= rung.StaticInfo.lv ? RungState.Claimable : RungState.Ahead;
    }

    /// <summary>The floor of the hero's next reward; -1 if there is none.</summary>
    public static int GetNextEndlessRewardLevel(PlayerRole playerRole) {
        foreach (var row in StaticGroup<EndlessRewardInfo>.Infos.Values) {
            if (row.lv > BestFloor(playerRole) && row.GiftOf(playerRole).type != EndlessGiftType.None) return row.lv;
        }
        return -1;
    }

    public static bool IsOpenEndless() =>
        DataCoder.LoadValue<bool>(OpenedKey) || ChapterManager.HasFinished(SchemaType.NormalSchema, ChapterManager.EndlessChapter);

    /// <summary>Makes the unlock permanent and marks the mode as new; true only the first time.</summary>
    public static bool RecordOpened() {
        if (DataCoder.LoadValue<bool>(OpenedKey)) return false;
        DataCoder.SaveValue(OpenedKey, true);
        DataCoder.SaveValue(IsNewKey, true);
        return true;
    }

    public static bool IsNewOpen() => DataCoder.LoadValue<bool>(IsNewKey);

    public static void NewOpenRecord() {
        if (IsNewOpen()) DataCoder.SaveValue(IsNewKey, false);
    }

    /// <summary>The gift for finishing an endless run today.</summary>
    public static RungState DailyGiftState =>
        DayImpression.GetTodaySubImpressions(GiftsTodayKey) > 0 ? RungState.Claimed :
        DayImpression.GetTodaySubImpressions(RunsTodayKey) > 0 ? RungState.Claimable : RungState.Ahead;

    public static bool CheckHaveEndlessGift() => DailyGiftState == RungState.Claimable ||
        Enum.GetValues<PlayerRole>().Any(static hero => Rungs.Any(rung => GetRoleEndlessRewardState(hero, rung.Id) == RungState.Claimable));
}
