using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bot;

/// <summary>The whole game, played run after run by a <see cref="Walker"/> as fast as it goes.</summary>
public sealed class Journey : IDisposable {
    public const float Frame = 1 / 50f;
    /// <summary>Seconds of play without a new room after which a run counts as stuck.</summary>
    private const float Patience = 900;

    private readonly List<string> errors = [];

    /// <param name="Killer">What hurt the hero last; none if the run was walked to its end.</param>
    public sealed record Run(int Rooms, float Seconds, string Killer, bool IsStuck, string Room);

    /// <summary>For a game that is set up.</summary>
    public Journey() {
        Log.Written += Keep;
        Loop.Frame(Frame);
        Templates.Load("Prefab/Managers")!.Make();
        ExTools.LoadScene("MainScene");
    }

    public IReadOnlyList<string> Errors => errors;
    /// <summary>These were to be expected.</summary>
    public void Forgive() => errors.Clear();
    public Walker Player { get; init; } = new();
    /// <summary>Nobody dies: for walking through everything.</summary>
    public bool IsImmortal { get; init; }
    public Action? EachFrame { get; init; }

    private void Keep(Log.Kind kind, string text) { if (kind == Log.Kind.Error) errors.Add(text); }

    public static SettlementPanel? Settled => UIManager.Instance.mPanelStack.OfType<SettlementPanel>().FirstOrDefault();

    /// <summary>Until the run's end is on the screen, or so many rooms are behind the hero.</summary>
    public Run Play(int rooms = int.MaxValue) {
        while (Scenes.Active != "SampleScene" || !GameManager.instance.player.Alive() || Settled is not null) {
            Answer(true);
            Step();
        }
        var hero = GameManager.instance.player;
        var level = LevelManager.instance;
        string killer = "";
        float began = Time.Now, entered = began;
        int room = level.Level, health = hero.currentHp;
        while (Settled is null && level.Level < rooms && Time.Now - entered < Patience) {
            if (IsImmortal) hero.currentHp = hero.maxHp;
            Player.Play();
            Step();
            if (hero.currentHp < health) killer = Blame(hero);
            health = hero.currentHp;
            if (level.Level == room) continue;
            room = level.Level;
            entered = Time.Now;
        }
        Player.Rest();
        bool isStuck = Settled is null && level.Level < rooms;
        return new(level.Level, Time.Now - began, hero.isDead ? killer : "", isStuck, isStuck ? Describe(hero) : LevelFloor.instance.Node.Name);
    }

    private static string Describe(CharacterPlayer hero) =>
        $"{LevelFloor.instance.Node.Name}, hero at {hero.Node.Position:0.0} ({hero.FSM.curStatus}), door {LevelManager.instance.levelPass}, left: " +
        string.Join("; ", EnemyManager.instance.enemyList.Select(static e => $"{e.data.Id} at {e.Node.Position:0.0} ({e.currentHp})"));

    /// <summary>An unfinished run is offered: go on with it?</summary>
    public static void Answer(bool goesOn) {
        if (Scenes.Active == "MainScene" && UIManager.Instance.mPanelStack.TryPeek(out var top) && top is AlertPanel offer) (goesOn ? offer.confirmButton : offer.cancelButton).Click();
    }

    /// <summary>Leaves the end of a run for the next one.</summary>
    public void Again() {
        Settled?.Close();
        while (Scenes.Active == "SampleScene") Step();
    }

    public void Step() {
        Loop.Frame(Frame);
        EachFrame?.Invoke();
    }

    /// <summary>Whoever is nearest.</summary>
    private static string Blame(CharacterPlayer hero) =>
        EnemyManager.instance.enemyList.Where(static e => e.Alive()).MinBy(e => System.Numerics.Vector3.Distance(e.Node.Position, hero.Node.Position))?.data.Id.ToString() ?? "?";

    public void Dispose() {
        Log.Written -= Keep;
        Loop.End();
        AppFolders.Reset();
    }
}
