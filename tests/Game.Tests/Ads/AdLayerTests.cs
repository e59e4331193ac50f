using System.Text.Json;
using Lanternwood.Server;

namespace Lanternwood.Game.Tests;

/// <summary>Queues of several networks, as a server's ad order sets them up.</summary>
public sealed class AdLayerTests : OnlineWorld {
    private const string Scene = "Revive";

    /// <summary>1 to 3 are the channel's, 4 fails at once, 5 never answers, 6 claims to be ready.</summary>
    private static readonly Dictionary<string, string> units = new[] { 99, 99, 99, 2, 7, 4 }.Index().ToDictionary(static u => $"{u.Index + 1}",
        static u => $"u{u.Index + 1}," + JsonSerializer.Serialize(new { type = 1, platform = u.Item, placementID = $"p{u.Index + 1}", limitMinutes = 5, noFillWait = 30 }));

    private static AdsQueue Queue => AdsManager.GetAdsQueue(Scene)!;

    private void OfferOrder(string order, int policy = 1, int subQueue = 1, string version = "1,2,0", bool withUnits = true, int subTimeout = 5) {
        string keydata = JsonSerializer.Serialize(new { subQueue, subTimeout, showLoad = 1 });
        Offer("ad_order", JsonSerializer.Serialize(new {
            version,
            one = new { a = Scene + ",Huawei:2;Default:1", b = "Heal,2" },
            two = new { a = "a:1\nb:2:3\na:9" },
            thr = withUnits ? units : null,
            four = new Dictionary<string, object> { ["1"] = new { idData = order, state = policy, keydata }, ["2"] = new { idData = "1,1,", state = 1, keydata } },
        }));
    }

    private void LaunchAndFetch() {
        Launch();
        screen.Until(static () => AdsManager.m_lastRequireServerResult);
    }

    private void LaunchWith(string order, int policy = 1, int subQueue = 1, int subTimeout = 5) {
        OfferOrder(order, policy, subQueue, subTimeout: subTimeout);
        LaunchAndFetch();
        Launch();
    }

    [Fact]
    public void A_servers_order_counts_from_the_next_start_until_a_broken_one_removes_it() {
        OfferOrder("1,0,x,9,2,", version: "1,4,7,6");
        LaunchAndFetch();
        Assert.Equal((1, 7), (AdsManager.GetAdsSetting().version, AdsManager.GetServerControlVersion()));
        Assert.Equal([false, true, true], Enumerable.Range(0, 3).Select(AdsManager.CheckServerBitwiseVersionContain));
        OfferOrder("3", version: "5,6,0");
        LaunchAndFetch();
        OfferOrder("1", version: "1,4,0", withUnits: false);
        LaunchAndFetch();
        Assert.Equal([100, 0, 200], Queue.adsUnitsInfos.Select(static unit => unit.id));
        Assert.Equal([101, 101], AdsManager.GetAdsQueue("Heal")!.adsUnitsInfos.Select(static unit => unit.id));
        Launch();
        Assert.Equal((1, "1", "2:3"), (AdsManager.GetAdsSetting().version, AdsManager.GetAdsSettingExtraArgs("a"), AdsManager.GetAdsSettingExtraArgs("b")));
    }

    [Theory]
    [InlineData(AdsQueueType.AbsolutePriority, 3, 4, "u1")]
    [InlineData(AdsQueueType.TurnsPriority, 3, 4, "u2")]
    [InlineData(AdsQueueType.Turns, 2, 1, "u3")]
    [InlineData(AdsQueueType.Invalid, 1, 0, null)]
    public void The_policy_turns_the_order_by_the_shows_so_far(AdsQueueType policy, int subQueue, int shows, string? first) {
        LaunchWith("1,2,3", (int)policy, subQueue);
        foreach (var unit in Queue.adsUnitsInfos) AdsManager.OnPlacementReady(unit.placementID, includeAutoLoadUnit: false);
        Queue.showCount = shows;
        Assert.Equal(first, Queue.GetReadyUnit()?.name);
    }

