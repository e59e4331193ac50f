namespace Lanternwood.Game;

/// <summary>A saved count that starts again at 0 on every local day of the trusted time.</summary>
public sealed class DailyCounter(string key) {
    public int Value => DayImpression.GetTodaySubImpressions(key);

    public void Add(int count) => DayImpression.GainTodaySubImpressionCount(key, count);
}
