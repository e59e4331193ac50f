namespace Lanternwood.Game;

/// <summary>The clock that dated rewards hang on. With no time server to ask yet, it trusts the device.</summary>
public static class WebTime {
    private const string LastTimeKey = "-1WTLW";
    private static long lastTime;

    /// <summary>Local time minus UTC, as it was at the start.</summary>
    public static TimeSpan DeviceOffset { get; private set; }

    public static bool IsWebTimeAvailable { get; set; } = true;
    public static long LastSavedWebTimestamp => lastTime;
    public static event Action? OnWebTimeFirstBeAvailableEvent { add { } remove { } }
    public static bool IsInRequest { get; set; }

    public static DateTime Now => Device.Clock().UtcDateTime;
    public static long NowUnixMilliseconds => new DateTimeOffset(Now).ToUnixTimeMilliseconds();
    /// <summary>Number of the local day; a new one begins at local midnight.</summary>
    public static int NowUnixLocalDays => (int)((NowUnixMilliseconds / 1000 + (long)DeviceOffset.TotalSeconds) / 86400);

    public static void Init() {
        DeviceOffset = Device.Clock().Offset;
        lastTime = DataCoder.LoadValue(LastTimeKey, out long saved) ? saved : NowUnixMilliseconds;
    }

    /// <summary>Asks a server for the time. There is none to ask, so what is known stays.</summary>
    public static void RequestWebTime(int timeoutMain, int timeoutBackup) { }

    public static void SaveLastWebTime() {
        if (!IsWebTimeAvailable) return;
        lastTime = NowUnixMilliseconds;
        ResaveNeededSave();
    }

    public static void ResaveNeededSave() => DataCoder.SaveValue(LastTimeKey, lastTime);
}
