using System.Text.Json;
using Lanternwood.Bot;
using Lanternwood.Services;
using static Lanternwood.Game.HotFix.UpdateApkResult;

namespace Lanternwood.Game.Tests;

public sealed class AppUpdateTests : OnlineWorld {
    private HotFix.UpdateApkInfo? Check() => Await<HotFix.UpdateApkInfo?>(static done => HotFix.CheckServerUpdateApkInfo(done, timeout: 7));
    private HotFix.UpdateApkResult Fetch(HotFix.UpdateApkInfo offer) => Await<HotFix.UpdateApkResult>(done => HotFix.UpdateApk(offer.versionKey, offer.updateUrl, done, null));
    private string[] UpdateFiles() => [.. Directory.GetFiles(Folder("data"), "*apk*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(Folder("data"), file).Replace('\\', '/'))];

    [Theory]
    [InlineData("1.3.0", "Note", null, true)]
    [InlineData("1.3.0b", "Note", 100, true)]
    [InlineData("1.3.0", "Note", 0, false)]
    [InlineData("1.3.0", "", 100, false)]
    [InlineData("1.0.0", "Note", 100, false)]
    [InlineData("../9.9.9", "Note", 100, false)]
    public void Only_a_complete_offer_of_a_newer_version_counts(string version, string note, int? percent, bool isOffered) {
        string details = JsonSerializer.Serialize(new { ApkUpdatePath = "https://a.invalid/a", ApkUpdateNote = note, Percent = percent });
        Offer("notices", JsonSerializer.Serialize(new { Default = new { version, dataaddress = details } }));
        Launch();
        Assert.Equal(isOffered, Check() is not null);
    }

    [Fact]
    public void The_draw_holds_over_restarts_until_the_share_changes() {
        Releases.PublishApp("1.3.0", [1], "Note", percent: 100);
        Launch();
        Assert.NotNull(Check());
        DataCoder.SaveValue("H-TUCTV", false);
        Launch();
        Assert.Null(Check());
        Releases.PublishApp("1.3.0", [1], "Note", percent: 101);
        Assert.NotNull(Check());
    }

    [Fact]
    public void Only_a_signed_file_replaces_the_kept_one_which_needs_no_network() {
        Releases.PublishApp("1.3.0", [1, 2, 3], "Note");
        Launch();
        var kept = Check()!;
        Assert.Equal(Pass, Fetch(kept));

        Releases.PublishApp("1.4.0", [4, 5, 6], "Note");
        var next = Check()!;
        server.Override = static request => request.Path.EndsWith(".apk") ? ServiceReply.Bytes([4, 5, 7]) : null;
        Assert.Equal(Error_DownloadFail, Fetch(next));
        server.Override = null;
        Assert.Equal(Error_DownloadFail, Fetch(next with { versionKey = "9.9.9" }));
        Assert.Equal(Error_DownloadFail, Fetch(next with { versionKey = "../1.4.0" }));
        Launch(settings: "[Keys]\nPublicKey=");
        Assert.Equal(Error_DownloadFail, Fetch(Check()!));
        Assert.Equal(["UA/1.3.0.apk"], UpdateFiles());
        Assert.Single(opened);

        Launch(isOnline: false);
        Assert.Equal((Error_NoNet, Pass), (Fetch(next), Fetch(kept)));
        Launch();
        Device.Shell = static _ => throw new System.ComponentModel.Win32Exception();
        Assert.Equal(Pass, Fetch(Check()!));
        Assert.EndsWith("UA", Assert.IsType<AlertPanel>(Screen.Top).alertText.Value);
        Assert.Equal(["UA/1.4.0.apk"], UpdateFiles());
        File.Delete(Folder("data/UA/1.4.0.apk"));
        Assert.False(HotFix.InstallLastDownloadApk());
    }
}
