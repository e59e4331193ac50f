using System.Text;
using System.Text.Json.Nodes;
using Lanternwood.Server;
using Lanternwood.Services;

namespace Lanternwood.Game.Tests;

public sealed class CloudSaveTests : OnlineWorld {
    private const string Key = "Progress";

    private static int Progress {
        get => DataCoder.LoadValue<int>(Key);
        set => DataCoder.SaveValue(Key, value);
    }

    private SyncCloudSaveQueryResult Upload(bool signIn) => Await<SyncCloudSaveQueryResult>(done => VekGameService.UploadSave(done, signIn));

    private void PlayAndLogIn(int progress) {
        Launch();
        Progress = progress;
        LogInAtStart();
    }

    [Fact]
    public void Two_devices_share_one_account_and_the_longer_played_save_wins() {
        PlayAndLogIn(7);
        SDKManager.DealUserAgreement();
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        Assert.Equal(SyncCloudSaveQueryResult.UploadSuccess, Upload(signIn: false));

        Launch("second");
        Progress = 1;
        LogInAtStart();
        Assert.Equal((0, false, false), (starts, DataCoder.enableSave, screen.IsShown("LoginPanel/close")));
        screen.Tap("LoginPanel/exit");
        Assert.True(Loop.QuitAsked);
        Launch("second");
        Assert.Equal((7, true, true, false), (Progress, GameLoginManager.IsLogin, GameLoginManager.IsOwnSave, SDKManager.HasDealUserAgreement()));
        Progress = 8;
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        Assert.Equal(SyncCloudSaveQueryResult.UploadSuccess, Upload(signIn: true));

        Launch();
        Assert.Equal((SyncCloudSaveQueryResult.NeedDownload, 7), (Upload(signIn: false), Progress));
        GameLoginLogic.CheckToAutoLogin();
        screen.Until(static () => !DataCoder.enableSave);
        Launch();
        Assert.Equal(8, Progress);
    }

    [Fact]
    public void A_save_that_this_version_may_not_write_to_grows_no_newer_in_the_cloud() {
        PlayAndLogIn(7);
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        DataCoder.SaveValue("_VU_LSDV", 999);
        Launch();
        Frames(300);
        Upload(signIn: false);
        Assert.Equal("100", RequestsTo("/Sync")[^1]["archiveVersion"]);
    }

    [Fact]
    public void A_new_account_wipes_a_strangers_save_and_a_copy_of_that_is_kept() {
        PlayAndLogIn(7);
        GameLoginManager.IsLogin = false;
        Launch(user: "bob");
        LogInAtStart();
        Assert.Equal(GameLoginPanelStatus.存档下载成功需重启游戏, Login!.curStatus);
        Launch(user: "bob");
        Assert.Equal((0, true), (Progress, GameLoginManager.IsOwnSave));

        Directory.CreateDirectory(Folder("rescued"));
        Directory.Move(Folder("data/" + DataCoder.ReplacedFolderName), Folder("rescued/DC"));
        Launch("rescued");
        Assert.Equal(7, Progress);
    }

