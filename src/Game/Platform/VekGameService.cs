namespace Lanternwood.Game;

/// <summary>Achievements, leaderboards and the cloud save. Without an account service nobody can sign in.</summary>
public static class VekGameService {
    /// <summary>Shows the page of a ranking.</summary>
    public static Action<string>? MethodForOpenLeaderboardByUrl { get; set; }

    public static void Init() => ChannelLoginManager.Init();
    public static void ReloadNeededSave() { }

    public static void UnlockAchievement(string name) { }
    public static bool IsSignIn() => false;
    public static void SignIn(bool silent, Action<bool>? onSignInResult) => onSignInResult?.Invoke(false);
    public static void LoadScores(string leaderboard, Action<bool> onFinishedCallback, bool loadUserDetails) => onFinishedCallback(false);
    public static void ReportScore(string leaderboard, int score, Action<bool>? onFinishedCallback = null) => onFinishedCallback?.Invoke(false);
    public static void UploadSave(Action<SyncCloudSaveQueryResult>? onFinishedCallback, bool autoSignInIfNeeded) =>
        onFinishedCallback?.Invoke(SyncCloudSaveQueryResult.SyncFailedByNotSignIn);
    public static void DownloadAndReplaceSave(Action<bool>? onFinishedCallback, bool autoSignInIfNeeded) => onFinishedCallback?.Invoke(false);
}
