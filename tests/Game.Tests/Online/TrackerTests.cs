using System.Text.Json.Nodes;
using Lanternwood.Server;
using Lanternwood.Services;

namespace Lanternwood.Game.Tests;

/// <summary>The tracking job and the user-data client, with the attribution service that the game itself does not have.</summary>
public sealed class TrackerTests : OnlineWorld {
    private const string Conversion = """{"af_status": "Organic", "af_ad": "null", "adgroup": "lanterns"}""";
    private bool hasAttribution = true;

    protected override void BeforeBootstrap() {
        // Starting a service reads the consent.
        DataCoder.Init();
        if (hasAttribution) AnalyticsServices.Start(EventTrackerPlatform.AppsFlyer, "");
    }

    private List<JsonArray> Batches => RequestsTo("all_interface.json").ConvertAll(static request => JsonNode.Parse(request["JsonData"])!.AsArray());

    private void Register() {
        GameManager.agreePrivacy.Value = true;
        EventTracker.triggerAFReceiveConversionDataEvent(Conversion);
    }

    [Fact]
    public void Without_attribution_nothing_is_queued_or_sent() {
        hasAttribution = false;
        Launch();
        Register();
        CorvaneTracker.PostRequestAds(AdsType.Video, "Revive", isSuccess: true);
        screen.Wait(61);
        Assert.Equal((0, 0), (CorvaneRequestSaver.BuffListCount, RequestsTo("register.json").Count));
    }

    [Fact]
    public void Messages_wait_over_a_restart_for_consent_and_registration() {
        Launch();
        CorvaneTracker.PostShowAds(new AdsUnit { name = "low_or_HIGH", placementID = "7", adsPlatform = AdsPlatform.VekChannel }, "Heal", adEcpm: 12);
        CorvaneTracker.PostRequestAds(AdsType.Page, "Buff", isSuccess: false);
        Launch();
        EventTracker.triggerAFReceiveConversionDataEvent(Conversion);
        screen.Wait(1);
        Assert.Empty(RequestsTo("register.json"));

        GameManager.agreePrivacy.Value = true;
        screen.Until(static () => CorvaneRequestSaver.BuffListCount == 0);
        var form = Assert.Single(RequestsTo("register.json"));
        Assert.Equal(("lanterns", SDKManager.GetSavedDeviceID()), (form["Ad"], form["eId"]));
        var batch = Assert.Single(Batches);
        Assert.Equal(["login", "ad_over", "ad_request", "login"], batch.Select(static message => (string?)message!["InterfaceName"]));
        Assert.StartsWith("""{"ButtonName":"Heal","AdPositionId":"7","CountryCode":"US","AdType":"Video","AdSource":"VekChannel","AdValue":"High","AdEcpm":12,""",
            batch[1]!.ToJsonString());
        Assert.Equal((long)batch[1]!["DeviceTime"]! + 1, (long)batch[2]!["DeviceTime"]!);

        Launch();
        screen.Until(() => Batches.Count == 2);
        Assert.Single(RequestsTo("register.json"));
    }

    [Fact]
    public void A_batch_that_fails_twice_ends_the_cycle_and_goes_out_two_minutes_later() {
        Launch();
        for (int i = 1; i < 45; i++) CorvaneTracker.PostOnlineTime();
        Register();
        screen.Until(() => Batches.Count == 1);
        SetFault(Fault.ServerError);
        screen.Wait(119);
        Assert.Equal([20, 20, 20], Batches.Select(static batch => batch.Count));
        Assert.Equal(2, events.Count(static e => e.StartsWith("CorvaneTrackError US|功能Interfaces|库存25|库存文件0|代码500|信息")));
        SetFault(Fault.None);
        screen.Wait(2);
        // The two minutes have added their own two messages.
        Assert.Equal([20, 20, 20, 20, 7], Batches.Select(static batch => batch.Count));
        Assert.Equal(0, CorvaneRequestSaver.BuffListCount);
    }

