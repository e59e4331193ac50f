using Lanternwood.Bot;
using Lanternwood.Server;
using static Lanternwood.Game.CorvaneTracker;

namespace Lanternwood.Game.Tests;

public sealed class GiftRequestTests : OnlineWorld {
    /// <summary>And gives the game time to save what it got.</summary>
    private ActiveCodeResult Redeem(string code) {
        var result = Await<ActiveCodeResult>(done => SendActiveCode(code, done));
        DataCoder.Flush();
        Frames(2);
        return result;
    }

    [Fact]
    public void Each_answer_of_the_backend_has_its_result() {
        Offer("gift_codes", """
            {"a&b 礼=+": {"gift": {"name": "灯", "pay": "Alice Pack"}, "single": true, "channel": "Store"},
             "OLD": {"gift": {}, "until": "2020-01-01"}, "ELSEWHERE": {"gift": {}, "channel": "Huawei"}, "PLAIN": {"gift": {"name": "x"}}}
            """);
        Launch(settings: "Name=Store");
        var first = Redeem("a&b 礼=+");
        var request = Assert.Single(RequestsTo("topup_back.json"));
        Assert.Equal((0, "灯", request["DeviceTime"]), (first.resultCode, first.jsonData["name"].AsString, first.timestamp));
        Assert.Equal(["uId", "AppName", "channel", "DeviceTime", "OrderNumber", "Version", "sign"], request.Fields.Keys);
        Assert.Equal(("None", "example.lanternwood-Android-Store", "1"), (request["uId"], request["AppName"], request["Version"]));
        Assert.Equal([4, 3, 5, 1], new[] { "a&b 礼=+", "OLD", "ELSEWHERE", "UNKNOWN" }.Select(code => Redeem(code).resultCode));

        SetFault(Fault.WrongSign);
        Assert.True(Redeem("PLAIN") is { resultCode: 2, message: null });
        Launch(isOnline: false);
        Assert.Equal(-1, Redeem("PLAIN").resultCode);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_single_code_whose_answer_was_lost_is_redeemed_by_its_next_try(bool isGameClosed) {
        Offer("gift_codes", """{"ONLY ONE": {"gift": {"name": "x"}, "single": true}, "OTHER": {"gift": {"name": "x"}}}""");
        Launch();
        if (isGameClosed) {
            SendActiveCode("ONLY ONE", static _ => { });
            Assert.True(SpinWait.SpinUntil(() => RequestsTo("topup_back.json").Count > 0, TimeSpan.FromSeconds(20)));
        }
        else {
            SetFault(Fault.CutBody);
            Assert.Equal(-1, Redeem("ONLY ONE").resultCode);
            SetFault(Fault.None);
        }
        ServerTime = TestClock.Noon.AddMinutes(1);
        Launch();
        Assert.Equal([0, 0, 4], new[] { "OTHER", "ONLY ONE", "ONLY ONE" }.Select(code => Redeem(code).resultCode));
    }

    [Theory]
    [InlineData("DC", 0)]
    [InlineData("private/values", -1)]
    public void A_full_disk_spends_no_single_code(string folder, int result) {
        ExpectErrors("cannot write", "could not be written");
        Offer("gift_codes", """{"ONLY ONE": {"gift": {"name": "x"}, "single": true}}""");
        Launch();
        // What is still being written has a draft there.
        DataCoder.Flush();
        DeviceSecrets.Flush();
        // No change to that folder can be written.
        Directory.CreateDirectory(Folder($"data/{folder}.draft"));
        DataCoder.SaveValue("the gift", 1);
        Assert.Equal(result, Redeem("ONLY ONE").resultCode);
        Loop.End();
        Startup.Reset();
        Directory.Delete(Folder($"data/{folder}.draft"));
        Launch();
        Assert.Equal(0, Redeem("ONLY ONE").resultCode);
    }

    [Fact]
    public void The_sign_matches_the_backends_worked_example() {
        Launch(settings: "[Keys]\nSignPositions=3|5|2");
        SDKManager.SDKSettings.appId = "com.x.y";
        Assert.Equal("c119c880acb6c73d89bc1ffffd9488f9", GetSign(null, "com.x.y-Android1700000000123ABCDE1None", "1700000000123"));
    }
}
