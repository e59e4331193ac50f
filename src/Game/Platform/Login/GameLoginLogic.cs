using static Lanternwood.Game.GameLoginPanelStatus;

namespace Lanternwood.Game;

/// <summary>
/// The login as the player goes through it, at the start or from inside the game: which status the panel shows, what its buttons
/// do, and what becomes of the save that a login brings back.
/// </summary>
public static class GameLoginLogic {
    private const int DefaultLoginType = 1;
    private const float OfflineNoticeSeconds = 1;
    // The window counts frames, so that a slow start does not shorten it.
    private const float SwitchWindowSeconds = 1.7f, SwitchWindowStep = 0.01667f;
    private const string ChannelSuffix = "-渠道";

    private static readonly AutoSaveValue<bool> isFirstLogin = new("-GLL_IFL", defaultValue: true);
    private static readonly AutoSaveValue<bool> isFirstLoginFailed = new("-GLL_IFLF"), isFirstLoginGuest = new("-GLL_IFLG");
    /// <summary>The start screen may offer guest play.</summary>
    private static bool lastLoginMethod;
    private static bool lastLoginSaveIsGuest, isFromStartGame, panelOpenStatus, switchAccount;
    /// <summary>
    /// Goes up with each try to log in, and when the player gives one up. An answer can be many minutes late: only one to the newest
    /// try may open a panel or replace the save.
    /// </summary>
    private static int newestTry;
    /// <summary>The try that the running account login belongs to.</summary>
    private static int loginTry;
    private static Action<LoginOutcome>? lastCheckToLoginCallback;

    /// <summary>Opens the login panel and makes it <see cref="loginCallbacker"/>.</summary>
    public static Action? OnLoginPanelOpen { get; set; }
    public static IGameLoginCallbacker? loginCallbacker { get; set; }
    public static int lastLoginType { get; private set; }

    private static GameLoginPanelStatus ButtonsStatus => lastLoginMethod ? 含游客登录按钮 : 不含游客登录按钮;

    public static void SwitchPanelStatus(GameLoginPanelStatus status) {
        // A panel that went with its scene is not open any more.
        bool wasOpen = panelOpenStatus && loginCallbacker is not Thing { Gone: true };
        panelOpenStatus = status != 关闭;
        if (panelOpenStatus && !wasOpen) OnLoginPanelOpen?.Invoke();
        loginCallbacker?.SetLoginPanelStatus(status);
    }

    /// <summary>At the start screen: renews a saved login. Without one the start button decides later.</summary>
    public static void CheckToAutoLogin() {
        VekUtils.SetGameStopWatchPause(isPause: true);
        isFromStartGame = true;
        // The built-in services fail when the disk is full. That must not lock anybody out.
        lastLoginMethod = GameLoginManager.IsGuestSave || ServiceSettings.IsBuiltIn;
        // A guest whose first upload got no answer has a session too, and may still play as a guest.
        if (!GameLoginManager.IsLogin || GameLoginManager.IsGuestSave) return;
        bool needsNewLogin = VekChannelManager.IsEveryTimeStartNeedLogInThisChannel();
        if (!GameLoginManager.IsOwnSave) SwitchPanelStatus(不含游客登录按钮);
        else if (!SDKManager.IsNetworkAvailable()) FailOffline(needsNewLogin);
        else if (needsNewLogin) GameLogin(DefaultLoginType);
        else OpenSwitchWindow();
    }

    public static void ClickStartGameButton() => SwitchPanelStatus(ButtonsStatus);

    public static void ShowLoginPanel(Action<LoginOutcome>? onLoginFinished) {
        EnterFromGame();
        lastCheckToLoginCallback = onLoginFinished;
        SwitchPanelStatus(不含游客登录按钮);
    }