    [Fact]
    public void The_copy_of_a_replaced_save_stays_when_the_new_one_is_played_on_elsewhere() {
        PlayAndLogIn(1);
        Launch("second");
        Progress = 7;
        LogInAtStart();
        Launch();
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        Assert.Equal(SyncCloudSaveQueryResult.UploadSuccess, Upload(signIn: false));
        Launch("second");
        GameLoginLogic.CheckToAutoLogin();
        screen.Until(static () => !DataCoder.enableSave);

        Directory.CreateDirectory(Folder("rescued"));
        Directory.Move(Folder("second/" + DataCoder.ReplacedFolderName), Folder("rescued/DC"));
        Launch("rescued");
        Assert.Equal(7, Progress);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Who_tries_a_server_and_leaves_it_keeps_his_save(bool isLoggedInBefore, bool isOldSave) {
        Launch(isBuiltIn: true);
        if (isLoggedInBefore) LogInAtStart();
        if (isOldSave) {
            // It did not say whose its account and its token were.
            DataCoder.RemoveKey("GLM_LSBI");
            DeviceSecrets.Set("_GLM-TK", GameLoginManager.Token);
            Launch(isBuiltIn: true);
            LogInAtStart();
        }
        for (int progress = 1; progress < 4; progress++) {
            Progress = progress;
            PerFrameCallbacker.TotalPlayedTimeBoost(100);
            Launch(isBuiltIn: progress == 2);
            GameLoginLogic.CheckToAutoLogin();
            Assert.False(GameLoginManager.IsLogin);
            LogInAtStart();
            Assert.Equal((1, progress), (starts, Progress));
        }
    }

    [Fact]
    public void A_session_and_the_save_go_to_no_other_server_before_a_login() {
        PlayAndLogIn(7);
        string token = GameLoginManager.Token;
        using var other = new TestServer(new ServiceContext(Folder("other"), Folder("offers"), static () => DateTimeOffset.UtcNow));
        Launch(settings: other.Settings);
        GameLoginLogic.CheckToAutoLogin();
        Frames(200);
        Assert.Equal((false, ""), (GameLoginManager.IsLogin, GameLoginManager.Token));
        Assert.DoesNotContain(other.Requests, request => request.Path.EndsWith("/Sync") || request.Fields.Values.Contains(token));
        Launch();
        Assert.Equal((true, token), (GameLoginManager.IsLogin, GameLoginManager.Token));
    }

    [Theory]
    [InlineData(Fault.ServerError)]
    [InlineData(Fault.CutBody)]
    public void A_guest_whose_first_upload_fails_or_is_not_answered_keeps_what_he_plays_on(Fault fault) {
        Launch();
        Progress = 7;
        PerFrameCallbacker.TotalPlayedTimeBoost(7200);
        SetFault(fault, "/Sync");
        Assert.Equal(LoginOutcome.LoggedIn, Await<LoginOutcome>(done => {
            GameLoginLogic.ShowLoginPanel(done);
            PressLogIn();
        }));
        SetFault(Fault.None);
        Progress = 8;
        PerFrameCallbacker.TotalPlayedTimeBoost(60);
        Assert.Equal(SyncCloudSaveQueryResult.UploadSuccess, Upload(signIn: true));
        Assert.Equal((8, true), (Progress, GameLoginManager.IsOwnSave));
        Assert.Equal(fault == Fault.ServerError ? ["1", "1"] : ["1", "1", "7260"], RequestsTo("/Sync").Select(static request => request["archiveVersion"]));
    }

    [Fact]
    public void A_silent_server_locks_the_player_for_half_a_minute_and_gets_no_second_upload() {
        PlayAndLogIn(7);
        PerFrameCallbacker.TotalPlayedTimeBoost(100);
        int before = RequestsTo("/Sync").Count, answers = 0;
        SetFault(Fault.NoAnswer, "/Sync");
        Background.IsAwaited = false;
        CloudSaveDialog.Upload(then: () => answers++);
        screen.Wait(29);
        Assert.True(UIManager.Instance.IsLoading);
        screen.Wait(2);
        Assert.False(UIManager.Instance.IsLoading);
        CloudSaveDialog.Upload(then: () => answers++);
        SpinUntil(() => events.Contains("SyncData 上传失败-未登录"), "the upload");
        Assert.Equal((before + 1, 0), (RequestsTo("/Sync").Count, answers));
        SetFault(Fault.None);
        Background.IsAwaited = true;
        CloudSaveDialog.Upload(then: () => answers++);
        screen.Until(() => answers == 1);
        Assert.Contains("SyncData 上传成功", events);
    }

    [Fact]
    public void A_reply_in_the_clear_or_without_a_version_is_a_failure() {
        PlayAndLogIn(7);
        string[] before = SaveFiles();
        var publisher = new PublisherApi(server.Host.Context);
        ServiceReply[] replies = [
            PublisherApi.Reply(PublisherCode.Success, """{"Archive":"0","Archiveversion":99999}"""),
            publisher.EncryptedReply(new JsonObject { ["Archive"] = "" }, NubiroWire.SessionKey(GameLoginManager.Token, publisher.GameKey)),
        ];
        foreach (var reply in replies) {
            server.Override = _ => reply;
            Assert.Equal(SyncCloudSaveQueryResult.SyncFailed, Upload(signIn: false));
            Assert.Equal(SyncCloudSaveQueryResult.SyncFailedByNotSignIn, Upload(signIn: true));
        }
        Assert.Equal(before, SaveFiles());
    }

    [Fact]
    public void A_broken_text_or_a_missing_download_replaces_nothing_and_says_so() {
        PlayAndLogIn(7);
        string whole = ArchiveText.Write(12, DataCoder.GetSavedDataBytes()!);
        string[] before = SaveFiles();
        Assert.All(["00", "12|", "12|0010", "12|256", "12|00 ", "12|001002", whole[..^30]], static text => Assert.False(VekGameService.ReplaceSaveWithString(text).Key));
        Assert.False(Await<bool>(done => VekGameService.DownloadAndReplaceSave(done, autoSignInIfNeeded: false)));
        Assert.Equal(before, SaveFiles());
        Assert.Equal([1, 2, 255], ArchiveText.ReadContent("  1 02255")!);

        File.WriteAllBytes(Folder("data/temp_args_out"), DataCoder.GetSavedDataBytes()!);
        Assert.True(Await<bool>(done => VekGameService.DownloadAndReplaceSave(done, autoSignInIfNeeded: false)));
        Assert.False(DataCoder.enableSave || File.Exists(Folder("data/temp_args_out")));
    }

    [Fact]
    public void An_upload_holds_the_save_of_its_moment_whatever_is_saved_while_it_is_read() {
        PlayAndLogIn(7);
        DataCoder.Flush();
        var read = DataCoder.SnapshotSavedDataBytes();
        Progress = 8;
        Frames(1);
        Thread.Sleep(100);
        DataCoder.ReplaceSavesFromSavedDataBytes(read(), reloadKeysAfterReplace: true);
        Assert.Equal(7, Progress);
    }

    [Fact]
    public void No_secret_is_in_the_cloud_save_the_log_or_a_file_that_others_can_read() {
        PlayAndLogIn(7);
        Upload(signIn: false);
        string[] secrets = [GameLoginManager.Token, SDKManager.GetSavedDeviceID(), server.Host.Context.Keys.GameKey];
        var values = DataCoder.GetAllKeys().Select(static key => Encoding.UTF8.GetString(DataCoder.LoadFromEncodeBytes(key) ?? [])).ToList();
        Assert.DoesNotContain(values.Concat(Lines), text => secrets.Any(text.Contains));
        Assert.DoesNotContain(Lines, static line => line.Contains(GameLoginManager.LocalUser!.userID));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(Folder("data/private")));
    }

