using Lanternwood.Pack;
using Lanternwood.Server;
using Lanternwood.Services;
using static Lanternwood.Game.HotFix.HotFixResult;

namespace Lanternwood.Game.Tests;

/// <summary>The pass that fetches new tables, against packages of the packing tool.</summary>
public sealed class TableUpdateTests : OnlineWorld {
    private static (string, string) Table(string name, string content) => ($"table/{name}.json", $"\"{content}\"");
    private static string? Read(string table) => (string?)HotFix.GetJsonFromSmartPath("table/" + table);

    private HotFix.HotFixResult RunPass() => Await<HotFix.HotFixResult>(static done => HotFix.StartHotFix(done, null));
    private void ListVersions(string list) => server.Override = request => request.Path.EndsWith(".txt") ? ServiceReply.Text(list) : null;

    /// <summary>A game that has fetched 1.103, with 1.104 on the server.</summary>
    private void LaunchWithOldPackage() {
        PublishTables("1.103", Table("a", "old"));
        Launch();
        Assert.Equal(Pass, RunPass());
        PublishTables("1.104", Table("a", "new"));
        events.Clear();
    }

    private void AssertUnchangedBy(HotFix.HotFixResult result) {
        Assert.Equal([$"HotFix Skip by {result} | Local 1.103 | Persistent True"], events.FindAll(static e => e.StartsWith("HotFix")));
        Assert.Equal("old", Read("a"));
        Assert.False(Directory.Exists(HotFix.CloudUnzipPath));
        Launch();
        Assert.Equal(("1.103", "old"), (HotFix.LocalVersion.VersionName, Read("a")));
    }

    [Theory]
    [InlineData("2:2.001\r\n\r\n1:1.104:SIGNATURE\r11:11.2", Pass)]
    [InlineData("1:1.104:SIGNATURE\n1:1.102", Skip_CloudVersionLessThanLocal)]
    [InlineData("1:1.0103", Skip_CloudVersionEqualLocal)]
    [InlineData("2:2.001", Skip_CannotGetCloudVersion)]
    [InlineData("1:1.104./../x", Skip_CannotGetCloudVersion)]
    [InlineData("1:1.104", Skip_UnzipFailed)]
    [InlineData("1:1.105", Skip_DownloadError)]
    public void The_oldest_version_listed_for_this_build_decides(string list, HotFix.HotFixResult result) {
        LaunchWithOldPackage();
        ListVersions(list.Replace("SIGNATURE", Releases.Tables["1"].Signature));
        Assert.Equal(result, RunPass());
        if (result != Pass) AssertUnchangedBy(result);
        else Assert.Equal(("new", "HotFix Update from 1.103 to 1.104"), (Read("a"), events.Single(static e => e.StartsWith("HotFix"))));
    }

    [Theory]
    [InlineData("flipped byte", Skip_UnzipFailed)]
    [InlineData("wrong password", Skip_UnzipFailed)]
    [InlineData("another version inside", Skip_UnzipFailed)]
    [InlineData("old folder cannot be moved", Skip_CopyUnzipedFilesFailed)]
    [InlineData("new folder cannot be moved", Skip_CopyUnzipedFilesFailed)]
    [InlineData("endless package", Skip_DownloadError)]
    [InlineData("offline", Skip_NetworkTrouble)]
    public void A_pass_that_fails_leaves_the_tables_as_they_were(string trouble, HotFix.HotFixResult result) {
        ExpectErrors("ZipUtility");
        LaunchWithOldPackage();
        Action<Action<HotFix.HotFixResult>> pass = static done => HotFix.StartHotFix(done, null);
        switch (trouble) {
            case "flipped byte":
                // In the archive's first time stamp, so that only the signature can tell.
                byte[] package = Releases.FileNamed("1.104.kpd")!;
                package[12] ^= 1;
                server.Override = request => request.Path.EndsWith(".kpd") ? ServiceReply.Bytes(package) : null;
                break;
            case "endless package": server.Override = request => request.Path.EndsWith(".kpd") ? ServiceReply.Bytes(new byte[WebRequest.DataLimit + 1]) : null; break;
            case "wrong password": Releases.PublishTables("1.104", TablePackage.Pack(Folder("release 1.104"), "1.104", "guess")); break;
            case "another version inside": Releases.PublishTables("1.105", Releases.FileNamed("1.104.kpd")!); break;
            case "old folder cannot be moved": File.WriteAllText(HotFix.CloudSavePath + "table_old", ""); break;
            // The first pass has taken the unpacked folder away.
            case "new folder cannot be moved": pass = static done => HotFix.EndHotFix(done, Pass); break;
            case "offline": Device.Online = static () => false; break;
        }
        Assert.Equal(result, Await(pass));
        AssertUnchangedBy(result);
    }

