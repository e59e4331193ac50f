namespace Lanternwood.Bot;

/// <summary>The whole game, played run after run by a <see cref="Walker"/> as fast as it goes.</summary>
public sealed class Journey : IDisposable {
    public const float Frame = Screen.Frame;
    /// <summary>Seconds of play without a new room after which a run counts as stuck.</summary>
    private const float Patience = 900;

    private readonly List<string> errors = [];

    /// <param name="Killer">What hurt the hero last; none if the run was walked to its end.</param>
    public sealed record Run(int Rooms, float Seconds, string Killer, bool IsStuck, string Room);

    /// <param name="Lost">Share of the hero's health.</param>
    public sealed record Wound(int Level, int Id, string By, float Lost, float Time);
    /// <summary>A room that was cleared, and the health that was left.</summary>
    public sealed record Stay(int Level, int Id, float Seconds, float Health, int Hits);

    /// <summary>For a game that is set up.</summary>
    public Journey(bool skipsStartUp = true) {
        Screen = new(Step);
        Log.Written += Keep;
        if (skipsStartUp) new Screen().SkipStartUp();
    }

    public Screen Screen { get; }
    public IReadOnlyList<string> Errors => errors;
    /// <summary>These were to be expected.</summary>
    public void Forgive() => errors.Clear();
    public Chooser Chooser { get; } = new();
    public Walker Player { get; init; } = new();
    /// <summary>Nobody dies: for walking through everything.</summary>
    public bool IsImmortal { get; init; }
    public Action? EachFrame { get; init; }
    public List<Wound> Wounds { get; } = [];
    public List<Stay> Stays { get; } = [];

    private void Keep(Log.Kind kind, string text) { if (kind == Log.Kind.Error) errors.Add(text); }

    public static SettlementPanel? Settled => UIManager.Instance.mPanelStack.OfType<SettlementPanel>().FirstOrDefault();

    /// <summary>Until the run's end is on the screen, or so many rooms are behind the hero.</summary>
    public Run Play(int rooms = int.MaxValue) {
        if (!IsInRun) EnterRun(goesOn: true);
        var hero = GameManager.instance.player;
        var level = LevelManager.instance;
        string killer = "";
        float began = Time.Now, entered = began, cleared = 0;
        // A panel that nobody answers stops the game's clock.
        float deadline = Time.Real + Patience;
        int room = level.Level, health = hero.currentHp;
        while (Settled is null && level.Level < rooms && Time.Real < deadline) {
            // The last guide room leads into a new run, with a new hero.
            if (!hero.Alive() && GameManager.instance.player.Alive()) hero = GameManager.instance.player;
            if (IsImmortal) health = hero.currentHp = hero.maxHp;
            Chooser.Answer(Screen);
            Player.Play();
            Step();
            // What a skill costs the hero himself is no hit.
            if (hero.currentHp < health && hero.lastHit.SourceType != DamageSource.Undefended) Wounds.Add(new(level.Level, level.curLevelID, killer = Blame(hero.lastHit), (health - hero.currentHp) / (float)hero.maxHp, Time.Now));
            health = hero.currentHp;
            if (level.levelPass == 1 && cleared == 0) {
                cleared = Time.Now;
                int hits = Wounds.Count - Wounds.FindLastIndex(wound => wound.Time < entered) - 1;
                Stays.Add(new(level.Level, level.curLevelID, cleared - entered, hero.currentHp / (float)hero.maxHp, hits));
            }
            if (level.Level == room) continue;
            room = level.Level;
            (entered, cleared, deadline) = (Time.Now, 0, Time.Real + Patience);
        }
        Player.Rest();
        bool isStuck = Settled is null && level.Level < rooms;
        return new(level.Level, Time.Now - began, hero.isDead ? killer : "", isStuck, isStuck ? Describe(hero) : LevelFloor.instance.Node.Name);
    }

    internal static string Describe(CharacterPlayer hero) =>
        $"{LevelFloor.instance.Node.Name}, hero at {hero.Node.Position:0.0} ({hero.FSM.curStatus}), door {LevelManager.instance.levelPass}, on top {Screen.Top?.Node.Name}, left: " +
        string.Join("; ", EnemyManager.instance.enemyList.Select(static e => $"{e.data.Id} at {e.Node.Position:0.0} ({e.currentHp})"));

    private static bool IsInRun => Scenes.Active == "SampleScene" && GameManager.instance.player.Alive() && Settled is null;

    /// <summary>From the menu into a run; answers the question whether to go on with an unfinished one.</summary>
    public void EnterRun(bool goesOn) {
        Screen.Until(static () => Scenes.Active == "MainScene" || IsInRun);
        if (IsInRun) return;
        Screen.SkipPopUps();
        if (Screen.Top is AlertPanel offer) Screen.Tap(goesOn ? offer.confirmButton : offer.cancelButton);
        if (Screen.Top is not InterludePanel) Screen.StartRun();
        Screen.Until(static () => IsInRun);
    }

    /// <summary>Leaves the end of a run for the next one.</summary>
    public void Again() {
        Screen.Tap("SettlementPanel/again");
        Screen.UntilScene("MainScene");
    }

    /// <summary>From the menu into a new run, whether or not its chapter and mode are open.</summary>
    public void Begin(int chapter, SchemaType mode = SchemaType.NormalSchema) {
        Screen.Until(static () => Scenes.Active == "MainScene");
        Screen.SkipPopUps();
        UserDataManager.instance.LastChapterRecord(chapter);
        Screen.StartRun(mode);
        Screen.Until(static () => IsInRun);
    }

    /// <summary>Back to the menu from anywhere in a run, which is dropped.</summary>
    public void Leave() {
        BattleDataManager.instance.SetGameStatus(false);
        ExTools.LoadScene("MainScene");
        Screen.UntilScene("MainScene");
    }

    public void Step() {
        Loop.Frame(Frame);
        EachFrame?.Invoke();
    }

    /// <summary>Who it was, and how.</summary>
    private static string Blame(DamageInfo hit) => hit switch {
        { source: CharacterEnemy enemy } => enemy.data.Id + (hit.SourceType == DamageSource.Collision ? " touch" : " shot"),
        { attributePersistence: true } => "poison",
        _ => "trap",
    };

    public void Dispose() {
        Log.Written -= Keep;
        Loop.End();
        Startup.Reset();
    }
}
