namespace Lanternwood.Game;

/// <summary>The month card. Nobody can buy one yet.</summary>
public sealed class MonthCardVIPManager {
    public static MonthCardVIPManager instance { get; } = new();

    public bool IsOpenMonthCard() => false;
    public bool IsMonthCardVip() => false;
    public bool IsCanGetEveryDayAward() => false;
    public void AddMonthCardVip(int numDays, int showType) { }
}
