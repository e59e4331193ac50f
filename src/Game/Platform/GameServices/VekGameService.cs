namespace Lanternwood.Game;

/// <summary>
/// Achievements, rankings and the cloud save by the game's own names for them. It signs the player in when need be, and keeps each
/// report until it is delivered: the next login sends it again.
/// </summary>
public static partial class VekGameService {
    public const string ScoreDeliveredEvent = "ScoreDelivered";
    private const float Unlocked = 100;

    private static readonly UniPair<string, Dictionary<string, float>> failedReportAchievements = new("VGS_FRA", []);
    private static readonly UniPair<string, Dictionary<string, long>> failedReportScores = new("VGS_FRS", []);
    private static readonly SortedDictionary<int, List<StaticInfoAchievement>> achievementsByType = [];
    private static bool isInSignIn;
    private static Action<bool>? signInWaiters;

    /// <summary>Shows the page of a ranking.</summary>
    public static Action<string>? MethodForOpenLeaderboardByUrl { get; set; }
    /// <summary>From the last <see cref="LoadScores"/>.</summary>
    public static NubiroScore? LastLocalUserScore { get; private set; }

    private static bool isInit => ChannelLoginManager.IsInit;

    public static void Init() {
        ReloadNeededSave();
        ReloadAchievementInfos();
        ReloadLeaderboardInfos();
        ChannelLoginManager.Init();
    }

    public static void ReloadNeededSave() {
        failedReportAchievements.Value = [];
        failedReportAchievements.Load();
        failedReportScores.Value = [];
        failedReportScores.Load();
        LastLocalUserScore = null;
    }

    public static void ReloadAchievementInfos() {
        StaticGroup<StaticInfoAchievement>.Reload();
        achievementsByType.Clear();
        foreach (var group in StaticGroup<StaticInfoAchievement>.StrIdInfos.Values.GroupBy(static row => row.type))
            achievementsByType[group.Key] = [.. group];
    }

    public static void ReloadLeaderboardInfos() => StaticGroup<StaticInfoLeaderboard>.Reload();

    public static bool IsSignIn() => isInit && GameLoginManager.IsLogin;
    public static string? GetUserID() => IsSignIn() ? GameLoginManager.LocalUser?.userID : null;
    public static string? GetUserName() => IsSignIn() ? GameLoginManager.LocalUser?.nickName : null;

    /// <summary>A call while a sign-in is running gets that one's outcome.</summary>
    /// <param name="silent">The login panel stays shut.</param>
    public static void SignIn(bool silent, Action<bool>? onSignInResult) {
        PrintLog("Start to sign in!");
        if (!isInit) {
            PrintLog("Sign in failed by not init!");
            onSignInResult?.Invoke(false);
            return;
        }
        if (IsSignIn()) {
            PrintLog("Restore sign in success!");
            if (!silent) isInSignIn = false;
            onSignInResult?.Invoke(true);
            return;
        }
        signInWaiters += onSignInResult;
        if (isInSignIn) return;
        isInSignIn = true;
        GameLoginLogic.CheckToLogin(OnSignInFinished, manualSignIfNeeded: !silent);
    }

    public static void SignOut() {
        if (!isInit) PrintLog("Sign out failed by not init!");
    }

    public static void ShowAchievements() => WhenSignedIn(isSignedIn => {
        if (isSignedIn) VekChannelManager.ShowAchievements();
    });

    public static void CheckToUnlockTypeAchievements(int type, float value) {
        foreach (var row in achievementsByType.GetValueOrDefault(type) ?? []) {
            if (row.IsReachedBy(value)) UnlockAchievement(row.IdStr);
        }
    }

    public static void UnlockAchievement(string id) => ReportAchievement(id, Unlocked);

    public static void ReportAchievement(string id, float progress) {
        if (StaticGroup<StaticInfoAchievement>.GetStaticInfoById(id) is not { } row) return;
        Keep(failedReportAchievements, id, progress, static (progress, kept) => progress > kept);
        if (IsSignIn()) VekChannelManager.ReportAchievement(row.CurrentPlatformID, progress, (result, _) => OnReported(isDelivered: result == 0));
        else OnReported(isDelivered: false);

        void OnReported(bool isDelivered) {
            PrintLog($"Achievement {id} -> {progress} {Outcome(isDelivered)}!");
            if (isDelivered) Forget(failedReportAchievements, id, progress);
        }
    }

    public static void ShowAllLeaderboards(Action<bool>? onShow = null) => ShowRanking("", onShow);

