using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ChannelTests : OnlineWorld {
    private static void Answer(object code, int result, string message = "") =>
        VekChannelManager.FakePlatformMessage(string.Join(PerFrameCallbacker.PlatformEventDelims, "CommonResult", code, result, message));

    [Fact]
    public void Each_request_hears_its_own_answer_once_and_later() {
        Launch(settings: "Age=7");
        List<string> heard = [];
        VekChannelManager.LoadScores("uses up a code", null);
        VekChannelManager.LoadAds("a", isVideo: true, (result, _) => heard.Add($"a{result}"));
        VekChannelManager.LoadAds("b", isVideo: true, (result, _) => heard.Add($"b{result}"));
        VekChannelManager.LoadAds("disposed", isVideo: true, (_, _) => heard.Add("disposed"));
        VekChannelManager.DisposeAds("disposed", isVideo: true);
        VekChannelManager.CheckAntiAddictionType(age => heard.Add($"age{(int)age}"));
        Assert.Empty(heard);
        foreach (object code in new object[] { 3, 2, 2, 999, "x" }) Answer(code, result: 5);
        screen.Wait(1);
        Assert.Equal(["b5", "a5", "age2"], heard);

        VekChannelManager.SetAcceptAdsPolicy(isAccept: true);
        DataCoder.RemoveAllKeys();
        Launch();
        Assert.True(VekChannelManager.IsAcceptAdsPolicy());
    }

    [Fact]
    public void Settings_may_be_typed_with_spaces_anywhere_around_names_and_values() {
        Launch(settings: " \n[Channel] \n Name = Huawei ");
        Assert.Equal("Huawei", SDKManager.GetPlatformChannel());
    }

    [Theory]
    [InlineData(0, "Default-1,Ann,-", null)]
    [InlineData(0, "Default-1,Ann", "Parse user info fail")]
    [InlineData(0, ",Ann,-", "Parse user info fail")]
    [InlineData(3, "busy", "busy")]
    public void A_login_needs_a_user_of_three_parts(int result, string user, string? failure) {
        Launch();
        string? heard = "nothing";
        ChannelLoginManager.OnLoginResultEvent += (success, message) => heard = success ? null : message;
        ChannelLoginManager.LogIn(type: 1);
        Answer(code: 1, result, user.Replace(",", VekChannelManager.ChannelEventDelims));
        Assert.Equal((failure, failure is null ? "1" : null), (heard, ChannelLoginManager.LocalUser?.oriUserID));
        ChannelLoginManager.LogOut();
        Assert.Null(ChannelLoginManager.LocalUser);
    }

    [Fact]
    public void A_login_before_the_channel_has_started_fails_and_starts_it() {
        DesktopChannel.IsInit = false;
        string? heard = null;
        ChannelLoginManager.OnLoginResultEvent += (_, message) => heard = message;
        ChannelLoginManager.LogIn(type: 1);
        Frames(3);
        Assert.Equal(("Not init", false), (heard, ChannelLoginManager.IsInit));
        DesktopChannel.IsInit = true;
        Frames(1);
        Assert.True(ChannelLoginManager.IsInit);
    }

    [Theory]
    [InlineData("yes", true)]
    [InlineData("no", false)]
    public void The_checkout_says_that_it_is_free_and_grants_on_yes(string button, bool isBought) {
        Launch();
        Assert.Equal(isBought, Await<bool>(done => {
            VekChannelManager.Pay("Diamond-1", "A few diamonds", "$ 0.99", (result, _) => done(result == 0));
            Assert.Contains(screen.Find("ChannelPurchase").GetAllBelow<Text>(), static label => label.Value.Contains("takes no money"));
            screen.Tap("ChannelPurchase/" + button);
        }));
        screen.Until(() => !screen.IsShown("ChannelPurchase"), frames: 10);
    }

    [Theory]
    [InlineData("com.x.y.", "p", "com.x.y com.x.y.Android-Shop")]
    [InlineData("com.x.y", "p", "com.x.y com.x.y-Android-Shop")]
    [InlineData("com.x.y", "", "Lanternwood Lanternwood-Android-Default")]
    public void The_apps_ids_come_from_the_settings_row(string appId, string packageId, string ids) {
        if (packageId.Length == 0) ExpectErrors("table_sdk");
        Content("table/table_sdk.json", $$$"""{"Android": {"id": "Android", "appId": "{{{appId}}}", "packageId": "{{{packageId}}}", "defaultChannel": "Shop"}}""");
        Assert.Equal(ids, $"{SDKManager.SDKSettings.AppID} {SDKManager.SDKSettings.AppIDWithPlatformChannel}");
    }

    [Theory]
    [InlineData("21:59", 1800, "60 min", true)]
    [InlineData("22:00", 1800, "By law", false)]
    [InlineData("07:59", 0, "By law", false)]
    [InlineData("08:00", 5399, " 0 min", true)]
    [InlineData("08:00", 5400, "used up", false)]
    public void A_minor_plays_by_day_and_for_ninety_minutes(string time, int playedToday, string notice, bool mayPlay) {
        Launch();
        PerFrameCallbacker.TotalPlayedTimeBoost(9000);
        TestClock.Set(DateTimeOffset.Parse($"2090-01-01T{time}:00+08:00"));
        Assert.Equal(0, VekUserInfo.TodayGameTime);
        VekUtils.SetGameStopWatchPause(isPause: true);
        PerFrameCallbacker.TotalPlayedTimeBoost(playedToday + (playedToday == 1800 ? -0.5 : 0.5));
        UIManager.Instance.Push<Alertpanel_anti>(UIPanelType.AlertPanel_anti)!.Init();
        Assert.Contains(notice, screen.Read("words"));
        screen.Tap("answer");
        Assert.Equal((mayPlay, !mayPlay), (Screen.Top is null, Loop.QuitAsked));
    }
}
