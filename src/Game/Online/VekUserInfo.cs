namespace Lanternwood.Game;

/// <summary>Statistics about how this player plays. So far: the time played today.</summary>
public static class VekUserInfo {
    /// <summary>The played time is saved this often, so after a restart it may lag by as much.</summary>
    private const double LongestLagSeconds = 15;

    private static readonly AutoSaveValue<int> lastDayForTodayGameTime = new("_VUI_LDFTGT");
    private static readonly AutoSaveValue<double> lastTimePointForTodayGameTime = new("_VUI_LTPFTGT");

    public static int AppVersionNameCode => VekUtils.ThisVersionNameIntValue;

    /// <summary>Seconds.</summary>
    public static int TodayGameTime {
        get {
            RefreshTodayGameTime(inStart: false);
            return (int)Math.Max(VekUtils.TotalPlayedTime - lastTimePointForTodayGameTime.Value, 0);
        }
    }

    public static void Init() => RefreshTodayGameTime(inStart: true);

    public static void ReloadNeededSave() {
        lastDayForTodayGameTime.Reload(0);
        lastTimePointForTodayGameTime.Reload(0);
        Init();
    }

    /// <summary>Marks the played time at the first moment seen of a new day.</summary>
    public static void RefreshTodayGameTime(bool inStart) {
        if (lastDayForTodayGameTime.Value < WebTime.NowUnixLocalDays) {
            lastDayForTodayGameTime.Value = WebTime.NowUnixLocalDays;
            lastTimePointForTodayGameTime.Value = VekUtils.TotalPlayedTime;
        }
        double lag = lastTimePointForTodayGameTime.Value - VekUtils.TotalPlayedTime;
        if (inStart && lag is > 0 and <= LongestLagSeconds) PerFrameCallbacker.TotalPlayedTimeBoost(lag);
    }
}
