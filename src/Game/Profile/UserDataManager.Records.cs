namespace Lanternwood.Game;

// How far the player came, and how often. Each value is written as it changes.
partial class UserDataManager {
    public readonly UniPair<string, int> LastChapter = new("LastChapter", 1), GameNumber = new("GameNumber", 0);
    public readonly UniPair<string, bool> CurSchemaIsChallenge = new("CurSchemaIsChallenge", false);
    public readonly UniPair<string, Score> BestScore = new("BestScore", new()), BestHeroScore = new("BestHeroScore", new()), BestHellScore = new("BestHellScore", new());
    public readonly UniPair<string, Dictionary<PlayerRole, int>> RoleGameNumber = new("RoleGameNumber", []), EndlessScore = new("EndlessScore_2", []);
    /// <summary>Fairies met in this run.</summary>
    public readonly UniPair<string, int> CurAdFairyCount = new("curAdFairyCount", 0), CurAdFairyReplyHpCount = new("CurAdFairyReplyHpCount", 0);

    private void LoadRecords() {
        LastChapter.Load();
        GameNumber.Load();
        CurSchemaIsChallenge.Load();
        BestScore.Load();
        BestHeroScore.Load();
        BestHellScore.Load();
        RoleGameNumber.Load();
        EndlessScore.Load();
        CurAdFairyCount.Load();
        CurAdFairyReplyHpCount.Load();
    }

    /// <summary>Counts a run; answers how many this hero has gone on.</summary>
    public int AddRoleGameNum(PlayerRole playerRole) {
        int count = RoleGameNumber.Value[playerRole] = RoleGameNumber.Value.GetValueOrDefault(playerRole) + 1;
        RoleGameNumber.Save();
        AddGameNum();
        return count;
    }

    public int AddGameNum() => Count(GameNumber, 1);
    public void AddCurAdFairyCount() => Count(CurAdFairyCount, 1);
    public void AddCurAdFairyReplyHpCount() => Count(CurAdFairyReplyHpCount, 1);
    public void ClearCurAdFairyCount() => Count(CurAdFairyCount, -CurAdFairyCount.Value);
    public void ClearCurAdFairyReplyHpCount() => Count(CurAdFairyReplyHpCount, -CurAdFairyReplyHpCount.Value);

    private static int Count(UniPair<string, int> counter, int more) {
        counter.Value += more;
        counter.Save();
        return counter.Value;
    }

    /// <summary>False if the mode has seen better.</summary>
    public bool BestScoreRecord(int chapter, int maxLv, SchemaType curSchemaType) {
        var best = curSchemaType switch {
            SchemaType.HeroSchema => BestHeroScore,
            SchemaType.HellSchema => BestHellScore,
            _ => BestScore,
        };
        if (chapter < best.Value.maxChapter || (chapter == best.Value.maxChapter && maxLv <= best.Value.maxLv)) return false;
        best.Value.maxChapter = chapter;
        best.Value.maxLv = maxLv;
        best.Save();
        return true;
    }

    public bool RecordEndlessScore(PlayerRole playerRole, int level) {
        if (EndlessScore.Value.GetValueOrDefault(playerRole) >= level) return false;
        EndlessScore.Value[playerRole] = level;
        EndlessScore.Save();
        return true;
    }

    public (PlayerRole role, int level) GetBestEndlessScore() {
        var best = EndlessScore.Value.OrderByDescending(static s => s.Value).FirstOrDefault();
        return (best.Key, best.Value);
    }
}