    [Theory]
    [MemberData(nameof(ServiceFaultTests.Faults), MemberType = typeof(ServiceFaultTests))]
    public void No_fault_registers_the_install_or_costs_a_message(Fault fault) {
        bool isHarmless = fault is Fault.None or Fault.Delay;
        server.Delay = TimeSpan.FromMilliseconds(30);
        Launch();
        SetFault(fault);
        Background.IsAwaited = false;
        Register();
        SpinUntil(() => CorvaneTracker.IsReg || Errors("Register") > 0, "register");
        Assert.Equal(isHarmless, CorvaneTracker.IsReg);

        SetFault(fault, "all_interface");
        Register();
        SpinUntil(() => CorvaneRequestSaver.BuffListCount == 0 || Errors("Interfaces") == 2, "batch");
        Assert.Equal(isHarmless ? 0 : 1, CorvaneRequestSaver.BuffListCount);

        SetFault(fault);
        string? rules = null;
        CorvaneTracker.SendToGetAdsRules(message => rules = message);
        SpinUntil(() => rules is not null, "ad rules");
        Assert.Equal(isHarmless, rules == "{}");

        int Errors(string function) => events.Count(e => e.Contains("功能" + function));
    }

    [Fact]
    public void A_registration_without_a_user_id_is_tried_six_times_twenty_seconds_apart() {
        server.Override = static request => request.Path.EndsWith("register.json") ? ServiceReply.Result(0) : null;
        Launch();
        Register();
        screen.Wait(39);
        Assert.Equal(2, RequestsTo("register.json").Count);
        screen.Wait(90);
        Assert.Equal((6, false), (RequestsTo("register.json").Count, CorvaneTracker.IsReg));
    }

    [Fact]
    public void The_outbox_keeps_its_order_over_files_and_restarts_and_drops_what_does_not_fit() {
        const int Capacity = 80 + 100 * 80;
        for (int i = 0; i < Capacity + 5; i++) CorvaneRequestSaver.PostText($"{i}");
        Restart();
        Assert.Equal((80, 100), (CorvaneRequestSaver.BuffListCount, CorvaneRequestSaver.LeftExtraFilesCount()));
        Assert.Equal(Enumerable.Range(0, Capacity), Drain());
        // A partly filled file is taken whole.
        for (int i = 0; i < 83; i++) CorvaneRequestSaver.PostText($"{i}");
        Assert.Equal(Enumerable.Range(0, 83), Drain());
        DataCoder.Flush();
        Assert.Empty(Directory.GetFiles(InStore(""), "_CRS*"));

        static List<int> Drain() {
            List<int> sent = [];
            while (CorvaneRequestSaver.BuffListCount > 0 && sent.Count <= Capacity) {
                CorvaneRequestSaver.TryToInjectionFileToBuffer();
                sent.AddRange(CorvaneRequestSaver.LastBufferList.Take(20).Select(int.Parse));
                CorvaneRequestSaver.RemoveFrontRange(20);
            }
            return sent;
        }
    }

    [Fact]
    public void An_account_is_registered_once_after_the_consent_and_then_counted() {
        // The second device is told that the account exists, which is a success too.
        foreach (string device in (string[])["data", "other"]) {
            server.Requests.Clear();
            Launch(device);
            CorvaneLogin.SendRateUs();
            CorvaneLogin.SendNewUser(new("ann@example.org"));
            CorvaneLogin.SendNewUser(new("ann@example.org"));
            screen.Wait(1);
            Assert.Empty(RequestsTo("setBaseData.json"));
            GameManager.agreePrivacy.Value = true;
            screen.Until(CorvaneLogin.IsNewUserLogin);
            Assert.Single(RequestsTo("setBaseData.json"));
        }
        Launch();
        CorvaneLogin.SendInitiativeAdsCount();
        CorvaneLogin.SendClickAdsCount();
        SDKManager.RateApp();
        Assert.Equal(new() { ["login"] = 2, ["updateAdInitiativeNum"] = 1, ["updateClickNum"] = 1, ["updateIsEvaluation"] = 1 },
            server.Host.Context.State.Read<Dictionary<string, int>>(UserDataService.Kind, "2|ann@example.org"));
        Assert.DoesNotContain(Lines, static line => line.Contains("ann@"));

        server.Requests.Clear();
        Launch(settings: "[Keys]\nCorvaneLogin=half");
        CorvaneLogin.SendRateUs();
        Assert.Empty(RequestsTo("updateIsEvaluation.json"));
    }
}
