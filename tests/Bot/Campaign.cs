namespace Lanternwood.Bot;

/// <summary>
/// A player's days from an empty data folder on, through the screens alone. Each visit starts the game anew, does the
/// <see cref="Chores"/> and spends all energy on the first chapter that is not passed yet. The day ends with the free endless run.
/// </summary>
/// <param name="favourite">The player saves for this hero and then plays only him.</param>
/// <param name="player">Makes the one who fights, anew for each visit: a careful one if none is given.</param>
/// <param name="daysBefore">Days that were played in this folder before.</param>
public sealed class Campaign(string dataFolder, ulong seed, PlayerRole? favourite = null, Func<Walker>? player = null, int daysBefore = 0) {
    /// <summary>Rewards give energy back, so a visit needs an end of its own.</summary>
    private const int MaxRunsPerVisit = 6;
    private static readonly DateTimeOffset firstMidnight = new(2025, 3, 3, 0, 0, 0, TimeSpan.Zero);
    private static readonly int[] visitHours = [12, 19];

    private readonly Rng dice = new(seed);

    public readonly record struct Goal(SchemaType Mode, int Chapter) {
        public static Goal Endless => new(SchemaType.EndlessSchema, 0);

        public override string ToString() => this == Endless ? "endless" : $"{Mode.ToString().Replace("Schema", "").ToLowerInvariant()} {Chapter}";
    }

    /// <param name="Strength">What the hero set out with.</param>
    /// <param name="BossSeconds">How long each fight against a boss took that was won.</param>
    public sealed record Attempt(Goal Goal, PlayerRole Hero, HeroStrength Strength, int Rooms, bool IsPassed, float[] BossSeconds, Journey.Wound[] Wounds);

    public List<CampaignDay> Days { get; } = [];
    public IEnumerable<Attempt> Attempts => Days.SelectMany(static day => day.Attempts);
    /// <summary>The campaign is over when this chapter of hell mode is passed.</summary>
    public int LastHellChapter { get; init; } = 1;
    public bool IsOver => Attempts.Any(run => run.IsPassed && run.Goal == new Goal(SchemaType.HellSchema, LastHellChapter));

    private CampaignDay Today => Days[^1];
    private static ChapterSelect Hub => ChapterSelect.instance!;
    private static bool HasEnergy => MainUI.instance!.energyClock.NowEnergy >= Hub.needCostNum;
    private static bool IsInRun => Scenes.Active == "SampleScene";

    private static Goal NextGoal => ChapterManager.Modes
        .SelectMany(static mode => Enumerable.Range(1, ChapterManager.GetMaxChapterNum()).Select(chapter => new Goal(mode, chapter)))
        .First(static goal => !ChapterManager.HasFinished(goal.Mode, goal.Chapter));

    public CampaignDay PlayDay() {
        int number = daysBefore + Days.Count + 1;
        var midnight = firstMidnight.AddDays(number - 1);
        Days.Add(new(number));
        foreach (int hour in visitHours) {
            if (!IsOver) Visit(midnight.AddHours(hour), isLast: hour == visitHours[^1]);
        }
        return Today;
    }

    private void Visit(DateTimeOffset time, bool isLast) {
        Device.Clock = () => time;
        if (!TestGame.Start(dataFolder, (ulong)dice.Below(1, int.MaxValue))) throw new IOException($"the game does not start in {dataFolder}");
        TestClock.Set(time);
        using var journey = new Journey(skipsStartUp: false) { Player = player?.Invoke() ?? Walker.Careful };
        journey.Chooser.IsCareful = true;
        journey.Chooser.Knowledge = journey.Player.Knowledge;
        try {
            Play(journey, isLast);
            Today.NoteBelongings();
        }
        catch (ScreenException stuck) {
            Today.Errors.Add($"stuck: {stuck.Message} (on top: {Screen.Top?.Node.Name ?? "nothing"})");
        }
        Today.Errors.AddRange(journey.Errors);
    }

    private void Play(Journey journey, bool isLast) {
        var screen = journey.Screen;
        var chores = new Chores(new(screen, Today.Done), favourite);
        PassTitle(screen);
        // The guide rooms begin by themselves and lead into the first real run.
        if (daysBefore == 0 && !Attempts.Any()) FinishRun(journey, NextGoal);
        chores.DoAll();
        chores.SendExpeditions();
        for (int run = 0; run < MaxRunsPerVisit && !IsOver; run++) {
            var goal = NextGoal;
            TurnTo(screen, goal);
            chores.WatchAdsForEnergy(until: static () => HasEnergy);
            if (!HasEnergy) break;
            screen.Tap("Chapters/start");
            FinishRun(journey, goal);
            chores.DoAll();
        }
        if (isLast && !IsOver && EndlessManager.IsOpenEndless()) PlayEndless(journey, chores);
    }

    private void PlayEndless(Journey journey, Chores chores) {
        SwitchEndless(journey.Screen);
        journey.Screen.Tap("Chapters/start");
        FinishRun(journey, Goal.Endless);
        chores.ClaimEndlessRewards();
        SwitchEndless(journey.Screen);
        chores.DoAll();
    }

    private static void SwitchEndless(Screen screen) {
        screen.Tap("Chapters/endless");
        screen.Wait(2);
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
        if (Hub.curSchemaType == SchemaType.EndlessSchema) SwitchEndless(screen);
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

    private void FinishRun(Journey journey, Goal goal) {
        journey.Screen.Until(static () => IsInRun && GameManager.instance.player.Alive());
        journey.Stays.Clear();
        journey.Wounds.Clear();
        var hero = GameManager.instance.player;
        var strength = HeroStrength.Of(hero);
        var run = journey.Play();
        if (run.IsStuck) throw new ScreenException($"{goal}, room {run.Rooms}: {run.Room}");
        journey.Screen.Wait(1);
        journey.Again();
        bool isPassed = goal != Goal.Endless && ChapterManager.HasFinished(goal.Mode, goal.Chapter);
        var bosses = journey.Stays.Where(static stay => StaticGroup<LevelData>.GetStaticInfoById(stay.Id)!.type == LevelType.Boss);
        Today.Attempts.Add(new(goal, hero.playerRole, strength, run.Rooms, isPassed, [.. bosses.Select(static stay => stay.Seconds)], [.. journey.Wounds]));
    }
}