    /// <summary>
    /// Makes sure of the login before an online action. With manual sign-in it also synchronises the save, and opens the panel if
    /// need be; when that ends in a download, the game asks for a restart and no outcome follows.
    /// </summary>
    /// <param name="isTooLate">The player no longer waits for the answer: it must neither open a panel nor replace his save.</param>
    public static void CheckToLogin(Action<LoginOutcome>? onFinishedCallback, bool manualSignIfNeeded, Func<bool>? isTooLate = null) {
        EnterFromGame();
        if (!manualSignIfNeeded) {
            GameLoginManager.CheckHeartBeat((result, _) =>
                onFinishedCallback?.Invoke(result == GameLoginRequestResult.Success ? LoginOutcome.LoggedIn : LoginOutcome.NotLoggedIn));
            return;
        }
        int thisTry = newestTry;
        GameLoginManager.SyncSave((result, text) => {
            if (result is GameLoginRequestResult.Error_Network or GameLoginRequestResult.Error_Other
                || thisTry != newestTry || isTooLate?.Invoke() == true) {
                bool uploadStands = result == GameLoginRequestResult.Success && string.IsNullOrEmpty(text);
                onFinishedCallback?.Invoke(uploadStands ? LoginOutcome.Uploaded : LoginOutcome.NotLoggedIn);
                return;
            }
            lastCheckToLoginCallback = onFinishedCallback;
            if (result == GameLoginRequestResult.Success) OnGameLoginResult(success: true, text, loadCloudFlag: false);
            else SwitchPanelStatus(不含游客登录按钮);
        }, GameLoginManager.IsGuestSave);
    }

    public static void GameLogin(int loginType) {
        if (!SDKManager.IsNetworkAvailable()) {
            loginCallbacker?.ShowToastLoginFailedCheckNetwork();
            return;
        }
        GameLoginManager.OnLoginResultEvent -= OnAccountLoginResult;
        GameLoginManager.OnLoginResultEvent += OnAccountLoginResult;
        loginTry = ++newestTry;
        lastLoginType = loginType;
        lastLoginSaveIsGuest = GameLoginManager.IsGuestSave;
        SwitchPanelStatus(登录中);
        GameLoginManager.LogIn(loginType);
    }

    public static void GuestLogin() {
        if (Take(isFirstLogin)) TrackFirstGuest("首次登录-游客");
        else if (Take(isFirstLoginFailed)) TrackFirstGuest("首次登录失败后-游客");
        if (isFromStartGame) StartGame();
        else SwitchPanelStatus(关闭);
    }

    public static void CloseLogin() {
        // Gives up a login that the player has asked for. The automatic one goes on without its panel.
        if (loginTry == newestTry) newestTry++;
        if (isFromStartGame) SwitchPanelStatus(关闭);
        else Finish(LoginOutcome.NotLoggedIn);
    }

    /// <summary>The switch-account button.</summary>
    public static void CancelLogin() {
        switchAccount = true;
        GameLoginManager.IsLogin = false;
    }

    /// <param name="loadCloudFlag">False when the save was synchronised already, and the message is the text that came back.</param>
    public static void OnGameLoginResult(bool success, string? message, bool loadCloudFlag) {
        if (!success) {
            loginCallbacker?.ShowToastLoginFailed();
            SwitchPanelStatus(isFromStartGame ? ButtonsStatus : 不含游客登录按钮);
        }
        else if (loadCloudFlag) {
            int thisTry = newestTry;
            GameLoginManager.SyncSave((result, text) => {
                if (thisTry == newestTry) OnSynced(result, text, showsSuccess: true);
            }, lastLoginSaveIsGuest);
        }
        else OnSynced(GameLoginRequestResult.Success, message, showsSuccess: false);
    }

    private static void OnAccountLoginResult(bool success, string? message) {
        if (loginTry == newestTry) OnGameLoginResult(success, message, loadCloudFlag: true);
        else DropLateLogin();
    }

    // Nothing was uploaded, so a guest's save must not stay bound to the account.
    private static void DropLateLogin() {
        if (!lastLoginSaveIsGuest) return;
        GameLoginManager.IsLogin = false;
        GameLoginManager.BindSaveTo(null);
    }

    private static void OnSynced(GameLoginRequestResult result, string? text, bool showsSuccess) {
        bool isSynced = result == GameLoginRequestResult.Success;
        if (isSynced) TrackLoginSuccess();
        else TrackLoginFailure();
        if (isSynced && TryApplyDownload(text)) return;
        bool uploadStands = isSynced && string.IsNullOrEmpty(text);
        if (isFromStartGame && !uploadStands) {
            GameLoginManager.IsLogin = false;
            loginCallbacker?.ShowToastLoginFailed();
            SwitchPanelStatus(ButtonsStatus);
            return;
        }
        if (showsSuccess) loginCallbacker?.ShowToastLoginSuccess();
        if (uploadStands) VekGameService.ResendFailedReports();
        if (isFromStartGame) StartGame();
        else Finish(uploadStands ? LoginOutcome.Uploaded : LoginOutcome.LoggedIn);
    }

