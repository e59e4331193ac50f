namespace Lanternwood.Game;

/// <summary>Writes a run down as it goes, so that it can go on after a restart.</summary>
public sealed partial class BattleDataManager : Component {
    public static BattleDataManager instance { get; private set; } = null!;

    /// <summary>The run in play is one that goes on.</summary>
    [Hidden] public bool isContinueGame, isContinueGameRecord;
    [Hidden] public bool isContinueGameFirstLevel = true;
    /// <summary>Highest endless room that the leaderboard knows.</summary>
    public readonly AutoSaveValue<int> lastReportSuccessEndlessScore = new("BDM_LRSS");
    /// <summary>0 waiting, 1 loaded, 2 failed.</summary>
    [Hidden] public int lastLoadEndlessScoresStatus;

    protected override void OnCreated() => instance = this;

    public void SaveValue(string key, int value) => DataCoder.SaveValue(key, value);
    public int LoadValue(string key) => DataCoder.LoadValue<int>(key);
    public void SetGameStatus(bool status) => DataCoder.SaveValue("GameStatus", status);
    public bool GetGameStatus() => DataCoder.LoadValue<bool>("GameStatus");
    public void Save() { }
    public void Load() { }
    public void ResetData() { }
}
