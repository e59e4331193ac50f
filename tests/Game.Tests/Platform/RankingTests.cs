using Lanternwood.Bot;
using Lanternwood.Server;

namespace Lanternwood.Game.Tests;

public sealed class RankingTests : OnlineWorld {
    private const string Board = "Endless Stage", Medal = "Unlock Little Red";

    private bool Report(long score) => Await<bool>(done => VekGameService.ReportScore(Board, score, done));

    private (long Score, int Rank) Own() {
        Assert.True(Await<bool>(static done => VekGameService.LoadScores(Board, (isLoaded, _) => done(isLoaded))));
        return (VekGameService.LastLocalUserScore!.value, VekGameService.LastLocalUserScore.rank);
    }

    [Fact]
    public void The_best_of_the_scores_that_failed_arrives_after_the_next_start() {
        Launch();
        LogInAtStart();
        SetFault(Fault.ServerError);
        Assert.DoesNotContain(true, new[] { Report(50), Report(80), Report(60) });
        SetFault(Fault.None);
        server.Requests.Clear();
        for (int start = 0; start < 2; start++) {
            Launch();
            GameLoginLogic.CheckToAutoLogin();
            Frames(115);
        }
        Assert.Equal("80", Assert.Single(RequestsTo("/UploadScore"))["score"]);
        Assert.Equal((80, 1), Own());

        Launch("second", user: "bob");
        LogInAtStart();
        Assert.True(Report((1L << 32) + 70));
        Assert.Equal((70, 2), Own());
    }

    [Fact]
    public void A_score_that_is_on_its_way_when_the_game_closes_is_sent_again() {
        Launch();
        LogInAtStart();
        SetFault(Fault.NoAnswer);
        Background.IsAwaited = false;
        VekGameService.ReportScore(Board, 80);
        SpinUntil(() => RequestsTo("/UploadScore").Count > 0, Board, dropsConnections: false);
        SetFault(Fault.None);
        Launch();
        GameLoginLogic.CheckToAutoLogin();
        Frames(115);
        Assert.Equal((80, 1), Own());
        Assert.Empty(DataCoder.LoadDict<string, long>("VGS_FRS")!);
    }

    [Fact]
    public void A_guests_reports_wait_at_their_best_value_until_he_logs_in() {
        Launch();
        StaticGroup<StaticInfoLeaderboard>.GetStaticInfoById(Board)!.sort = true;
        Report(50);
        Report(80);
        VekGameService.CheckToUnlockTypeAchievements(type: 1, value: 0);
        Assert.False(DataCoder.HasKey("VGS_FRA"));
        VekGameService.CheckToUnlockTypeAchievements(type: 1, value: 1);
        VekGameService.ReportAchievement(Medal, 40);
        Assert.Equal((50, 100), (DataCoder.LoadDict<string, long>("VGS_FRS")![Board], DataCoder.LoadDict<string, float>("VGS_FRA")![Medal]));
        Assert.False(Await<bool>(static done => VekGameService.ShowLeaderboard("no such ranking", onShow: done)));
        Assert.Null(Screen.Top);

        VekGameService.ShowLeaderboard(Board);
        PressLogIn();
        Frames(10);
        Assert.Single(RequestsTo("/UploadScore"));
        Assert.Contains(Lines, static line => line.EndsWith($"{Medal} -> 100 success!", StringComparison.Ordinal));
        Assert.Empty(DataCoder.LoadDict<string, float>("VGS_FRA")!);
        Assert.Equal((50, 1), Own());
    }
}
