/*
 * Brings the game to chosen states of the chapter hub, the endless mode, the expeditions and the
 * account levels, one for each method marked as a sample. A typical sample first writes progress
 * into the profile, then reloads the menu so that it is built from that progress, and last turns
 * to a page or taps its way to a panel. Some samples build on others by calling them, so a change
 * to HubEndless, Harbour or Expeditions also changes those that start from it.
 */
namespace Lanternwood.Bot;

internal static class ChapterSamples {
    private static UIManager Ui => UIManager.Instance;
    private static UserDataManager Profile => UserDataManager.instance;

    [Sample]
    private static void HubNew() { }

    [Sample]
    private static void HubChallenge(Screen screen) {
        Players.Finish(4);
        foreach (var hero in (PlayerRole[])[PlayerRole.ALICE, PlayerRole.ALIBABA, PlayerRole.Elsa]) {
            // Each medal is marked as shown before the next is recorded, so HaveChallengeMedal has
            // one pending medal to return in each round. ChallengeWon leaves its medal pending and
            // hands it to the panel.
            ChapterManager.RecordChallengeMedal(SchemaType.NormalSchema, 3, hero, WebTime.NowUnixSeconds, finishTime: 600);
            ChapterManager.SetMedalStateShow(ChapterManager.HaveChallengeMedal()!);
        }
        screen.ReloadMenu();
        // Pages count from 0, so page 2 is chapter 3, for which the medals were recorded.
        ChapterSelect.instance!.PageTo(SchemaType.NormalSchema, 2);
        screen.Tap("Chapters/challenge");
        screen.Tap("Chapters/mode");
    }

    [Sample]
    private static void HubDunes(Screen screen) => ShowOpen(screen, chapter: 2);

    [Sample]
    private static void HubMine(Screen screen) => ShowOpen(screen, chapter: 4);

    [Sample]
    private static void HubGarden(Screen screen) => ShowOpen(screen, chapter: 5);

    [Sample]
    private static void HubClouds(Screen screen) => ShowOpen(screen, chapter: 6);

    /// <summary>
    /// Shows a chapter that is open and not yet finished. For chapter 5 it finishes 1 to 4, and
    /// Players.Finish moves 5 from JustOpened to Open, so the menu does not meet it as newly
    /// unlocked; the page is then 5 - 1 = 4.
    /// </summary>
    private static void ShowOpen(Screen screen, int chapter) {
        Players.Finish(chapter - 1);
        screen.ReloadMenu();
        ChapterSelect.instance!.PageTo(SchemaType.NormalSchema, chapter - 1);
    }

    [Sample]
    private static void HubUnlocking(Screen screen) {
        // Records the score directly, because Players.Finish would also mark chapter 2 as seen and
        // so take away the unlocking that this sample is about.
        Profile.BestScoreRecord(1, LevelManager.maxLevel, SchemaType.NormalSchema);
        screen.ReloadMenu();
    }

    /// <summary>
    /// Page 3 is chapter 4, and no chapter before it has been finished here.
    /// </summary>
    [Sample]
    private static void HubLocked() => ChapterSelect.instance!.PageTo(SchemaType.NormalSchema, 3);

    [Sample]
    private static void HubUnreleased() => ChapterSelect.instance!.PageTo(SchemaType.NormalSchema, ChapterManager.Count - 1);

    [Sample]
    private static void HubHell(Screen screen) {
        Players.Finish(7);
        Players.Finish(7, SchemaType.HeroSchema);
        Players.Finish(6, SchemaType.HellSchema);
        Profile.CurSchemaTypeRecord(SchemaType.HellSchema);
        screen.ReloadMenu();
        // Page 6 is chapter 7, the one after the six finished in hell mode.
        ChapterSelect.instance!.PageTo(SchemaType.HellSchema, 6);
    }

    [Sample(Wait = 2)]
    private static void HubEndless(Screen screen) {
        Players.Finish(4);
        Profile.RecordEndlessScore(PlayerRole.ALIBABA, 45);
        Profile.CurSchemaTypeRecord(SchemaType.EndlessSchema);
        screen.ReloadMenu();
    }

    [Sample(UIPanelType.LEVEL_REWARD_PANEL)]
    private static void ChapterRewards(Screen screen) {
        Profile.BestScoreRecord(1, 34, SchemaType.NormalSchema);
        screen.Tap("Chapters/rewards");
    }

