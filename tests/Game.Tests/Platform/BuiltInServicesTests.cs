using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The whole game as it comes, with nothing set up.</summary>
public sealed class BuiltInServicesTests : ScreenWorld {
    private void LogIn() {
        GameLoginLogic.ShowLoginPanel(null);
        screen.Tap("LoginPanel/channel");
        screen.Until(static () => Screen.Top is not LoginPanel { curStatus: GameLoginPanelStatus.登录中 });
    }

    [Fact]
    public void The_ranking_shows_this_period_and_the_last() {
        Enter(Stage.Menu);
        LogIn();
        Assert.True(VekServerArgs.Preset_IsGiftCodeEnabled());
        GameManager.instance.ReportEndlessScore(12, null);
        screen.Frames(10);
        TestClock.Advance(TimeSpan.FromDays(7));
        VekGameService.ShowLeaderboard(GameManager.instance.GetEndlessLeaderboardScene(isNew: true));
        screen.Frames(10);
        Assert.Equal(("This week's ranking", "Nobody is ranked yet."), (screen.Read("VekWebView/heading"), screen.Read("VekWebView/words")));
        screen.Tap("VekWebView/change");
        screen.Frames(10);
        Assert.Equal(("Last week's ranking", "12"), (screen.Read("VekWebView/heading"), screen.Read("VekWebView/score")));
        screen.Press(Key.Escape);
        Assert.Equal((false, null), (screen.IsShown("VekWebView"), Screen.Top));

        Ui.ShowWebView("https://elsewhere.example/ranking/index?gameid=1", WebPageType.ThisPeriod);
        Assert.StartsWith("The ranking could not", screen.Read("VekWebView/words"));
    }

    [Fact]
    public void A_guests_floor_is_in_the_ranking_that_he_logs_in_for() {
        Enter(Stage.Menu);
        GameManager.instance.ReportEndlessScore(12, null);
        ChapterSelect.instance!.ShowRank();
        screen.Tap("LoginPanel/channel");
        screen.Until(() => screen.IsShown("VekWebView/score"), frames: 60);
        Assert.Equal("12", screen.Read("VekWebView/score"));
        Assert.EndsWith(":" + GameLoginManager.LocalUser!.userID, SettingPanel.lastInstance!.txtBanBen.Value);
    }

    [Fact]
    public void A_download_in_the_menu_survives_the_game_that_runs_on_behind_its_notice() {
        Enter(Stage.Menu);
        UserDataManager.instance.DiamondValue = 777;
        LogIn();
        Loop.End();
        Startup.Reset();
        Directory.Delete(Folder("data/DC"), recursive: true);
        Enter(Stage.Menu);
        LogIn();
        screen.Wait(16);
        screen.Press(Key.Escape);
        Assert.True(Loop.QuitAsked || screen.CanTap("LoginPanel/exit"));
        Enter(Stage.Menu);
        Assert.Equal(777, UserDataManager.instance.DiamondValue);
    }

    [Fact]
    public void Damage_to_the_services_and_the_secrets_costs_a_login_but_not_the_save() {
        Enter(Stage.Menu);
        DataCoder.SaveValue("Progress", 7);
        LogIn();
        DeviceSecrets.Reset();
        foreach (string file in Directory.GetFiles(Folder("data/services"))) File.WriteAllText(file, "{\"");
        Directory.Delete(Folder("data/private"), recursive: true);
        Enter(Stage.Menu);
        LogIn();
        Assert.Equal((7, true, true), (DataCoder.LoadValue<int>("Progress"), DataCoder.enableSave, GameLoginManager.IsLogin));
    }
}