    private static void FailOffline(bool needsNewLogin) {
        int thisTry = ++newestTry;
        SwitchPanelStatus(登录中);
        VekExtend.DelayCall(null, OfflineNoticeSeconds, () => {
            if (thisTry != newestTry) return;
            if (needsNewLogin) loginCallbacker?.ShowToastLoginFailedCheckNetwork();
            else loginCallbacker?.ShowToastAutoLoginFailedThenManualLogin();
            SwitchPanelStatus(不含游客登录按钮);
        });
    }

    /// <summary>Synchronises at once, but holds the answer back while the player may still switch accounts.</summary>
    private static void OpenSwitchWindow() {
        int thisTry = ++newestTry;
        float timer = SwitchWindowSeconds;
        (GameLoginRequestResult Result, string? Text)? answer = null;
        switchAccount = false;
        SwitchPanelStatus(登录中含切换);
        Sync(mayRetry: true);
        PerFrameCallbacker.Instance.Schedule("CheckSwitchAccount", _ => {
            if (thisTry != newestTry) return false;
            timer -= SwitchWindowStep;
            if (switchAccount) SwitchPanelStatus(不含游客登录按钮);
            else if (timer > 0) return true;
            else if (answer is { } held) ApplyAutoLogin(held.Result, held.Text);
            else SwitchPanelStatus(登录中);
            return false;
        });

        void Sync(bool mayRetry) => GameLoginManager.SyncSave((result, text) => {
            if (switchAccount || thisTry != newestTry) return;
            if (result == GameLoginRequestResult.Error_Network && mayRetry) Sync(mayRetry: false);
            else if (timer > 0) answer = (result, text);
            else ApplyAutoLogin(result, text);
        }, isGuest: false);
    }

    private static void ApplyAutoLogin(GameLoginRequestResult result, string? text) {
        if (result != GameLoginRequestResult.Success) {
            loginCallbacker?.ShowToastAutoLoginFailedThenManualLogin();
            SwitchPanelStatus(ButtonsStatus);
            return;
        }
        if (TryApplyDownload(text)) return;
        loginCallbacker?.ShowToastLoginSuccess();
        VekGameService.ResendFailedReports();
        StartGame();
    }

    /// <summary>True when the text has replaced the save; the player can then only restart.</summary>
    private static bool TryApplyDownload(string? text) {
        if (string.IsNullOrEmpty(text) || !VekGameService.ReplaceSaveWithString(text).Key) return false;
        GameLoginManager.ForcedSaveUserInfo(reloadAllKeys: true);
        SDKManager.ForcedClearDealUserAgreementFlag();
        SwitchPanelStatus(存档下载成功需重启游戏);
        return true;
    }

    private static void EnterFromGame() {
        isFromStartGame = false;
        lastLoginMethod = false;
        newestTry++;
    }

    // The panel closes first, here and in Finish, since what follows may open another one on top of it.
    private static void StartGame() {
        newestTry++;
        SwitchPanelStatus(关闭);
        loginCallbacker?.StartGame();
    }

    private static void Finish(LoginOutcome outcome) {
        var callback = lastCheckToLoginCallback;
        lastCheckToLoginCallback = null;
        SwitchPanelStatus(关闭);
        callback?.Invoke(outcome);
    }

    private static void TrackLoginSuccess() {
        if (Take(isFirstLogin)) Track("首次登录-成功" + ChannelSuffix);
        else if (Take(isFirstLoginFailed)) Track("首次登录失败后-成功" + ChannelSuffix);
        if (Take(isFirstLoginGuest)) Track($"首次游客登录后-第{EventTracker.TotalActiveDays}日绑定" + ChannelSuffix);
    }

    private static void TrackLoginFailure() {
        if (!Take(isFirstLogin)) return;
        isFirstLoginFailed.Value = true;
        Track("首次登录-失败" + ChannelSuffix);
    }

    private static void TrackFirstGuest(string value) {
        isFirstLoginGuest.Value = true;
        Track(value);
    }

    private static void Track(string value) => EventTracker.TrackEvent("Login", value);

    /// <summary>Clears a flag; true if it was set.</summary>
    private static bool Take(AutoSaveValue<bool> flag) {
        if (!flag.Value) return false;
        flag.Value = false;
        return true;
    }
}