    [Sample(UIPanelType.ChallengeSuccessPanel, Wait = 1.3f)]
    private static void ChallengeWon() {
        ChapterManager.RecordChallengeMedal(SchemaType.HellSchema, 3, PlayerRole.Bobby, WebTime.NowUnixSeconds, finishTime: 600);
        Ui.Push<ChallengeSuccessPanel>(UIPanelType.ChallengeSuccessPanel)!.Init(ChapterManager.HaveChallengeMedal());
    }

    [Sample(UIPanelType.ENDLESS_PANEL)]
    private static void EndlessRewards(Screen screen) {
        Profile.UnlockRole(PlayerRole.ALICE);
        Profile.RecordEndlessScore(PlayerRole.ALICE, 25);
        DayImpression.GainTodaySubImpressionCount(EndlessManager.RunsTodayKey, 1);
        // Adds ALIBABA's score of 45 to ALICE's 25 and reloads the menu, so the changes above must
        // come before this call.
        HubEndless(screen);
        screen.Tap("Chapters/rewards");
    }

    [Sample(UIPanelType.ENDLESSDEMON_PANEL, In = Stage.Run)]
    private static void Curses() =>
        Ui.Push<EndlessDemonPanel>(UIPanelType.ENDLESSDEMON_PANEL)!.Init([AdditionType.生命提高, AdditionType.免疫火, AdditionType.致盲]);

    [Sample(UIPanelType.JUMP_LEVEL_PANEL, In = Stage.Run)]
    private static void EndlessJump() {
        // The panel gets no Init, so the score must be in the profile before the push.
        Profile.RecordEndlessScore(PlayerRole.ALIBABA, 250);
        Ui.PushPanel(UIPanelType.JUMP_LEVEL_PANEL);
    }

    [Sample(Wait = 0.8f)]
    private static void Harbour(Screen screen) {
        Players.Finish(3);
        screen.ReloadMenu();
        screen.Tap("tabBar/mopUp");
    }

    /// <summary>A hero is back from chapter 1, another is on the way to 2, and 3 is free.</summary>
    [Sample(UIPanelType.MopUpPanel, Wait = 0.8f)]
    private static void Expeditions(Screen screen) {
        Profile.UnlockRole(PlayerRole.ALICE);
        Profile.UnlockRole(PlayerRole.Elsa);
        Harbour(screen);
        screen.Tap("sail");
        ChapterManager.Expedition(1)!.Start(PlayerRole.ALICE);
        ChapterManager.Expedition(2)!.Start(PlayerRole.Elsa);
        // Both heroes set out at the same moment, and 31 minutes are enough for chapter 1 but not
        // for chapter 2. Another number must still fall between the two durations.
        TestClock.Advance(TimeSpan.FromMinutes(31));
    }

    [Sample(UIPanelType.MopUpChooseHeroPanel)]
    private static void ExpeditionHeroes(Screen screen) {
        Expeditions(screen);
        // The wait in the attribute of Expeditions does not apply when it is called as a method,
        // so this sample waits for itself.
        screen.Wait(1.5f);
        screen.Tap("MopUpPanel/send");
        // Single throws unless exactly one item stands for ALIBABA, who is neither of the two
        // heroes sent out before.
        screen.Tap(screen.Until<MopUpChooseHeroPanel>().Node.GetAllBelow<MopUpChooseHeroItem>().Single(static item => item.playerRole == PlayerRole.ALIBABA));
    }

    [Sample(UIPanelType.ADVENTURE_REWARD_PANEL, Wait = 1.3f)]
    private static void AccountLevelUp() {
        ReachLevel(2);
        Ui.Push<AdventureRewardPanel>(UIPanelType.ADVENTURE_REWARD_PANEL)!.Init(Profile.GetCurAdventureReward()!);
    }

    [Sample(UIPanelType.ADVENTURE_LEVEL_PANEL)]
    private static void AccountLevels(Screen screen) {
        ReachLevel(5);
        screen.Tap("topBar/account");
    }

    /// <summary>
    /// Adds experience in steps of 10 until the level is reached, and none if the account is
    /// already there. A level that the account cannot reach would keep the loop running for ever.
    /// </summary>
    private static void ReachLevel(int level) {
        while (Profile.AccountInfo.Value.accountLv < level) Profile.AddAcountExp(10);
        // Comes after the last gain, as AccountLevelUp asks for the current reward right
        // afterwards and relies on there being one.
        Profile.RefrshAdventure();
    }
}
