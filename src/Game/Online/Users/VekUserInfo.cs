namespace Lanternwood.Game;

/// <summary>Facts about the player and this installation, for the conditions by which the server tells players apart.</summary>
public static partial class VekUserInfo {
    /// <summary>The played time is saved this often, so after a restart it may lag by as much.</summary>
    private const double LongestLagSeconds = 15;
    private const int TypeSteps = 4;

    private static readonly AutoSaveValue<string?> saveId = new("_VUI_SI"), installVersion = new("_VUI_IV"), installTableVersion = new("_VUI_ITV");
    // Local day numbers.
    private static readonly AutoSaveValue<int> lastPayDayPoint = new("_VUI_LPDP");
    private static readonly AutoSaveValue<int> lastStartDayPoint = new("_VUI_LSDP"), lastLastStartDayPoint = new("_VUI_LLSDP");
    private static readonly AutoSaveValue<int> firstPayDaySinceInstall = new("_VUI_FPDPSA"), firstPayDayByActiveDays = new("_VUI_FPDAD");
    private static readonly AutoSaveValue<int> totalStartTimes = new("_VUI_TST"), lastDayForTodayGameTime = new("_VUI_LDFTGT");
    private static readonly AutoSaveValue<double> lastTimePointForTodayGameTime = new("_VUI_LTPFTGT");
    private static readonly AutoSaveValue<long> installTimestamp = new("_VUI_ITS");
    private static readonly AutoSaveList<Payment> payments = new("_VUI_PAY", []);

    private static HotVersion installTableVersionInstance = new();
    /// <summary>From what amount, and from how many ads, a player is of each type; ascending.</summary>
    private static float[] payUserDefine = [];
    private static int[] adsUserDefine = [];
    private static int noAdsPayUserWatchDays;
    private static float smallPayUserSinglePayDefine;
    private static bool isInit;

    public static VekUserLoginType UserLoginType { get; private set; }
    public static string SaveID => saveId.Value ?? "";
    /// <summary>The bytes of a whole store hold the save that is being played, at whatever time. On the disk another may have replaced it.</summary>
    public static bool IsSameSave(byte[] savedDataBytes) => DataCoder.HasValue(savedDataBytes, saveId.Key, SaveID);
    public static int TotalStartTimes => totalStartTimes.Value;
    public static DateTime InstallTime => WebTime.GetTimeFromTimestampSeconds(installTimestamp.Value);
    public static string InstallVersion => installVersion.Value ?? "";
    public static HotVersion InstallTableVersion => installTableVersionInstance;
    public static int LastNotActiveDays => Math.Max(lastStartDayPoint.Value - lastLastStartDayPoint.Value - 1, 0);
    public static int LastNotPayDays => Math.Max(Today - lastPayDayPoint.Value - 1, 0);

    public static IReadOnlyList<Payment> Payments => payments.Value;
    public static float PayValue => Payments.Sum(static payment => payment.amount);
    public static int PayCount => Payments.Count;
    public static float SinglePayValue => PayValue / Math.Max(PayCount, 1);
    public static float PerInstalledDaysPayValue => PayValue / Math.Max(TotalInstallDays, 1);
    public static float PerActivedDaysPayValue => PayValue / Math.Max(TotalActiveDays, 1);
    public static int FirstPayDaySinceInstall => firstPayDaySinceInstall.Value;
    public static int FirstPayDayByActiveDays => firstPayDayByActiveDays.Value;
    public static bool IsSmallPayUser => PayCount > 0 && SinglePayValue <= smallPayUserSinglePayDefine;

    public static VekPayUserType PayUserType =>
        Array.FindLastIndex(payUserDefine, static least => PayValue >= least) is >= 0 and var step ? VekPayUserType.小R + step : VekPayUserType.未定义;

    public static VekAdsUserType AdsUserType =>
        Array.FindLastIndex(adsUserDefine, static least => AdsCount >= least) is >= 0 and var step ? VekAdsUserType.小A + step : VekAdsUserType.未定义;

    public static VekUserType UserType {
        get {
            if (PayUserType != VekPayUserType.未定义) return (VekUserType)PayUserType;
            if (AdsUserType != VekAdsUserType.未定义) return (VekUserType)AdsUserType;
            return noAdsPayUserWatchDays > 0 && TotalActiveDays > noAdsPayUserWatchDays ? VekUserType.白嫖 : VekUserType.未定义;
        }
    }

    /// <summary>Seconds.</summary>
    public static int TodayGameTime {
        get {
            RefreshTodayGameTime(inStart: false);
            return (int)Math.Max(VekUtils.TotalPlayedTime - lastTimePointForTodayGameTime.Value, 0);
        }
    }

