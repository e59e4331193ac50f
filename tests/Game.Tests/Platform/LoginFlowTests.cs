using Lanternwood.Server;
using static Lanternwood.Game.GameLoginPanelStatus;

namespace Lanternwood.Game.Tests;

public sealed class LoginFlowTests : OnlineWorld {
    private List<string> LoginEvents => events.FindAll(static e => e.StartsWith("Login ", StringComparison.Ordinal));

    private static void OpenPanel(bool isAtStart) {
        if (isAtStart) GameLoginLogic.ClickStartGameButton();
        else GameLoginLogic.ShowLoginPanel(null);
    }

    /// <summary>Closes the panel while the server has yet to answer.</summary>
    private void GiveUpLogIn(string path, Fault fault, bool isAtStart) {
        server.Requests.Clear();
        SetFault(fault, path);
        Background.IsAwaited = false;
        if (isAtStart) GameLoginLogic.CheckToAutoLogin();
        OpenPanel(isAtStart);
        screen.Tap("LoginPanel/channel");
        SpinUntil(() => RequestsTo(path).Count > 0, path, dropsConnections: false);
        screen.Tap("LoginPanel/close");
    }

    private void LogInAndRestart() {
        Launch();
        LogInAtStart();
        Launch();
        server.Requests.Clear();
    }

    [Fact]
    public void A_guest_starts_without_a_request_and_is_counted_once_when_he_binds_his_save() {
        Launch(isOnline: false);
        GameLoginLogic.CheckToAutoLogin();
        GameLoginLogic.ClickStartGameButton();
        screen.Tap("LoginPanel/channel");
        Assert.Equal("Login failed. Check your connection.", screen.Read("TipTxt"));
        screen.Tap("LoginPanel/guest");
        Assert.Equal((1, null), (starts, Login));
        Assert.Empty(server.Requests);

        Launch();
        Assert.Equal(LoginOutcome.NotLoggedIn, Await<LoginOutcome>(done => {
            GameLoginLogic.ShowLoginPanel(done);
            Assert.False(screen.IsShown("LoginPanel/guest"));
            screen.Tap("LoginPanel/close");
        }));
        for (int login = 0; login < 2; login++) {
            Assert.Equal(LoginOutcome.Uploaded, Await<LoginOutcome>(done => {
                GameLoginLogic.ShowLoginPanel(done);
                PressLogIn();
            }));
        }
        Assert.Equal(["Login 首次登录-游客", "Login 首次游客登录后-第1日绑定-渠道"], LoginEvents);
        Assert.Equal(["1", "2"], RequestsTo("/Sync").Select(static request => request["archiveVersion"]));
        Assert.Equal(["markid", "type", "name", "icon", "nonce", "timestamp", "gameid", "sign"], RequestsTo("/Login")[0].Fields.Keys);
        Assert.Equal(0, starts);
    }

    [Fact]
    public void A_failed_first_sync_logs_out_and_still_offers_guest_play() {
        Launch();
        SetFault(Fault.ServerError, "/Sync");
        LogInAtStart();
        Assert.Equal((含游客登录按钮, false, true, 0), (Login!.curStatus, GameLoginManager.IsLogin, GameLoginManager.IsGuestSave, starts));
        SetFault(Fault.None);
        PressLogIn();
        Assert.Equal((1, true), (starts, GameLoginManager.IsOwnSave));
        Assert.Equal(["Login 首次登录-失败-渠道", "Login 首次登录失败后-成功-渠道"], LoginEvents);
    }

    [Theory]
    [InlineData("/Login", Fault.NoAnswer, false)]
    [InlineData("/Login", Fault.Delay, false)]
    [InlineData("/Sync", Fault.NoAnswer, true)]
    public void Who_gives_up_a_slow_login_and_plays_as_a_guest_hears_no_more_of_it(string path, Fault fault, bool endsLoggedIn) {
        Launch();
        GiveUpLogIn(path, fault, isAtStart: true);
        GameLoginLogic.ClickStartGameButton();
        screen.Tap("LoginPanel/guest");
        SpinUntil(() => Lines.Any(line => line.Contains($"NubiroLoginManager: /api/User{path}")), path);
        Frames(5);
        Assert.Equal((1, null, endsLoggedIn, true), (starts, Login, GameLoginManager.IsLogin, GameLoginManager.IsGuestSave));

        Launch(isOnline: false);
        GameLoginLogic.CheckToAutoLogin();
        GameLoginLogic.ClickStartGameButton();
        Assert.True(screen.IsShown("LoginPanel/guest"));
    }

