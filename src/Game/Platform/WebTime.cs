using System.Globalization;

namespace Lanternwood.Game;

/// <summary>
/// The trusted clock that every day boundary and dated reward reads. A time site sets it and a stopwatch keeps it running, so
/// turning the device's clock does not move it. Until a site has answered it runs on from the device's time at the start.
/// </summary>
public static class WebTime {
    private const int MainTimeoutSeconds = 12, BackupTimeoutSeconds = 8, SecondsPerDay = 86400;
    private const float autoRequestInterval = 3, SaveInterval = 10;
    /// <summary>A device clock this many seconds from the site's, or nearer, is right, and free of the request's latency.</summary>
    private const float DeviceTolerance = 10;
    private const int FractionDigits = 4, TicksPerFraction = 1000;
    // The year 9000: later times would overflow as the clock runs on.
    private const long LatestUnixSeconds = 221_845_392_000;

    // It counts the engine's real time, which stands still within a frame; so does Now.
    private static readonly VekStopwatch stopwatch = new();
    private static readonly AutoSaveValue<long> lastWebTimeSave = new("-1WTLW");
    private static string webTimeSite = "", webTimeSiteBackup = "";
    /// <summary>The time at which the stopwatch started, with the device's offset from UTC as it was at the start.</summary>
    private static DateTimeOffset? beginTime;
    private static float nextRequestTimer, lastWebTimeSaveTimer;
    private static bool isInit, isWebTimeSiteNormal;

    public static event Action? OnWebTimeFirstBeAvailableEvent;

    /// <summary>A site has answered in this run.</summary>
    public static bool IsWebTimeAvailable { get; set; }
    public static bool IsInRequest { get; set; }

    /// <summary>Local time minus UTC.</summary>
    public static TimeSpan timeZoneSpan => BeginTime.Offset;
    /// <summary>In UTC.</summary>
    public static DateTime Now => BeginTime.UtcDateTime.AddTicks(stopwatch.ElapsedTicks);
    public static long NowUnixSeconds => new DateTimeOffset(Now).ToUnixTimeSeconds();
    public static long NowUnixMilliseconds => new DateTimeOffset(Now).ToUnixTimeMilliseconds();
    /// <summary>Number of the local day; a new one begins at local midnight.</summary>
    public static int NowUnixLocalDays => (int)((NowUnixSeconds + (long)timeZoneSpan.TotalSeconds) / SecondsPerDay);
    /// <summary>The last trusted time in Unix milliseconds, also from earlier runs.</summary>
    public static long LastSavedWebTimestamp => lastWebTimeSave.Value;

    private static DateTimeOffset BeginTime => beginTime ?? StartClock(Device.Clock());

    public static void Init() {
        if (isInit) return;
        isInit = true;
        PerFrameCallbacker.PerFrameEvent += Step;
        PerFrameCallbacker.OnApplicationPauseEvent += static isPaused => {
            if (!isPaused) RequestWebTime();
        };
        if (lastWebTimeSave.Value is <= 0 or > LatestUnixSeconds * 1000) lastWebTimeSave.Value = NowUnixMilliseconds;
        Step();
    }

    public static DateTime GetTimeFromTimestampSeconds(long seconds) => DateTime.UnixEpoch.AddTicks(seconds * TimeSpan.TicksPerSecond);
    public static DateTime GetTimeFromTimestampMilliseconds(long milliseconds) =>
        DateTime.UnixEpoch.AddTicks(milliseconds * TimeSpan.TicksPerMillisecond);

    /// <summary>The wall time of a zone that is so many hours ahead of UTC.</summary>
    public static DateTime GetNowTimeByTimeZone(float timeZone) => Now.AddSeconds((long)(timeZone * 3600f));
    public static DateTime GetNowTimeByTimeZone(TimeSpan timeZone) => Now + timeZone;

