using System.Text.Json.Nodes;
using Lanternwood.Server;
using Lanternwood.Services;

namespace Lanternwood.Game.Tests;

public sealed class RemoteKeyTests : OnlineWorld {
    private void Offer(params (string Key, string Value, string Remarks)[] rows) =>
        server.Override = _ => ServiceReply.Rows(rows.Select(static row => new JsonObject { ["key"] = row.Key, ["value"] = row.Value, ["remarks"] = row.Remarks }));

    private Dictionary<string, string>? Download(string key = "") => Await<Dictionary<string, string>?>(done => VekServerArgs.DownloadKeyValueData(key, done));

    [Fact]
    public void Marked_values_outlive_a_restart_and_the_others_last_for_the_run() {
        Launch();
        Assert.Equal(["PromotionPrice"], Download("PromotionPrice")!.Keys);
        Offer(("a", "1", "[Save]"), ("a", "2", "x [Save]"), ("b", "yes", ""), ("", "3", "[Save]"));
        Assert.Equal(new() { ["a"] = "2", ["b"] = "yes" }, Download());
        Assert.Equal((true, 0), (VekServerArgs.QueryLastRuntimeKeyValue<bool>("b"), VekServerArgs.QueryLastRuntimeKeyValue<int>("b")));
        Assert.True(Await<bool?>(static done => VekServerArgs.QueryServerKeyListContain("testers", "ann", done)));

        Launch(isOnline: false);
        Assert.Null(Download());
        Assert.Equal((2, null, 0), (VekServerArgs.QueryLastSaveKeyValue<int>("a"), VekServerArgs.QueryLastSaveKeyValue<string>("b"), VekServerArgs.QueryLastRuntimeKeyValue<int>("a")));
        Assert.Equal((true, null), (VekServerArgs.QueryLastSaveKeyListContainAdvance("testers", "ann"), VekServerArgs.QueryLastSaveKeyListContainAdvance("testers", "bob")));
    }

    [Fact]
    public void One_whole_download_runs_at_a_time_and_each_first_event_comes_once() {
        Launch();
        List<string> heard = [];
        VekServerArgs.OnFirstDownloadKeyValuesFailedEvent += () => heard.Add("failed");
        VekServerArgs.OnFirstDownloadKeyValuesSuccessEvent += () => heard.Add("succeeded");
        SetFault(Fault.UnknownCode);
        Download();
        Download();
        SetFault(Fault.None);
        VekServerArgs.WaitKeyValuesDownloadFinished(() => heard.Add("waited"), redownloadWhenNeeded: true);
        VekServerArgs.DownloadKeyValueData(null, pairs => heard.Add(pairs is null ? "refused" : "twice"));
        Frames(5);
        Download();
        Assert.Equal(["failed", "refused", "succeeded", "waited"], heard);
        Assert.Equal(["gameid", "channel", "key"], RequestsTo("KeyData.json")[0].Fields.Keys);
    }

    [Theory]
    [InlineData("1.0.4", "105", false, false, true)]
    [InlineData("1.0.5", "105", true, true, true)]
    [InlineData("1.0.6", "105", false, true, false)]
    [InlineData("0.0.0", "0", false, false, false)]
    public void Presets_hold_the_apps_version_against_the_servers(string version, string value, bool isAudit, bool isManager, bool hasGiftCodes) {
        Device.Version = version;
        Launch();
        Offer(("iOS Audit", value, ""), ("Manager Mode Above", value, ""), ("Gift Code Below", value, "[Save]"), ("Allow Require Ads Permissions Countries", "DE||US", ""));
        Download();
        Assert.Equal((isAudit, isManager, hasGiftCodes), (VekServerArgs.Preset_IsIOSAudit(), VekServerArgs.Preset_IsManagerMode(), VekServerArgs.Preset_IsGiftCodeEnabled()));
        Assert.True(VekServerArgs.Preset_CheckForcedCheckAdsPermissionsWhenFirstPlayAdsCountry());
    }
}