    [Fact]
    public void The_server_refuses_a_wrong_key_and_another_accounts_token() {
        PlayAndLogIn(7);
        var ann = GameLoginManager.LocalUser;
        Launch("second", user: "bob");
        LogInAtStart();
        GameLoginManager.LocalUser = ann;
        Assert.Equal(SyncCloudSaveQueryResult.SyncFailedByNotSignIn, Upload(signIn: false));

        Launch("third", settings: "[Keys]\nGameKey=0123456789");
        LogInAtStart();
        Assert.False(GameLoginManager.IsLogin);
    }

    [Fact]
    public void Signature_and_cipher_match_the_protocol() {
        var heartbeat = new JsonObject { ["userid"] = "u1", ["token"] = "ab-cd12", ["gameid"] = "g1", ["nonce"] = "7", ["timestamp"] = 1700000000 };
        Assert.Equal("AADEE3D6902B5D9C782DD23BC8CFA06C", NubiroWire.GetSign(heartbeat, "KEY12345678"));
        Assert.Equal("""{"Archive":"12|001002","Archiveversion":7}""", NubiroWire.GetDecryptDESDecodeMsg(
            "mW6XQQJ52nJD60Q9hPudFbK/DDZvw9IZBk8B0JQrvr8EaRQhnQEGfHyCBZKbq7m8", NubiroWire.SessionKey("ab-cd12", "KEY12345678"), "0102030405060708"));
        (int Sent, int Stored, string Text)[] rule = [(0, 0, "0"), (1, 1, "theirs"), (2, 7, "theirs"), (0, 1, "theirs"), (5, 5, ""), (3600, 0, ""), (1, 0, "")];
        Assert.All(rule, static row =>
            Assert.Equal(row.Text, NubiroWire.ChooseSaveText(new JsonObject { ["Archive"] = "theirs", ["Archiveversion"] = row.Stored }, row.Sent)));
    }
}
