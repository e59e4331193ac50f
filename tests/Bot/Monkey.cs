using System.Net;
using Lanternwood.Services;

namespace Lanternwood.Bot;

/// <summary>
/// Presses, drags and escapes at random through the whole game, with restarts, kills, clock jumps and failing services in between.
/// It notes every error line, every screen without a way on and every purse below zero.
/// </summary>
public sealed class Monkey : IDisposable {
    /// <summary>Seconds in which a screen must offer something to press.</summary>
    private const float Patience = 30;
    private const int PressesBetweenMishaps = 250, PressesRemembered = 8;

    private readonly string folder;
    private readonly Rng dice;
    private readonly Screen screen;
    private readonly Walker walker = Walker.Careful;
    private readonly Dictionary<string, int> pressCounts = [];
    private readonly Queue<string> lastPresses = [];
    private bool areServicesDown;

    /// <summary>A rich player has finished most chapters and can afford everything.</summary>
    public Monkey(string dataFolder, ulong seed, bool isRich) {
        folder = dataFolder;
        dice = new(seed);
        screen = new(Step);
        Log.Written += KeepError;
        Device.Clock = static () => new(2025, 3, 3, 12, 0, 0, TimeSpan.Zero);
        Launch();
        AllPanels = [.. UIManager.Instance.mPanelPathDictionary.Values.Select(Path.GetFileName).OfType<string>()];
        if (isRich) MakeRich();
    }

    /// <summary>Each with the presses that led to it.</summary>
    public List<string> Errors { get; } = [];
    public List<string> DeadEnds { get; } = [];
    public HashSet<string> AllPanels { get; }
    public HashSet<string> SeenPanels { get; } = [];

    private static bool IsFighting => Scenes.Active == "SampleScene" && Screen.Top is null && Time.Scale > 0 && GameManager.instance.player is { Gone: false, isDead: false };

    public void Press(int count) {
        for (int i = 0; i < count; i++) {
            if (IsFighting && dice.Chance(0.97f)) Fight();
            else PressSomething();
            if (UserDataManager.instance is { Gone: false } profile && (profile.CoinValue < 0 || profile.DiamondValue < 0)) Note(Errors, "a purse is below zero");
            if (Loop.QuitAsked) Restart(isKill: false);
            else if (dice.Below(0, PressesBetweenMishaps) == 0) Mishap();
        }
    }

    private void Launch() {
        if (!TestGame.Start(folder, (ulong)dice.Below(1, int.MaxValue), services: OpenServices)) throw new IOException($"the game does not start in {folder}");
        TestClock.Advance(TimeSpan.Zero);
        screen.UntilScene("LoadingScene");
    }

    private (HttpMessageHandler, string) OpenServices(string data, string resources, Func<DateTimeOffset> clock) {
        var (handler, settings) = BuiltInServices.Open(data, resources, clock);
        return (new Outage(handler, this), settings);
    }

    private void MakeRich() {
        screen.Enter(Stage.Menu);
        foreach (var hero in (PlayerRole[])[PlayerRole.ALICE, PlayerRole.Bobby]) Players.Choose(hero);
        Players.Finish(7);
        Players.Finish(7, SchemaType.HeroSchema);
        Gear.GiveAssortment(60);
        Gear.GiveMaterials(scrolls: 500, stones: 500, coins: 1_000_000);
        UserDataManager.instance.DiamondValue = 50_000;
        screen.ReloadMenu();
    }

