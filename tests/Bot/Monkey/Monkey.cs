namespace Lanternwood.Bot;

/// <summary>
/// Presses at random through the whole game on one save, with restarts, kills, clock jumps and failing services in between. It reports
/// every error line, every screen without a way on, every purse below zero and every save that does not come back as it was.
/// </summary>
public sealed class Monkey : IDisposable {
    /// <summary>Turns without reaching the menu or a new room, after which it looks for the way out, and after which there is none.</summary>
    private const int TurnsUntilLost = 150, TurnsUntilStuck = 600;
    private const int TurnsBetweenMishaps = 120, TurnsOfOutage = 50, ActionsRemembered = 10;
    /// <summary>Chance at each look at the question whether to revive, which closes itself after five seconds.</summary>
    private const float CloseOnReviveChance = 0.1f;
    private const float WrongClockChance = 0.1f;
    /// <summary>The title wakes the managers, and they read the rest of the save in their first frame.</summary>
    private const int FramesToLoad = 2;
    /// <summary>Seconds. Waits and fights pass in the frames of a slow machine, a fifth as many.</summary>
    private const float LongFrame = 0.1f;
    /// <summary>Seconds in which a screen must offer something to press.</summary>
    private const float Patience = 30;

    private readonly string folder = Directory.CreateTempSubdirectory("lanternwood-monkey-").FullName;
    private readonly MonkeyReport report;
    private readonly MonkeyProfile profile;
    private readonly ulong seed;
    private readonly Rng dice;
    /// <summary>How often the next press comes too soon for whatever the last one began.</summary>
    private readonly float haste;
    private readonly Screen screen;
    private readonly Hand hand;
    private readonly Escort escort;
    private readonly OutsideWorld world;
    private readonly Queue<string> lastActions = [];
    /// <summary>What the player had when the game ended, for the next start to find again.</summary>
    private Belongings? saved;
    /// <summary>At the last look; none before the save is loaded.</summary>
    private Purse? purse;
    /// <summary>What a hero had found when the game was closed on the question whether to revive him. The next menu pays it.</summary>
    private int owedCoins;
    /// <summary>How far the clock of this start is ahead.</summary>
    private TimeSpan clockAhead;
    private string? lastingFault;
    private int presses, turnsWithoutProgress, framesWithProfile;

    public Monkey(MonkeyProfile profile, ulong seed, MonkeyReport report) {
        this.report = report;
        this.profile = profile;
        this.seed = seed;
        dice = new(seed);
        haste = dice.Range(0.2f, 0.8f);
        screen = new(() => Step(Screen.Frame));
        hand = new(screen, dice, Remember);
        escort = new(dice, () => Step(LongFrame));
        world = new(folder, profile, dice);
        Log.Written += KeepError;
        Launch();
        if (profile.Prepare is null) return;
        LoadingScene.instance!.WakeManagers();
        screen.Frames(2);
        Players.Choose(UserDataManager.instance.firstRole);
        profile.Prepare();
        Restart(isKill: false);
    }

    private bool IsLost => turnsWithoutProgress > TurnsUntilLost;
    private bool IsSaveLoaded => framesWithProfile >= FramesToLoad;
    private static string OpenPanels => $"[{string.Join(", ", UIManager.Instance.mPanelStack.Select(static panel => panel.Node.Name))}]";
    private static bool IsInMenu => MainUI.instance is { } menu && !MainUI.IsCovered && HitTest.Obstacle(menu.bottomBtns[0].Node, out _) is null;

    public void Press(int count) {
        for (int end = presses + count; presses < end;) {
            try {
                TakeTurn();
            }
            catch (Exception crash) {
                Note(report.Errors, $"the game crashed: {crash}");
                Restart(isKill: true);
            }
        }
    }

    private void TakeTurn() {
        int room = Escort.Room;
        if (Escort.IsInRoom) escort.PlayForASecond(mustGoOn: IsLost);
        if (!Escort.IsInRoom || !escort.IsCarrying) PressOnce();
        report.Panels.LookAtRest();
        CheckState();
        turnsWithoutProgress = Escort.Room > room || IsInMenu ? 0 : turnsWithoutProgress + 1;

        if (Loop.QuitAsked) Restart(isKill: false);
        else if (turnsWithoutProgress > TurnsUntilStuck) GiveUp("no way on");
        else if (Screen.Top is ResurgencePanel && dice.Chance(CloseOnReviveChance)) Restart(isKill: dice.Chance(0.5f));
        // A restart would hide a dead end, and a player with an account gets past the title only while the services answer.
        else if (IsLost || dice.Below(0, TurnsOfOutage) == 0) world.Recover();
        else if (dice.Below(0, TurnsBetweenMishaps) == 0) Mishap();
    }

    /// <summary>A fault that lasts is noted once.</summary>
    private void CheckState() {
        string? fault = (IsSaveLoaded ? Belongings.NegativePurse() ?? LostMoney() : null) ?? StackFault();
        if (fault is not null && fault != lastingFault) Note(report.Errors, fault);
        lastingFault = fault;
    }

    private string? LostMoney() {
        var (before, now) = (purse, Purse.OfPlayer());
        purse = now;
        if (Scenes.Active != "MainScene") return before?.LossUntil(now);
        int owed = owedCoins;
        owedCoins = 0;
        return before is null ? null : (before with { Coins = before.Coins + owed }).LossUntil(now);
    }