    [Theory]
    [InlineData("/Login", Fault.NoAnswer)]
    [InlineData("/Sync", Fault.Delay)]
    public void Who_closes_the_panel_of_a_slow_login_in_the_game_plays_on_with_his_save(string path, Fault fault) {
        Launch("second");
        LogInAtStart();
        PerFrameCallbacker.TotalPlayedTimeBoost(1000);
        Await<SyncCloudSaveQueryResult>(static done => VekGameService.UploadSave(done, autoSignInIfNeeded: false));

        Launch();
        GiveUpLogIn(path, fault, isAtStart: false);
        int answered = Lines.Count;
        SpinUntil(() => Lines.Skip(answered).Any(line => line.Contains($"NubiroLoginManager: /api/User{path}")), path, dropsConnections: fault == Fault.NoAnswer);
        Frames(5);
        Assert.Equal((null, true), (Login, DataCoder.enableSave));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_slow_login_that_was_closed_does_not_go_on_when_the_panel_is_opened_again(bool isAtStart) {
        Launch("second");
        LogInAtStart();

        Launch();
        GiveUpLogIn("/Login", Fault.Delay, isAtStart);
        OpenPanel(isAtStart);
        Background.IsAwaited = true;
        int before = Lines.Count;
        SpinUntil(() => Lines.Skip(before).Contains("NubiroLoginManager: /api/User/Login Success"), "the login", dropsConnections: false);
        Frames(20);
        Assert.Equal((isAtStart ? 含游客登录按钮 : 不含游客登录按钮, true), (Login?.curStatus, DataCoder.enableSave));
    }

    [Theory]
    [InlineData(Fault.NoAnswer)]
    [InlineData(Fault.Delay)]
    public void After_a_download_the_late_answer_to_an_earlier_try_changes_nothing(Fault fault) {
        Launch("second");
        LogInAtStart();
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        Await<SyncCloudSaveQueryResult>(static done => VekGameService.UploadSave(done, autoSignInIfNeeded: false));

        Launch();
        PerFrameCallbacker.TotalPlayedTimeBoost(200);
        int before = Lines.Count;
        GiveUpLogIn("/Sync", fault, isAtStart: true);
        SetFault(Fault.None);
        GameLoginLogic.ClickStartGameButton();
        screen.Tap("LoginPanel/channel");
        SpinUntil(static () => !DataCoder.enableSave, "the second try", dropsConnections: false);
        SpinUntil(() => Lines.Skip(before).Count(static line => line.Contains("NubiroLoginManager: /api/User/Sync")) == 2, "the first try");
        Background.IsAwaited = true;
        Frames(20);
        Assert.Equal(存档下载成功需重启游戏, Login?.curStatus);

        // What it had uploaded as newer than the save that has just come would replace that at every start.
        Launch();
        GameLoginLogic.CheckToAutoLogin();
        Frames(110);
        Assert.Equal((1, null), (starts, Login));
    }

    [Fact]
    public void An_upload_does_not_bring_back_a_login_that_was_given_up() {
        Launch("second");
        LogInAtStart();

        Launch();
        GiveUpLogIn("/Sync", Fault.Delay, isAtStart: false);
        bool isAnswered = false;
        VekGameService.UploadSave(_ => isAnswered = true, autoSignInIfNeeded: true, isTooLate: static () => true);
        SpinUntil(() => isAnswered, "the upload", dropsConnections: false);
        Frames(5);
        Assert.Equal((null, true), (Login, DataCoder.enableSave));
    }

    [Fact]
    public void A_saved_login_starts_the_game_when_the_switch_window_is_over() {
        LogInAndRestart();
        GameLoginLogic.CheckToAutoLogin();
        Frames(99);
        Assert.Equal((登录中含切换, 0), (Login!.curStatus, starts));
        Frames(3);
        Assert.Equal((null, 1), (Login, starts));
        Assert.Single(server.Requests);
    }

    [Fact]
    public void Switching_accounts_logs_out_and_the_held_answer_changes_nothing() {
        LogInAndRestart();
        GameLoginLogic.CheckToAutoLogin();
        Frames(50);
        screen.Tap("LoginPanel/switch");
        Frames(100);
        Assert.Equal((不含游客登录按钮, false, 0), (Login!.curStatus, GameLoginManager.IsLogin, starts));
    }

    [Fact]
    public void The_end_of_the_notice_that_there_is_no_network_does_not_disturb_a_later_login() {
        LogInAndRestart();
        Device.Online = static () => false;
        GameLoginLogic.CheckToAutoLogin();
        Device.Online = static () => true;
        screen.Tap("LoginPanel/close");
        OpenPanel(isAtStart: true);
        PressLogIn();
        Frames(60);
        Assert.Equal((1, null), (starts, Login));
    }

    [Fact]
    public void The_late_refusal_of_an_old_session_does_not_end_the_new_one() {
        LogInAndRestart();
        GameLoginManager.Token = "forgotten";
        SetFault(Fault.Delay, "/Sync");
        Background.IsAwaited = false;
        GameLoginLogic.CheckToAutoLogin();
        SpinUntil(() => RequestsTo("/Sync").Count > 0, "the old session", dropsConnections: false);
        SetFault(Fault.None);
        screen.Tap("LoginPanel/switch");
        Frames(2);
        screen.Tap("LoginPanel/channel");
        SpinUntil(() => starts == 1, "the new session", dropsConnections: false);
        SpinUntil(() => Lines.Contains("NubiroLoginManager: /api/User/Sync Error_Token"), "the old session", dropsConnections: false);
        Assert.True(GameLoginManager.IsLogin);
    }

    [Theory]
    [InlineData(Fault.NotFound, 2, true)]
    [InlineData(Fault.UnknownCode, 1, true)]
    [InlineData(Fault.TokenError, 1, false)]
    public void A_failed_automatic_login_asks_for_a_manual_one(Fault fault, int syncs, bool staysLoggedIn) {
        LogInAndRestart();
        SetFault(fault);
        GameLoginLogic.CheckToAutoLogin();
        Frames(110);
        Assert.Equal((不含游客登录按钮, syncs, staysLoggedIn, 0), (Login!.curStatus, RequestsTo("/Sync").Count, GameLoginManager.IsLogin, starts));
    }

    [Fact]
    public void Built_in_services_that_cannot_write_do_not_lock_the_player_out() {
        Launch(isBuiltIn: true);
        LogInAtStart();
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        Directory.CreateDirectory(Folder("data/services/draft"));
        Launch(isBuiltIn: true);
        GameLoginLogic.CheckToAutoLogin();
        Frames(110);
        PressLogIn();
        screen.Tap("LoginPanel/guest");
        Assert.Equal((1, null), (starts, Login));
    }

    [Fact]
    public void The_channel_decides_on_guests_on_the_button_and_on_a_login_at_every_start() {
        Launch(settings: "Name=Huawei");
        DesktopChannel.Flags = ChannelFlags.NoGuestLogIn;
        GameLoginLogic.CheckToAutoLogin();
        GameLoginLogic.ClickStartGameButton();
        Assert.Equal((false, "Log in with Huawei"), (screen.IsShown("guest"), screen.Read("channel")));
        PressLogIn();
        Assert.Equal(("Huawei-ann", "5", "ann"), (RequestsTo("/Login")[0]["markid"], RequestsTo("/Login")[0]["type"], ChannelLoginManager.LocalUser!.oriUserID));

        Launch(settings: "Name=Huawei");
        DesktopChannel.Flags = ChannelFlags.LogInAtEveryStart;
        GameLoginLogic.CheckToAutoLogin();
        screen.Until(() => starts == 1);
        Assert.Equal(2, RequestsTo("/Login").Count);
    }

    [Fact]
    public void Sign_ins_that_overlap_share_one_outcome_also_when_the_panel_is_closed_from_outside() {
        Launch();
        List<bool> answers = [];
        VekGameService.SignIn(silent: false, answers.Add);
        VekGameService.SignIn(silent: false, answers.Add);
        UIManager.Instance.BackToLastPanel();
        VekGameService.SignIn(silent: false, answers.Add);
        PressLogIn();
        Assert.Equal([false, false, true], answers);
        Assert.Equal(LoginOutcome.LoggedIn, Await<LoginOutcome>(done => GameLoginLogic.CheckToLogin(done, manualSignIfNeeded: false)));
        Assert.Single(RequestsTo("/Heartbeat"));
    }
}
