namespace Lanternwood.Game;

// How far the player came in each mode, and what was played last.
partial class UserDataManager {
    public readonly UniPair<string, int> LastChapter = new("LastChapter", 1);
    public readonly UniPair<string, SchemaType> CurSchemaType = new("CurSchemaType", SchemaType.NormalSchema);
    public readonly UniPair<string, SchemaType> LastSchemaType = new("LastSchemaType", SchemaType.NormalSchema);
    /// <summary>The running or last run is a challenge.</summary>
    public readonly UniPair<string, bool> CurSchemaIsChallenge = new("CurSchemaIsChallenge", false);
    /// <summary>The challenge switch of the chapter screen.</summary>
    public readonly UniPair<string, bool> RecordSchemaIsChallenge = new("RecordSchemaIsChallenge", false);
    public readonly UniPair<string, Score> BestScore = new("BestScore", new());
    public readonly UniPair<string, Score> BestHeroScore = new("BestHeroScore", new()), BestHellScore = new("BestHellScore", new());
    public readonly UniPair<string, Dictionary<PlayerRole, int>> EndlessScore = new("EndlessScore_2", Zeros<PlayerRole>());
    /// <summary>Each hero's last known place in the endless ranking.</summary>
    public readonly AutoSaveDict<PlayerRole, int> PlayerLastRank = new("PlayerLastRank_2", []);

    private void LoadRecords() {
        LastChapter.Load();
        CurSchemaType.Load();
        LastSchemaType.Load();
        CurSchemaIsChallenge.Load();
        RecordSchemaIsChallenge.Load();
        BestScore.Load();
        BestHeroScore.Load();
        BestHellScore.Load();
        EndlessScore.Load();
    }

    public Score GetBestScore() => BestScore.Value;
    public bool IsBestScore(int chapter, int maxLv) => BestScore.Value.IsBeatenBy(chapter, maxLv);

    /// <summary>False if the mode has seen better. A new best may pass the chapter and earn its rewards.</summary>
    public bool BestScoreRecord(int chapter, int maxLv, SchemaType curSchemaType) => curSchemaType switch {
        SchemaType.HeroSchema => Improve(BestHeroScore, chapter, maxLv, ChapterManager.PassHeroChapter, ChapterManager.RefrshHeroReward),
        SchemaType.HellSchema => Improve(BestHellScore, chapter, maxLv, ChapterManager.PassHellChapter, ChapterManager.RefrshHellReward),
        _ => Improve(BestScore, chapter, maxLv, ChapterManager.PassChapter, ChapterManager.RefrshReward),
    };

    private static bool Improve(UniPair<string, Score> best, int chapter, int maxLv, Action<int> passChapter, Action refreshRewards) {
        if (!best.Value.IsBeatenBy(chapter, maxLv)) return false;
        best.Value.maxChapter = chapter;
        best.Value.maxLv = maxLv;
        best.Save();
        if (maxLv >= ChapterManager.Row(chapter)?.stagenumber) passChapter(chapter);
        refreshRewards();
        return true;
    }

    public bool RecordEndlessScore(PlayerRole playerRole, int level) {
        EndlessScore.Value.TryAdd(playerRole, 0);
        if (EndlessScore.Value[playerRole] >= level) return false;
        EndlessScore.Value[playerRole] = level;
        EndlessScore.Save();
        return true;
    }

    /// <summary>Of equal ones, the first.</summary>
    public (PlayerRole role, int level) GetBestEndlessScore() {
        var best = EndlessScore.Value.OrderByDescending(static s => s.Value).FirstOrDefault();
        return (best.Key, best.Value);
    }

    public void LastChapterRecord(int chapter) => Store(LastChapter, chapter);
    public void CurSchemaTypeRecord(SchemaType schemaType) => Store(CurSchemaType, schemaType);
    public void ChallengeTypeRecord(bool isChallenge) => Store(RecordSchemaIsChallenge, isChallenge);

    public void SetCurChallengeType(bool isChallenge) {
        Store(CurSchemaIsChallenge, isChallenge);
        Log.Message("当前挑战模式:" + isChallenge);
    }
}