    /// <summary>Such a panel would stay on the stack unseen, where it holds the game and the menu's pop-ups.</summary>
    private static string? StackFault() {
        var stack = UIManager.Instance.mPanelStack;
        bool isSound = stack.Distinct().Count() == stack.Count && Screen.Top is null or { Node.Active: true };
        return isSound ? null : $"a panel is on the stack twice, or hidden on top of it: {OpenPanels}";
    }

    private void PressOnce() {
        for (float waited = 0; !hand.Press(seeksWayOut: IsLost); waited += 0.3f) {
            if (Loop.QuitAsked) return;
            if (waited > Patience) {
                GiveUp("nothing to press");
                return;
            }
            Wait(0.3f);
        }
        presses++;
        report.Presses++;
        if (dice.Chance(Node.FirstInScene<ChannelAd>() is null ? 0.02f : 0.6f)) Wait(ChannelAd.Seconds + 1);
        else if (dice.Chance(haste)) screen.Frames(dice.Chance(0.5f) ? 0 : dice.Below(1, 6));
        else Wait(dice.Range(0.2f, 0.8f));
    }

    private void Mishap() {
        float choice = dice.Value();
        if (choice < 0.2f) {
            // Some starts meet failing services.
            if (dice.Chance(0.3f)) FailServices();
            // In the midst of what the last press began.
            screen.Frames(dice.Below(0, 40));
            Restart(isKill: dice.Chance(0.8f));
        }
        else if (choice < 0.45f) JumpClock(hours: dice.Range(-15, 60));
        else FailServices();
    }

    private void FailServices() => Remember($"the services: {world.Fail()}");

    /// <summary>While the window is away, as when a laptop sleeps.</summary>
    private void JumpClock(float hours) {
        Remember($"the clock jumps {hours:0.0} h");
        Input.LoseFocus();
        Loop.SetBackground(true);
        world.Now += TimeSpan.FromHours(hours);
        Loop.SetBackground(false);
    }

    private void GiveUp(string reason) {
        string place = Escort.IsInRoom ? Journey.Describe(GameManager.instance.player) : OpenPanels;
        Note(report.DeadEnds, $"{reason} in {Scenes.Active}: {place}\n  within reach: {string.Join(", ", Hand.WithinReach())}");
        Restart(isKill: true);
    }

    /// <summary>A kill ends the game between two frames, without anything that it does on its way out.</summary>
    private void Restart(bool isKill) {
        Remember(isKill ? "a kill" : "a restart");
        if (Screen.Top is ResurgencePanel) owedCoins = GameManager.instance.player.currentCoin;
        // Saving is off once a download has replaced the save.
        if (!DataCoder.enableSave) (saved, purse, owedCoins) = (null, null, 0);
        else if (IsSaveLoaded) saved = Belongings.OfPlayer();
        End(isKill);
        if (presses > 0 && dice.Chance(0.08f)) {
            Remember("another copy of the save is put back");
            world.SwapSaveWithCopy();
            (saved, purse, owedCoins) = (null, null, 0);
        }
        SetClock();
        world.Now += TimeSpan.FromHours(dice.Chance(0.5f) ? 0 : dice.Range(0, 20));
        Launch();
    }

    /// <summary>Some starts have the clock days ahead, and the next one has it right again.</summary>
    private void SetClock() {
        world.Now -= clockAhead;
        clockAhead = clockAhead == default && dice.Chance(WrongClockChance) ? TimeSpan.FromDays(dice.Range(0.5f, 10)) : default;
        world.Now += clockAhead;
        if (clockAhead != default) Remember($"the clock is {clockAhead.TotalDays:0.0} days ahead");
    }

    private void End(bool isKill) {
        world.FinishLateWork();
        if (!isKill) Loop.End();
        Startup.Reset();
    }

    private void Launch() {
        turnsWithoutProgress = framesWithProfile = 0;
        world.StartGame();
        screen.UntilScene("LoadingScene");
        screen.Frames(2);
        report.Panels.ReadList();
    }

    private void Wait(float seconds) {
        for (float left = seconds; left > 0 && !Loop.QuitAsked; left -= LongFrame) Step(LongFrame);
    }

    private void Step(float seconds) {
        string scene = Scenes.Active;
        world.Advance(seconds);
        Loop.Frame(seconds);
        report.Panels.LookAtStack();
        if (UserDataManager.instance.Alive()) framesWithProfile++;
        if (framesWithProfile == FramesToLoad) CheckLoadedSave();
        if (IsSaveLoaded && Scenes.Active != scene && profile.InEachScene is { } change) {
            change();
            purse = null;
        }
    }

    private void CheckLoadedSave() {
        if (saved?.DifferenceTo(Belongings.OfPlayer()) is { } change) Note(report.Errors, $"the save did not come back as it was:\n  {change}");
    }

    private void Remember(string action) {
        lastActions.Enqueue(action);
        if (lastActions.Count > ActionsRemembered) lastActions.Dequeue();
    }

    private void KeepError(Log.Kind kind, string text) {
        if (kind == Log.Kind.Error) Note(report.Errors, text);
    }

    private void Note(List<string> findings, string what) {
        // Error lines also come from the thread that saves.
        lock (findings) findings.Add($"{what}\n  {profile.Name}, seed {seed}, press {presses}, after: {string.Join(", ", lastActions)}");
    }

    public void Dispose() {
        End(isKill: false);
        Log.Written -= KeepError;
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
