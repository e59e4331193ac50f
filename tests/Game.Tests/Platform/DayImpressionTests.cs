namespace Lanternwood.Game.Tests;

public sealed class DayImpressionTests : GameWorld {
    private static void Clock(string time) => Bot.TestClock.Set(DateTimeOffset.Parse(time));

    [Fact]
    public void A_day_ends_at_local_midnight() {
        Clock("2024-03-01T23:59:00+08:00");
        DayImpression.Init();
        Assert.Equal(19783, WebTime.NowUnixLocalDays);
        Assert.Equal((60_000, 60), (DayImpression.GetToTomorrowLeftMilliseconds(), DayImpression.GetToTomorrowLeftSeconds()));
        Assert.Equal(1, DayImpression.GetTodayNextImpressionIndex("7Day"));
        Assert.True(DayImpression.LogTodayImpression("7Day"));
        Assert.False(DayImpression.LogTodayImpression("7Day"));
        Assert.Equal(0, DayImpression.GetTodayNextImpressionIndex("7Day"));
        DayImpression.GainTodaySubImpressionCount("box", 1);
        DayImpression.GainTodaySubImpressionCount("box", 1);
        Assert.Equal(2, DayImpression.GetTodaySubImpressions("box"));

        Clock("2024-03-02T00:00:00+08:00");
        Assert.Equal(0, DayImpression.GetTodaySubImpressions("box"));
        Assert.True(DayImpression.LogTodayImpression("7Day"));
        // The clock was wrong: the day before comes again, and counts only once.
        Clock("2024-03-01T12:00:00+08:00");
        Assert.Equal(2, DayImpression.GetTodaySubImpressions("box"));
        Assert.False(DayImpression.LogTodayImpression("7Day"));

        Clock("2024-03-02T12:00:00+08:00");
        Assert.False(DayImpression.LogTodayImpression("7Day"));

        Clock("2024-03-04T12:00:00+08:00");
        Restart();
        DayImpression.Init();
        Assert.Equal((2, 4, 0), (DayImpression.GetDayImpressionsCount("7Day"), DayImpression.GetDaysSinceFirstImpression("7Day"), DayImpression.GetDaysSinceFirstImpression("x")));
    }

    [Fact]
    public void Older_saves_are_taken_over() {
        Clock("2024-03-01T12:00:00+08:00");
        DataCoder.SaveDict("_DIM_T", new Dictionary<string, int> { ["7Day"] = 5 });
        DataCoder.SaveDict("_DIM_S19783", new Dictionary<string, int> { ["box"] = 3 });
        DayImpression.Init();
        Assert.Equal((5, 3), (DayImpression.GetDayImpressionsCount("7Day"), DayImpression.GetTodaySubImpressions("box")));
        Assert.False(DataCoder.HasKey("_DIM_T") || DataCoder.HasKey("_DIM_S19783"));
        Assert.True(DataCoder.HasKey("_DIM_TN") && DataCoder.HasKey("_DIM_SN19783"));
        DayImpression.ClearTodaySubImpressionCount("box");
        Assert.Equal(0, DayImpression.GetTodaySubImpressions("box"));
    }
}
