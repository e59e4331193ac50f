namespace Lanternwood.Game;

/// <summary>The root of the game: starts runs, holds them, ends them, and knows what belongs to the running one.</summary>
public sealed partial class GameManager : Component {
    public static GameManager instance { get; private set; } = null!;
    /// <summary>The player agreed to the privacy notice.</summary>
    public static readonly AutoSaveValue<bool> agreePrivacy = new("_dasfa_2128");

    /// <summary>The hero; there is one only in a run.</summary>
    [Hidden] public CharacterPlayer player = null!;
    [Hidden] public LevelFloor? curLevelFloor;
    /// <summary>Keys and logs for developers.</summary>
    public bool noSDK;
    /// <summary>What lines are made of: aiming, rims of blasts, lasers.</summary>
    [Hidden] public List<Material> lrs = [new() { Kind = "glow" }, new() { Kind = "glow" }, new() { Kind = "glow" }];
    [Hidden] public int selectChapter = -1;
    [Hidden] public SchemaType selectSchemaType;
    /// <summary>Revives left.</summary>
    [Hidden] public int remainingNum = 1;
    [Hidden] public int enterMainUINum;
    /// <summary>Cleared when the hero enters a room.</summary>
    [Hidden] public List<Trail> clearTrails = [];
    [Hidden] public int trapDamage;

    protected override void OnCreated() => instance = this;

    public void StartGame(int chapter) { }
    public void StopGame() { }
    public void PauseGame() => Time.Scale = 0;
    public void RestartGame() => Time.Scale = 1;
    public void SetCurLevelFloor(LevelFloor room) => curLevelFloor = room;
    public string GetEndlessLeaderboardScene(bool isNew) => "";
    public void ReportEndlessScore(int level, Action<bool> callback) => callback(false);
}