    /// <summary>Plays for a second, and helps along so that runs get far and also end.</summary>
    private void Fight() {
        var hero = GameManager.instance.player;
        if (dice.Chance(0.01f)) hero.TakeDamage(new(100 * hero.maxHp, source: null));
        else if (hero.currentHp < hero.maxHp / 2) hero.SetHp(hero.maxHp);
        for (int frame = 0; frame < 50 && IsFighting; frame++) {
            walker.Play();
            Step();
        }
        walker.Rest();
        if (!IsFighting || !dice.Chance(0.5f)) return;
        foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) {
            if (enemy.Alive()) enemy.TakeDamage(new(enemy.maxHp, hero));
        }
    }

    private void PressSomething() {
        float choice = dice.Value();
        if (choice < 0.04f) Do("Escape", () => screen.Press(Key.Escape));
        else if (choice < 0.1f) Do("a drag", () => screen.Drag(AnyPlace(), AnyPlace()));
        else if (choice < 0.16f) Do("a tap anywhere", () => screen.TapAt(AnyPlace()));
        else PressWidget();
        // Often too soon for whatever the press began.
        screen.Frames(dice.Chance(0.3f) ? dice.Below(0, 3) : dice.Below(10, 40));
    }

    private void PressWidget() {
        for (float waited = 0; waited < Patience; waited += 0.5f) {
            if (FindWidget() is var (path, position)) {
                pressCounts[path] = pressCounts.GetValueOrDefault(path) + 1;
                Do(path, () => screen.TapAt(position));
                return;
            }
            if (IsFighting || Loop.QuitAsked) return;
            screen.Wait(0.5f);
        }
        Note(DeadEnds, $"nothing to press in {Scenes.Active} under {Screen.Top?.Node.Name ?? "no panel"}");
        Restart(isKill: true);
    }

    /// <summary>Anything that a press would reach; rather what was pressed seldom.</summary>
    private (string Path, Vector2 Position)? FindWidget() {
        var widgets = Node.AllInScene<IPointerClick>().OfType<Component>().Where(static widget => widget.Active)
            .Select(widget => (widget.Node, widget.Node.Path)).OrderBy(widget => dice.Value() * MathF.Sqrt(1 + pressCounts.GetValueOrDefault(widget.Path)));
        foreach (var (node, path) in widgets) {
            if (HitTest.Obstacle(node, out var position) is null) return (path, position);
        }
        return null;
    }

    private Vector2 AnyPlace() => new(dice.Range(0, Canvas.Width), dice.Range(0, Canvas.Height));

    private void Mishap() {
        switch (dice.Below(0, 6)) {
            case 0: Restart(isKill: false); break;
            case 1: Restart(isKill: true); break;
            case 2: Do("the clock goes back", () => TestClock.Advance(TimeSpan.FromHours(-dice.Range(0, 30)))); break;
            case 3: Do("the services fail", () => areServicesDown = true); break;
            default: Do("the clock jumps ahead", () => TestClock.Advance(TimeSpan.FromHours(dice.Range(0, 40)))); break;
        }
        // Without them a player with an account cannot get past the title.
        if (dice.Chance(0.5f)) areServicesDown = false;
    }

    /// <summary>A kill ends the game between two frames, without anything that it does on its way out.</summary>
    private void Restart(bool isKill) => Do(isKill ? "a kill" : "a restart", () => {
        if (!isKill) Loop.End();
        Startup.Reset();
        Launch();
    });

    private void Do(string what, Action action) {
        lastPresses.Enqueue(what);
        if (lastPresses.Count > PressesRemembered) lastPresses.Dequeue();
        action();
    }

    private void Step() {
        Loop.Frame(Screen.Frame);
        if (Screen.Top is { Gone: false } top) SeenPanels.Add(top.Node.Name);
    }

    private void KeepError(Log.Kind kind, string text) {
        if (kind == Log.Kind.Error) Note(Errors, text);
    }

    private void Note(List<string> findings, string what) => findings.Add($"{what}\n  after {string.Join(", ", lastPresses)}");

    public void Dispose() {
        Log.Written -= KeepError;
        Loop.End();
        Startup.Reset();
    }

    private sealed class Outage(HttpMessageHandler services, Monkey monkey) : DelegatingHandler(services) {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            monkey.areServicesDown ? Task.FromResult(new HttpResponseMessage(HttpStatusCode.ServiceUnavailable)) : base.SendAsync(request, cancellationToken);
    }
}