    private static int Today => WebTime.NowUnixLocalDays;

    public static void Init() {
        if (isInit) return;
        isInit = true;
        ReadDefinitions(VekInitArgs.GetBase("UserProprety"));
        if (WebTime.IsWebTimeAvailable) MarkStartDay();
        else WebTime.OnWebTimeFirstBeAvailableEvent += MarkStartDay;
        CalStartGame();
    }

    private static void ReadDefinitions(ToleranceJsonData section) {
        string[] amounts = section["付费金额玩家定义"].AsString.Split('|', StringSplitOptions.RemoveEmptyEntries);
        string[] adCounts = section["广告次数玩家定义"].AsString.Split('|', StringSplitOptions.RemoveEmptyEntries);
        if (amounts.Length == TypeSteps && adCounts.Length == TypeSteps) {
            payUserDefine = [.. amounts.Select(VekExtend.TryParseTo<float>)];
            adsUserDefine = [.. adCounts.Select(VekExtend.TryParseTo<int>)];
        }
        noAdsPayUserWatchDays = section["白嫖玩家观察天数"].AsInt;
        smallPayUserSinglePayDefine = section["小额付费玩家单笔金额"].AsInt;
        UserLoginType = (VekUserLoginType)section["用户登录类型"].AsInt;
    }

    public static void ReloadNeededSave() {
        foreach (var text in (AutoSaveValue<string?>[])[saveId, installVersion, installTableVersion]) text.Reload(null);
        AutoSaveValue<int>[] numbers = [lastPayDayPoint, lastStartDayPoint, lastLastStartDayPoint, firstPayDaySinceInstall, firstPayDayByActiveDays,
            totalStartTimes, lastDayForTodayGameTime];
        foreach (var number in numbers) number.Reload(0);
        lastTimePointForTodayGameTime.Reload(0);
        installTimestamp.Reload(0);
        payments.Reload([]);
        CalStartGame();
    }

    public static void CalStartGame() {
        // Not from the game's seeded dice: two installations must not share an id.
        if (SaveID.Length == 0) saveId.Value = $"S{ChannelID}{Random.Shared.Next(1000, 10000)}{Guid.NewGuid().GetHashCode()}";
        totalStartTimes.Value++;
        if (lastPayDayPoint.Value == 0) lastPayDayPoint.Value = Today - 1;
        if (installTimestamp.Value == 0) installTimestamp.Value = WebTime.NowUnixSeconds;
        if (InstallVersion.Length == 0) installVersion.Value = AppVersion;
        if (string.IsNullOrEmpty(installTableVersion.Value) && TableVersionMain > 0) installTableVersion.Value = TableVersion.VersionName;
        installTableVersionInstance = string.IsNullOrEmpty(installTableVersion.Value) ? new() : new() { VersionName = installTableVersion.Value };
        RefreshTodayGameTime(inStart: true);
    }

    /// <summary>Start days move only on trusted time.</summary>
    private static void MarkStartDay() {
        if (lastStartDayPoint.Value == 0) lastStartDayPoint.Value = Today;
        if (lastLastStartDayPoint.Value == 0) lastLastStartDayPoint.Value = Today;
        if (lastStartDayPoint.Value >= Today) return;
        lastLastStartDayPoint.Value = lastStartDayPoint.Value;
        lastStartDayPoint.Value = Today;
    }

    public static void RecordPayment(float amount, string billingPoint, int functionCode) {
        payments.Value.Add(new() { amount = amount, billingPoint = billingPoint, functionCode = functionCode });
        payments.Save();
        CalPay();
    }

    public static void CalPay() {
        lastPayDayPoint.Value = Today;
        if (FirstPayDaySinceInstall == 0) firstPayDaySinceInstall.Value = TotalInstallDays;
        if (FirstPayDayByActiveDays == 0) firstPayDayByActiveDays.Value = TotalActiveDays;
    }

    /// <summary>Marks the played time at the first moment seen of a new day. A clock that was ahead and is put right begins no new one.</summary>
    public static void RefreshTodayGameTime(bool inStart) {
        int last = lastDayForTodayGameTime.Value;
        if (last != Today) lastDayForTodayGameTime.Value = Today;
        if (last < Today) lastTimePointForTodayGameTime.Value = VekUtils.TotalPlayedTime;
        double lag = lastTimePointForTodayGameTime.Value - VekUtils.TotalPlayedTime;
        if (inStart && lag is > 0 and <= LongestLagSeconds) PerFrameCallbacker.TotalPlayedTimeBoost(lag);
    }
}
