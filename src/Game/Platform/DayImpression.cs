namespace Lanternwood.Game;

/// <summary>
/// Remembers by name on which days something happened, and counts things that start again each day. Days are local days of
/// the trusted time, so turning the device's clock opens no new one.
/// </summary>
public static class DayImpression {
    private const string FirstKey = "_DIM_F", LastKey = "_DIM_L", TotalsKey = "_DIM_TN", CountersKey = "_DIM_SN";
    /// <summary>Before the name of a log: the day's counter that tells whether it was logged.</summary>
    private const string LoggedMark = "_logged_";
    // Older saves: read once and removed.
    private const string OldTotalsKey = "_DIM_T", OldCountersKey = "_DIM_S";

    private static Dictionary<string, int> dayPointFirstImpression = [], dayPointLastImpression = [];
    private static Dictionary<string, int> daysTotalImpressionsNew = [], oneDaySubImpressionsNew = [];
    private static int dayPointLastSubImpressions;

    public static void Init() => ReloadNeededSave(resetSaveFirst: true);

    /// <summary>True only for the first call of a day.</summary>
    public static bool LogTodayImpression(string impressionType) {
        int today = WebTime.NowUnixLocalDays;
        if (dayPointFirstImpression.TryAdd(impressionType, today)) DataCoder.SaveDict(FirstKey, dayPointFirstImpression);
        if (!IsLogDue(impressionType)) return false;
        GainTodaySubImpressionCount(LoggedMark + impressionType, 1);
        dayPointLastImpression[impressionType] = today;
        daysTotalImpressionsNew[impressionType] = GetDayImpressionsCount(impressionType) + 1;
        DataCoder.SaveDict(LastKey, dayPointLastImpression);
        DataCoder.SaveDict(TotalsKey, daysTotalImpressionsNew);
        return true;
    }

    /// <summary>The number that a log of today would get; 0 if today is logged already.</summary>
    public static int GetTodayNextImpressionIndex(string impressionType) => IsLogDue(impressionType) ? GetDayImpressionsCount(impressionType) + 1 : 0;

    /// <summary>
    /// A day is logged once, in whatever order a wrong clock visits the days. A last day that lies ahead becomes today: putting the clock
    /// right brings nothing, but the next day does.
    /// </summary>
    private static bool IsLogDue(string impressionType) {
        int today = WebTime.NowUnixLocalDays;
        if (!dayPointLastImpression.TryGetValue(impressionType, out int last)) return true;
        if (last > today) {
            dayPointLastImpression[impressionType] = today;
            DataCoder.SaveDict(LastKey, dayPointLastImpression);
        }
        return last < today && GetTodaySubImpressions(LoggedMark + impressionType) == 0;
    }

    public static int GetDayImpressionsCount(string impressionType) => daysTotalImpressionsNew.GetValueOrDefault(impressionType);

    /// <summary>1 on the first day itself, 0 if there was none.</summary>
    public static int GetDaysSinceFirstImpression(string impressionType) =>
        dayPointFirstImpression.TryGetValue(impressionType, out int first) ? Math.Max(0, WebTime.NowUnixLocalDays - first + 1) : 0;

    public static int GetTodaySubImpressions(string impressionType) => TodaysCounters().GetValueOrDefault(impressionType);

    public static void GainTodaySubImpressionCount(string impressionType, int count) {
        if (count != 0) SetCounter(impressionType, GetTodaySubImpressions(impressionType) + count);
    }

    public static void ClearTodaySubImpressionCount(string impressionType) {
        if (GetTodaySubImpressions(impressionType) != 0) SetCounter(impressionType, 0);
    }

    /// <summary>Until the next local midnight.</summary>
    public static int GetToTomorrowLeftMilliseconds() {
        long tomorrow = (WebTime.NowUnixLocalDays + 1) * 86_400_000L;
        return (int)Math.Max(0, tomorrow - WebTime.NowUnixMilliseconds - (long)WebTime.timeZoneSpan.TotalMilliseconds);
    }

    public static int GetToTomorrowLeftSeconds() => GetToTomorrowLeftMilliseconds() / 1000;

    /// <summary>Reads everything again; what the save does not hold stays, unless it is to be forgotten first.</summary>
    public static void ReloadNeededSave(bool resetSaveFirst) {
        if (resetSaveFirst) (dayPointFirstImpression, dayPointLastImpression, daysTotalImpressionsNew) = ([], [], []);
        dayPointLastImpression = DataCoder.LoadDict<string, int>(LastKey) ?? dayPointLastImpression;
        dayPointFirstImpression = DataCoder.LoadDict<string, int>(FirstKey) ?? dayPointFirstImpression;
        daysTotalImpressionsNew = MigrateKey(OldTotalsKey, TotalsKey) ?? DataCoder.LoadDict<string, int>(TotalsKey) ?? daysTotalImpressionsNew;
        LoadDaySubImpressions();
    }

    private static void SetCounter(string impressionType, int count) {
        oneDaySubImpressionsNew[impressionType] = count;
        DataCoder.SaveDict(CountersKey + dayPointLastSubImpressions, oneDaySubImpressionsNew);
    }

    // The day can also go back, when a wrong clock is put right.
    private static Dictionary<string, int> TodaysCounters() {
        if (dayPointLastSubImpressions != WebTime.NowUnixLocalDays) LoadDaySubImpressions();
        return oneDaySubImpressionsNew;
    }

    private static void LoadDaySubImpressions() {
        int today = WebTime.NowUnixLocalDays;
        dayPointLastSubImpressions = today;
        oneDaySubImpressionsNew = MigrateKey(OldCountersKey + today, CountersKey + today)
            ?? DataCoder.LoadDict<string, int>(CountersKey + today) ?? [];
    }

    private static Dictionary<string, int>? MigrateKey(string oldKey, string newKey) {
        if (DataCoder.LoadDict<string, int>(oldKey) is not { } old) return null;
        DataCoder.SaveDict(newKey, old);
        DataCoder.RemoveKey(oldKey);
        return old;
    }
}
