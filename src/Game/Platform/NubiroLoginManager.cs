namespace Lanternwood.Game;

/// <summary>The publisher's rankings. Nobody can log in yet, so none is reached.</summary>
public static class NubiroLoginManager {
    /// <summary>A ranking that only developers write to.</summary>
    public const string TestRanking = "6f0c1d52-3b1e-4c53-9a55-2f1b7a0e4d11";

    public static void UploadScore(string rankingid, int score, string info, Action<bool>? FinishAct) => FinishAct?.Invoke(false);
    public static void GetUserRank(string rankingid, Action<string>? onFinishedAction) => onFinishedAction?.Invoke("");
}