    /// <summary>Fixes the order of the two sites; nothing is asked before. Inland devices ask the maker's server first.</summary>
    public static void NormalWebTimeSite() {
        if (isWebTimeSiteNormal) return;
        isWebTimeSiteNormal = true;
        webTimeSite = ServiceSettings.Address("Time", "https://time.example/ts.php");
        webTimeSiteBackup = ServiceSettings.Address("TimeBackup", "https://time.lanternwood.example:11443/Zq_Server_Time/getServerTime.json");
        if (SDKManager.IsInland()) (webTimeSite, webTimeSiteBackup) = (webTimeSiteBackup, webTimeSite);
    }

    public static void RequestWebTime(int timeoutMain = MainTimeoutSeconds, int timeoutBackup = BackupTimeoutSeconds) {
        if (IsInRequest || !isWebTimeSiteNormal) return;
        IsInRequest = true;
        HttpSender.DefaultInstance.HttpGet(null, webTimeSite, null, response => {
            if (response.IsAnyError) HttpSender.DefaultInstance.HttpGet(null, webTimeSiteBackup, null, OnReply, timeoutBackup);
            else OnReply(response);
        }, timeoutMain);
    }

    /// <summary>Calls back once no request is running, whatever came of it. A second wait takes the place of the first.</summary>
    public static void WaitWebTimeRequestFinished(Action onFinishedCall, bool resendRequestWhenNeeded) {
        if (IsWebTimeAvailable || !(IsInRequest || resendRequestWhenNeeded)) {
            onFinishedCall();
            return;
        }
        RequestWebTime();
        PerFrameCallbacker.Instance.Schedule("CheckWebTimeRequest", _ => {
            if (IsInRequest) return true;
            onFinishedCall();
            return false;
        });
    }

    /// <summary>Takes this as the true time from now on, and its offset as the local zone. A running request no longer counts.</summary>
    public static void Trust(DateTimeOffset time) {
        bool isFirst = !IsWebTimeAvailable;
        StartClock(time);
        IsWebTimeAvailable = true;
        IsInRequest = false;
        if (isFirst) OnWebTimeFirstBeAvailableEvent?.Invoke();
    }

    public static void SaveLastWebTime() {
        if (IsWebTimeAvailable) lastWebTimeSave.Value = NowUnixMilliseconds;
    }

    public static void ResaveNeededSave() => lastWebTimeSave.Save();

    private static DateTimeOffset StartClock(DateTimeOffset time) {
        // An empty battery starts a computer in 1970, too near to 0: in a saved time that means never.
        if (time.Year < 1971) time = time.AddYears(1);
        beginTime = time;
        stopwatch.Restart();
        return time;
    }

    private static void Step() {
        lastWebTimeSaveTimer -= Time.RealDelta;
        if (IsWebTimeAvailable && lastWebTimeSaveTimer <= 0) {
            lastWebTimeSaveTimer = SaveInterval;
            SaveLastWebTime();
        }
        if (IsWebTimeAvailable || IsInRequest) return;
        nextRequestTimer -= Time.RealDelta;
        if (nextRequestTimer > 0) return;
        nextRequestTimer = autoRequestInterval;
        RequestWebTime();
    }

    private static void OnReply(HttpResponse response) {
        if (!IsInRequest) return;
        IsInRequest = false;
        if (ParseReply(response.Text) is not { } siteTime) return;
        var deviceTime = Device.Clock();
        bool isDeviceRight = (float)(siteTime - deviceTime).Duration().TotalSeconds < DeviceTolerance;
        Trust((isDeviceRight ? deviceTime : siteTime).ToOffset(timeZoneSpan));
    }

    /// <summary>"1700000000.1234 and more": Unix seconds and ten-thousandths.</summary>
    private static DateTimeOffset? ParseReply(string? text) {
        if (text?.Split(['.', ' '], 3) is not [var whole, var fraction, ..]) return null;
        if (!TryParseDigits(whole, out long seconds) || seconds > LatestUnixSeconds) return null;
        if (!TryParseDigits(fraction.TrimEnd().PadRight(FractionDigits, '0')[..FractionDigits], out long parts)) return null;
        return DateTimeOffset.FromUnixTimeSeconds(seconds).AddTicks(parts * TicksPerFraction);
    }

    private static bool TryParseDigits(string text, out long value) =>
        long.TryParse(text, NumberStyles.AllowLeadingWhite, CultureInfo.InvariantCulture, out value);
}