    /// <param name="timeSpan">Not used: the page shows the current period.</param>
    public static void ShowLeaderboard(string id, int timeSpan = 0, Action<bool>? onShow = null) {
        if (Leaderboard(id) is { } row) ShowRanking(row.CurrentPlatformID, onShow);
        else onShow?.Invoke(false);
    }

    /// <summary>An unknown id gets no answer. The service takes the low 32 bits of a score.</summary>
    public static void ReportScore(string id, long score, Action<bool>? onFinishedCallback = null) {
        if (Leaderboard(id) is not { } row) return;
        Keep(failedReportScores, id, score, row.IsBetter);
        if (IsSignIn()) NubiroLoginManager.UploadScore(row.CurrentPlatformID, unchecked((int)score), info: "", OnReported);
        else OnReported(isDelivered: false);

        void OnReported(bool isDelivered) {
            PrintLog($"Leaderboard {id} -> {score} {Outcome(isDelivered)}!");
            if (isDelivered) {
                Forget(failedReportScores, id, score);
                VekExtend.SendEvent(null, ScoreDeliveredEvent);
            }
            onFinishedCallback?.Invoke(isDelivered);
        }
    }

    /// <summary>The local player's own score and rank.</summary>
    public static void LoadScores(string id, Action<bool, UserScoreInfo[]?>? onFinishedCallback) {
        if (Leaderboard(id) is not { } row) {
            OnLoaded(null);
            return;
        }
        WhenSignedIn(isSignedIn => {
            if (isSignedIn) NubiroLoginManager.GetUserRank(row.CurrentPlatformID, OnLoaded);
            else OnLoaded(null);
        });

        void OnLoaded(NubiroScore? score) {
            if (score is null) {
                onFinishedCallback?.Invoke(false, null);
                return;
            }
            UserScoreInfo[] scores = [new(score.userID, user: null, score, isLocalUser: score.userID == GetUserID())];
            if (scores[0].isLocalUser) LastLocalUserScore = score;
            PrintLog($"加载了{scores.Length}个分数");
            onFinishedCallback?.Invoke(true, scores);
        }
    }

    public static void ResendFailedReports() {
        foreach (var (id, progress) in failedReportAchievements.Value.ToArray()) ReportAchievement(id, progress);
        foreach (var (id, score) in failedReportScores.Value.ToArray()) ReportScore(id, score);
    }

    private static void OnSignInFinished(LoginOutcome outcome) {
        bool success = outcome != LoginOutcome.NotLoggedIn;
        var waiters = signInWaiters;
        signInWaiters = null;
        isInSignIn = false;
        PrintLog(success ? "Sign in success!" : "Sign in failed!");
        // After an upload the login has sent them itself.
        if (outcome == LoginOutcome.LoggedIn) ResendFailedReports();
        waiters?.Invoke(success);
    }

    private static void WhenSignedIn(Action<bool> then) {
        if (IsSignIn()) then(true);
        else SignIn(silent: false, then);
    }

    private static void ShowRanking(string rankId, Action<bool>? onShow) => WhenSignedIn(isSignedIn => {
        if (isSignedIn && NubiroLoginManager.GetLeaderboardLink(rankId, isNew: true) is { } link) MethodForOpenLeaderboardByUrl?.Invoke(link);
        onShow?.Invoke(isSignedIn);
    });

    /// <summary>Saved before it is sent, since the game may be closed before the answer comes. Only the best report of an id is kept.</summary>
    private static void Keep<T>(UniPair<string, Dictionary<string, T>> undelivered, string id, T report, Func<T, T, bool> isBetter) {
        if (undelivered.Value.TryGetValue(id, out var kept) && !isBetter(report, kept)) return;
        undelivered.Value[id] = report;
        undelivered.Save();
    }

    /// <summary>A better report of the same id may still be on its way.</summary>
    private static void Forget<T>(UniPair<string, Dictionary<string, T>> undelivered, string id, T report) where T : IEquatable<T> {
        if (!undelivered.Value.TryGetValue(id, out var kept) || !kept.Equals(report)) return;
        undelivered.Value.Remove(id);
        undelivered.Save();
    }

    private static string Outcome(bool isDelivered) => isDelivered ? "success" : "failed";

    private static StaticInfoLeaderboard? Leaderboard(string id) => StaticGroup<StaticInfoLeaderboard>.GetStaticInfoById(id);

    private static void PrintLog(string message) => Log.Message("VekGameService: " + message);
}
