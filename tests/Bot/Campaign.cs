namespace Lanternwood.Bot;

/// <summary>
/// A careful player's days from an empty data folder, through the screens alone. Each visit starts the game anew, does the
/// <see cref="Chores"/> and spends all energy on the first chapter that is not passed yet.
/// </summary>
public sealed class Campaign(string dataFolder, ulong seed) {
    /// <summary>Rewards give energy back, so a visit needs an end of its own.</summary>
    private const int MaxRunsPerVisit = 8;
    private static readonly DateTimeOffset firstMidnight = new(2025, 3, 3, 0, 0, 0, TimeSpan.Zero);
    private static readonly int[] visitHours = [12, 19];

    private readonly Rng dice = new(seed);

    public readonly record struct Goal(SchemaType Mode, int Chapter) {
        public override string ToString() => $"{Mode.ToString().Replace("Schema", "").ToLowerInvariant()} {Chapter}";
    }

    /// <param name="Coins">Held when the run was paid, before any was spent.</param>
    public sealed record Attempt(int Day, Goal Goal, bool IsGuided, int Rooms, bool IsPassed, HeroStats Stats, int AccountLevel, long Coins, long Diamonds);

    public int Day { get; private set; }
    /// <summary>The first chapter of hell mode is passed.</summary>
    public bool IsOver => Attempts is [.., { Goal.Mode: SchemaType.HellSchema, IsPassed: true }];
    public List<Attempt> Attempts { get; } = [];
    /// <summary>Error lines of the game, and whatever kept the player from going on.</summary>
    public List<string> Errors { get; } = [];
    /// <summary>How often each chore was done.</summary>
    public Dictionary<string, int> Done { get; } = [];

    private static UserDataManager Profile => UserDataManager.instance;
    private static ChapterSelect Hub => ChapterSelect.instance!;
    private static bool HasEnergy => MainUI.instance!.energyClock.NowEnergy >= Hub.needCostNum;
    private static bool IsInRun => Scenes.Active == "SampleScene";

    private static Goal NextGoal => ChapterManager.Modes
        .SelectMany(static mode => Enumerable.Range(1, ChapterManager.GetMaxChapterNum()).Select(chapter => new Goal(mode, chapter)))
        .First(static goal => !ChapterManager.HasFinished(goal.Mode, goal.Chapter));

    public void PlayDay() {
        Day++;
        foreach (int hour in visitHours) {
            if (!IsOver) Visit(firstMidnight.AddDays(Day - 1).AddHours(hour));
        }
    }

    private void Visit(DateTimeOffset time) {
        Device.Clock = () => time;
        if (!TestGame.Start(dataFolder, (ulong)dice.Below(1, int.MaxValue))) throw new IOException($"the game does not start in {dataFolder}");
        TestClock.Set(time);
        using var journey = new Journey(skipsStartUp: false) { Player = Walker.Careful };
        try {
            Play(journey);
        }
        catch (ScreenException stuck) {
            Errors.Add($"stuck: {stuck.Message} (on top: {Screen.Top?.Node.Name ?? "nothing"})");
        }
        Errors.AddRange(journey.Errors);
    }

    private void Play(Journey journey) {
        var screen = journey.Screen;
        var chores = new Chores(screen, Done);
        PassTitle(screen);
        if (Attempts.Count == 0) {
            screen.UntilScene("SampleScene");
            FinishRun(journey, NextGoal, isGuided: true);
        }
        for (int run = 0; run < MaxRunsPerVisit && !IsOver; run++) {
            chores.AnswerPopUps();
            var goal = NextGoal;
            chores.DoAll();
            TurnTo(screen, goal);
            if (!HasEnergy) chores.WatchAdForEnergy();
            if (!HasEnergy) return;
            screen.Tap("Chapters/start");
            screen.UntilScene("SampleScene");
            FinishRun(journey, goal, isGuided: false);
        }
    }

    /// <summary>Consents to everything and enters as a guest.</summary>
    private static void PassTitle(Screen screen) {
        screen.UntilScene("LoadingScene");
        screen.Until(() => {
            string button = Screen.Top switch {
                AlertPanel_Privacy => "AlertPanel_Privacy/agree",
                AlertPanel agreement => agreement.Node.Name + "/yes",
                LoginPanel => "LoginPanel/guest",
                _ => "Canvas/start",
            };
            if (Scenes.Active == "LoadingScene" && screen.CanTap(button)) screen.Tap(button);
            screen.Frames(5);
            return Scenes.Active != "LoadingScene";
        }, what: "past the title");
    }

    private static void TurnTo(Screen screen, Goal goal) {
        if (Hub.curSchemaType != goal.Mode) {
            screen.Tap("Chapters/mode");
            screen.Wait(0.5f);
            // The list offers the two other modes, the harder one first.
            screen.Tap(Hub.btns[goal.Mode == SchemaType.HellSchema ? 0 : 1]);
            screen.Wait(3);
        }
        for (int turn = 0; turn < ChapterManager.Count && Hub.curIndex + 1 != goal.Chapter; turn++) {
            screen.Tap(Hub.curIndex + 1 < goal.Chapter ? "Chapters/next" : "Chapters/previous");
            screen.Wait(1);
        }
        screen.Until(() => screen.CanTap("Chapters/start"));
    }

    private void FinishRun(Journey journey, Goal goal, bool isGuided) {
        journey.Screen.Until(static () => IsInRun && GameManager.instance.player.Alive());
        var stats = HeroStats.Of(Profile.PlayerChooseRole.Value);
        var run = journey.Play();
        if (run.IsStuck) throw new ScreenException($"{goal}, room {run.Rooms}: {run.Room}");
        journey.Screen.Wait(1);
        journey.Again();
        bool isPassed = ChapterManager.HasFinished(goal.Mode, goal.Chapter);
        Attempts.Add(new(Day, goal, isGuided, run.Rooms, isPassed, stats, Profile.AccountInfo.Value.accountLv, Profile.CoinValue, Profile.DiamondValue));
    }
}