    [Theory]
    [InlineData(".txt")]
    [InlineData(".kpd")]
    public void Cancelling_ends_the_wait_once(string awaitedFile) {
        LaunchWithOldPackage();
        SetFault(Fault.NoAnswer, awaitedFile);
        server.Requests.Clear();
        Background.IsAwaited = false;
        List<HotFix.HotFixResult> results = [];
        HotFix.StartHotFix(results.Add, null);
        Assert.True(SpinWait.SpinUntil(() => {
            Frames(1);
            return RequestsTo(awaitedFile).Count > 0;
        }, TimeSpan.FromSeconds(20)));
        HotFix.CancelHotFix();
        SpinUntil(() => results.Count > 0, "the pass");
        Frames(10);
        Assert.Equal([Skip_UserCanceled], results);
        AssertUnchangedBy(Skip_UserCanceled);
    }

    [Fact]
    public void Without_a_public_key_a_package_needs_no_signature_and_cannot_move_the_servers() {
        const string NoKey = "[Keys]\nPublicKey=";
        PublishTables("1.104", ("table/table_sdk.json", """{"Android": {"id": "Android", "packageId": "moved"}}"""));
        ListVersions("1:1.104");
        Launch(settings: NoKey);
        Assert.Equal(Pass, RunPass());
        Launch(settings: NoKey);
        Assert.NotEqual("moved", SDKManager.SDKSettings.packageId);
    }

    [Fact]
    public void The_pass_over_several_versions_lays_each_over_the_last_and_reloads_the_texts() {
        LaunchWithOldPackage();
        PublishTables("1.105", Table("b", "first"), Table("c", "first"));
        string first = Releases.Tables["1"].Signature;
        PublishTables("1.106", Table("c", "second"), ("text/text_menu.json", """{"probe": {"Default": "here"}}"""));
        ListVersions($"1:1.106:{Releases.Tables["1"].Signature}\n1:1.102\n1:1.105:{first}");
        var handler = new HotFixStatusHandler();
        List<HotFix.HotFixResult> statuses = [];
        handler.OnStatusChanged += statuses.Add;
        HotFix.CheckToStartHotFix(handler);
        screen.Until(() => events.Contains("HotFix Update success from 1.103 to 1.106"));
        Assert.Equal([CheckUpdate, StartUpdate, InProgress, Pass], statuses.Distinct());
        Assert.Equal(("old", "first", "second", "here"), (Read("a"), Read("b"), Read("c"), "probe".ToText()));
        Assert.Empty(Directory.GetDirectories(HotFix.CloudSavePath, "unzip*"));
    }

    [Fact]
    public void Versions_compare_by_their_numbers_but_are_equal_by_their_names() {
        HotVersion Named(string name) => new() { VersionName = name };
        Assert.True(Named("1.005") == Named("1.5") && !Named("1.005").Equals(Named("1.5")));
        Assert.True(Named("1.050") > Named("1.9") && Named("2") > Named("1.050"));
    }
}