    [Theory]
    [InlineData("4,0,1", 0.5f, 1.3f)]
    [InlineData("5,1", 5.5f, 6.3f)]
    public void Loading_passes_failed_units_at_once_and_silent_ones_after_their_time(string order, float least, float most) {
        LaunchWith(order);
        float start = Time.Real;
        Queue.Load();
        screen.Until(static () => Queue.IsReady());
        Assert.InRange(Time.Real - start, least, most);
        Assert.True(AdsManager.IsAdsSceneReady("Heal"), "the other queue's copy of the placement is ready too");
        Assert.Single(events, "AdsFill Fill|u1|p1");
    }

    [Fact]
    public void A_loaded_ad_expires_and_no_fill_pauses_the_loading() {
        LaunchWith("1");
        var now = DateTimeOffset.FromUnixTimeSeconds(6000);
        Device.Clock = () => now;
        var unit = Queue.adsUnitsInfos[0];
        AdsManager.OnPlacementReady("p1", includeAutoLoadUnit: false);
        now = now.AddMinutes(4);
        Assert.True(unit.IsReady());
        now = now.AddMinutes(1);
        Assert.False(unit.IsReady());
        AdsManager.OnPlacementLoadError("p1", isNoFill: true, includeAutoLoadUnit: false);
        now = now.AddSeconds(29);
        Assert.False(unit.Load(trackEvent: true));
        now = now.AddSeconds(1);
        Assert.True(unit.Load(trackEvent: true));
    }

    [Theory]
    [InlineData("5,5", Scene, "True LoadFail False", 10)]
    [InlineData("5", Scene, "True LoadFail False", 30, 0)]
    [InlineData("4", Scene, "True LoadFail False", 1.3f)]
    [InlineData("6", Scene, "ShowFail", 0)]
    [InlineData("1", "Nowhere", "AdsSceneError", 0)]
    public void A_video_that_cannot_play_ends_in_one_error(string order, string scene, string expected, float seconds, int subTimeout = 5) {
        LaunchWith(order, subTimeout: subTimeout);
        List<string> heard = [];
        float start = Time.Real;
        AdsManager.TypicalLoadAndShowVideoAds(new(scene, "", isInvisibleMode: true), error => heard.Add($"{error}"), show => heard.Add($"{show}"), () => heard.Add("watched"));
        for (int i = 0; i < 2000 && !heard.Exists(static word => word.Length > 5); i++) Frames(1);
        Assert.InRange(Time.Real - start, seconds - 0.3f, seconds + 1.2f);
        Frames(100);
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void An_ad_that_loads_behind_the_one_on_screen_can_be_shown_next() {
        LaunchWith("1");
        Queue.Load();
        for (int show = 0; show < 2; show++) {
            screen.Until(static () => Queue.IsReady());
            // The loading that made it ready has to end first.
            Frames(20);
            Assert.True(Await<bool>(static answer => Queue.Show((_, isWatched) => answer(isWatched))));
        }
    }

    [Theory]
    [InlineData(1 << 1, false)]
    [InlineData(1 << 2, true)]
    public void Some_channels_end_a_silent_ad_when_the_player_returns(int extraCode, bool isWatched) {
        LaunchWith("1");
        DesktopChannel.ExtraCode = extraCode;
        Queue.Load();
        screen.Until(static () => Queue.IsReady());
        Assert.Equal(isWatched, Await<bool>(answer => {
            Queue.Show((_, success) => answer(success));
            Loop.SetBackground(true);
            Loop.SetBackground(false);
        }));
        Assert.Empty(AdsManager.InShowUnit);
    }

    [Theory]
    [InlineData("Huawei", Fault.None, "3.0.0")]
    [InlineData("Other", Fault.None, "2.0.0")]
    [InlineData("Oppo", Fault.None, null)]
    [InlineData("Other", Fault.Garbage, null)]
    public void An_update_comes_from_the_channels_notice_or_the_default_one(string channel, Fault fault, string? version) {
        Offer("notices", JsonSerializer.Serialize(new { Default = Notice("2.0.0", 100), Huawei = Notice("3.0.0", 100), Oppo = Notice("3.0.0", 0) }));
        Launch(settings: $"Name={channel}");
        SetFault(fault);
        Assert.Equal(version, Await<string?>(static answer => AdsManager.CheckServerUpdateAppInfo((_, name, _) => answer(name), 5)));

        static object Notice(string version, int percent) => new { version, dataaddress = JsonSerializer.Serialize(new { UpdatePath = "there", Percent = percent }) };
    }
}
