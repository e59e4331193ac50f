namespace Lanternwood.Game.Tests;

public sealed class EventTrackerTests : OnlineWorld {
    private List<string> Named(string start) => events.FindAll(e => e.StartsWith(start, StringComparison.Ordinal));

    [Fact]
    public void Start_days_are_counted_once_a_day() {
        foreach (int day in new[] { 1, 1, 2, 5, 6 }) {
            ServerTime = new DateTimeOffset(2030, 1, day, 20, 0, 0, TimeSpan.Zero);
            Device.Clock = () => ServerTime.Value;
            Launch();
        }
        Assert.Equal(5, events.RemoveAll(static e => e == "Start_Game"));
        Assert.Equal(["FirstBoot Version=1.0.0, CST=2030-01-02, PST=2030-01-01", "Login_Next_Day", "Login_Three_Day"], events);
        Assert.Equal((4, 6), (EventTracker.TotalActiveDays, EventTracker.DaysSinceFirstActive));
    }

    [Fact]
    public void Milestones_and_points_fire_once_and_only_on_an_exact_hit() {
        for (int start = 0; start < 2; start++) {
            Launch();
            foreach (int level in new[] { 1, 2, 12, 10, 15 }) EventTracker.TrackPlayerLevel(level);
            foreach (string stage in new[] { "boss", "E-7-3", "2-1", "1_5" }) EventTracker.TrackStageSuccess(stage);
            Assert.Equal(start == 0, EventTracker.TrackPoint("first door", onlyTrackOnce: true, needCountryFlag: start == 0));
            EventTracker.TrackAdsShow(AdsType.Page, null);
            EventTracker.TrackAdsShow(AdsType.Video, "a");
            EventTracker.TrackAdsShow(AdsType.Video, "b");
            EventTracker.TrackAdsClick(AdsType.Video);
        }
        Assert.Equal(["Level_Achieve_1", "Level_Achieve_15"], Named("Level"));
        Assert.Equal(["Through_Stage_3", "Through_Stage_5"], Named("Through"));
        Assert.Equal(["Point US-first door"], Named("Point"));
        Assert.Equal(["Video_Click_1", "Video_Look_3"], Named("Video"));
        Assert.Equal((4, 4, 2, 2), (EventTracker.TotalAdsVideoShow, EventTracker.AdsVideoShowCountToday, EventTracker.TotalAdsPageShow, EventTracker.TotalAdsVideoClick));
        Assert.True(EventTracker.HasTrackedPoint("door", partOfName: true));
    }

    [Fact]
    public void Nothing_about_the_player_leaves_before_the_consent() {
        Launch(settings: "[Keys]\nUmeng=u\nReYun=a|b");
        List<string> calls = [];
        AnalyticsServices.Called += (service, call) => calls.Add($"{service} {call}");
        EventTracker.TrackPlayerLevel(3);
        screen.Wait(1);
        Assert.Empty(calls);
        Assert.All(server.Requests, static request => Assert.Empty(request.Fields.Keys.Except(["gameId", "table"])));

        GameManager.agreePrivacy.Value = true;
        Frames(1);
        Assert.Equal(["友盟 start Default", "热云 start Default", "热云 register device", "热云 login device", "友盟 event Start_Game"], calls.Take(5));
        Assert.Equal(["友盟 user level 3", "热云 event event_10", "友盟 event Level_Achieve_3"], calls.TakeLast(3));
    }
}
