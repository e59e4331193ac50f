namespace Lanternwood.Game;

/// <summary>Minors play by day and for at most 90 minutes. Both rules go by the device's clock and need no network.</summary>
public static class MinorRules {
    private const int FirstHour = 8, CurfewHour = 22, SecondsPerDay = 5400;

    public static bool IsCurfew => Device.Clock().Hour is < FirstHour or >= CurfewHour;
    public static int SecondsLeftToday => SecondsPerDay - VekUserInfo.TodayGameTime;
    public static bool MayPlay => !IsCurfew && SecondsLeftToday > 0;
}
