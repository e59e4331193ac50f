using Lanternwood.Server;

namespace Lanternwood.Game.Tests;

/// <summary>Every request against every fault of the test server. A new request is one more line in <see cref="Requests"/>.</summary>
public sealed class ServiceFaultTests : OnlineWorld {
    public static TheoryData<Fault> Faults() => [.. Enum.GetValues<Fault>()];

    /// <summary>Each sends a request and tells whether it succeeded.</summary>
    private Dictionary<string, Action<Action<bool>>> Requests() => new() {
        ["time"] = done => {
            WebTime.IsWebTimeAvailable = false;
            WebTime.WaitWebTimeRequestFinished(() => done(WebTime.IsWebTimeAvailable), resendRequestWhenNeeded: true);
        },
        ["keys"] = done => VekServerArgs.DownloadKeyValueData("", pairs => done(pairs is not null)),
        ["list"] = done => VekServerArgs.QueryServerKeyListContain("testers", "ann", answer => done(answer is not null)),
        ["login"] = done => NubiroLoginManager.Login(new UserGraph { userID = "Default-ann" }, _ => done(true), _ => done(false)),
        ["sync"] = done => VekGameService.UploadSave(result => done(result == SyncCloudSaveQueryResult.UploadSuccess), autoSignInIfNeeded: false),
        ["stream"] = done => NubiroLoginManager.CommitArchiveStream("1|001"u8.ToArray(), archiveVersion: 0, text => done(text.Length > 100), _ => done(false)),
        ["heartbeat"] = done => GameLoginManager.CheckHeartBeat((result, _) => done(result == GameLoginRequestResult.Success)),
        ["score"] = done => NubiroLoginManager.UploadScore("endless", 5, "", done),
        ["rank"] = done => NubiroLoginManager.GetUserRank("endless", score => done(score is not null)),
        ["ranking page"] = done => {
            UIManager.Instance.ShowWebView(NubiroLoginManager.GetLeaderboardLink("endless", isNew: true)!, WebPageType.ThisPeriod);
            var view = Node.Named("VekWebView")!.Get<VekWebView>()!;
            SpinUntil(() => view.rows.Children.Count > 0 || view.notice.Value == "UI_排行榜_加载失败".ToText(), "ranking page");
            done(view.rows.Children.Count > 0);
            view.ClosePanel();
        },
        ["activities"] = done => NubiroLoginManager.GetServerActivities(packs => done(packs is { IsArray: true })),
        ["ad order"] = done => {
            AdsManager.RequireServerAdsOrder();
            SpinUntil(static () => !AdsManager.m_inRequireServerAds, "ad order");
            done(AdsManager.GetServerControlVersion() == 7);
        },
        ["offer"] = done => HotFix.CheckServerUpdateApkInfo(offer => done(offer is not null), timeout: 7),
        ["update"] = done => HotFix.UpdateApk("9.0.0", HotFix.LastServerUpdateApkInfo!.updateUrl, result => done(result == HotFix.UpdateApkResult.Pass), null),
        ["versions"] = done => HotFix.RequireCloudVersion(version => done(version.IsAvailable)),
        ["package"] = done => {
            server.FaultyPath = ".kpd";
            HotFix.StartHotFix(result => done(result == HotFix.HotFixResult.Pass), null);
        },
        ["gift code"] = done => CorvaneTracker.SendActiveCode("LANTERN", result => done(result.resultCode == 0)),
        ["new user"] = done => CorvaneLogin.SendMessage("setBaseData.json", new() { ["account"] = "bob" }, result => done(result.resultCode == 1)),
        ["start day"] = Counter("login.json"),
        ["ad shown"] = Counter("updateAdInitiativeNum.json"),
        ["ad clicked"] = Counter("updateClickNum.json"),
        ["rating"] = Counter("updateIsEvaluation.json"),
    };

    private static Action<Action<bool>> Counter(string path) =>
        done => CorvaneLogin.SendMessage(path, new() { ["account"] = "bob" }, result => done(result.resultCode == 1));

    [Theory]
    [MemberData(nameof(Faults))]
    public void The_game_goes_on_hears_of_the_failure_once_and_keeps_its_save(Fault fault) {
        Launch();
        LogInAtStart();
        GameManager.agreePrivacy.Value = true;
        Offer("ad_order", """{"version": "1,1,7"}""");
        PublishTables("1.999");
        Releases.PublishApp("9.0.0", [1, 2, 3], "More rooms");
        Assert.NotNull(Await<HotFix.UpdateApkInfo?>(static done => HotFix.CheckServerUpdateApkInfo(done, timeout: 7)));
        string[] before = SaveFiles();
        bool isHarmless = fault is Fault.None or Fault.Delay;
        server.Delay = TimeSpan.FromMilliseconds(30);
        Background.IsAwaited = false;
        foreach (var (name, send) in Requests()) {
            SetFault(fault);
            List<bool> answers = [];
            send(answers.Add);
            SpinUntil(() => answers.Count > 0, name);
            Frames(3);
            Assert.Equal((name, isHarmless), (name, Assert.Single(answers)));
            // A token error ends the login, and nothing else may.
            Assert.True(GameLoginManager.IsLogin || fault == Fault.TokenError);
            GameLoginManager.IsLogin = true;
            WebTime.Trust(Device.Clock());
        }
        if (!isHarmless) Assert.Equal(before, SaveFiles());
    }

    [Fact]
    public void Plain_http_goes_to_this_machine_only() {
        Launch(settings: "[Addresses]\nArgs=http://192.0.2.1/");
        Assert.Null(Await<Dictionary<string, string>?>(static done => VekServerArgs.DownloadKeyValueData("", done)));
        Assert.Contains(Lines, static line => line.Contains("not https"));
    }
}
