using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class HubTests : HubWorld {
    [Fact]
    public void After_a_pass_the_strip_slides_on_and_the_new_card_unlocks_once() {
        EnterHub();
        Profile.BestScoreRecord(1, 50, Normal);
        screen.ReloadMenu();
        Assert.Equal((1, false), (Hub.curIndex, screen.IsShown("Chapters/start")));
        screen.Until(() => screen.CanTap("Chapters/start"), frames: 100);
        Assert.Equal(("31000002", 1), (States(Normal), TaskAndAchiveManager.UnlockAMap));
        screen.ReloadMenu();
        screen.Wait(2);
        Assert.Equal((1, 1), (Hub.curIndex, TaskAndAchiveManager.UnlockAMap));
    }

    [Fact]
    public void The_new_card_keeps_its_lock_until_the_pop_ups_are_gone() {
        EnterHub();
        Profile.BestScoreRecord(1, 50, Normal);
        Profile.isNewPlayer = false;
        ExTools.LoadScene("MainScene");
        screen.Until<SevenDayPanel>();
        screen.Wait(2);
        Assert.Equal("34000002", States(Normal));
        screen.Tap("SevenDayPanel/close");
        screen.Until(() => screen.CanTap("Chapters/start"), frames: 100);
    }

    [Fact]
    public void Pages_turn_by_drag_and_arrow_and_are_kept_until_the_program_ends() {
        EnterHub(2);
        screen.Drag(new(200, 800), new(500, 800));
        screen.Wait(0.5f);
        Assert.Equal(("Best: room 50 / 50", true), (screen.Read("Chapters/best"), screen.IsShown("Chapters/challenge")));
        screen.Tap("Chapters/previous");
        screen.ReloadMenu();
        Assert.Equal((0, false), (Hub.curIndex, screen.IsShown("Chapters/previous")));
        Enter(Stage.Menu);
        Assert.Equal((2, false), (Hub.curIndex, screen.IsShown("Chapters/challenge")));
        screen.Tap("Chapters/next");
        screen.Frames(2);
        Assert.False(screen.IsShown("Chapters/start"));
        // A table package has withdrawn the chapter that was open.
        ChapterManager.Record(Normal, 3)!.StaticInfo.isOpen = 0;
        screen.Tap("Chapters/previous");
        screen.Frames(2);
        Assert.Equal(("???", "Rooms: ???", false), (screen.Read("Chapters/about"), screen.Read("Chapters/best"), screen.IsShown("Chapters/start")));
    }

    [Fact]
    public void A_drag_over_more_than_half_the_window_turns_one_chapter() {
        EnterHub();
        screen.Drag(new(650, 800), new(230, 800));
        screen.Wait(0.5f);
        Assert.Equal(1, Hub.curIndex);
    }

    [Theory]
    [InlineData(49, Normal)]
    [InlineData(50, Heroic)]
    public void Heroic_mode_opens_with_the_last_room_of_chapter_three(int room, SchemaType mode) {
        EnterHub(2);
        Profile.BestScoreRecord(3, room, Normal);
        screen.ReloadMenu();
        Assert.Equal(mode == Heroic, screen.IsShown("Chapters/mode/new"));
        screen.Tap("Chapters/mode");
        screen.Tap("modes/easier");
        if (mode == Normal) Assert.Equal("Finish chapter 3 to open heroic mode", Tip);
        screen.Wait(0.7f);
        Assert.Equal(Normal, Hub.curSchemaType);
        screen.Wait(0.9f);
        Assert.Equal((mode, mode, false), (Hub.curSchemaType, Profile.CurSchemaType.Value, screen.IsShown("Chapters/mode/new")));
        Assert.Equal(mode == Heroic ? 10 : 5, Hub.needCostNum);
    }

    [Fact]
    public void A_chapter_passed_in_one_mode_opens_in_the_next() {
        EnterHub();
        Profile.BestScoreRecord(1, 50, Normal);
        Assert.Equal((true, false), (IsPassedBelow(Heroic), IsPassedBelow(Hell)));
        Profile.BestScoreRecord(1, 50, Heroic);
        Assert.True(IsPassedBelow(Hell));

        static bool IsPassedBelow(SchemaType mode) => ChapterManager.Record(mode, 1)!.IsPassedBelow;
    }

    [Fact]
    public void Leaving_the_endless_mode_returns_to_the_mode_before_also_after_a_restart() {
        EnterHub(4, Heroic);
        Assert.True(screen.IsShown("endless/new"));
        screen.Tap("Chapters/endless");
        screen.Wait(1.6f);
        Enter(Stage.Menu);
        Assert.Equal((Endless, false), (Hub.curSchemaType, screen.IsShown("Chapters/mode")));
        screen.Tap("Chapters/endless");
        screen.Wait(1.6f);
        Assert.Equal((Heroic, false), (Hub.curSchemaType, screen.IsShown("endless/new")));
    }

    [Fact]
    public void A_run_costs_its_energy_once_and_a_refused_start_counts_nothing() {
        EnterHub();
        Energy.CutEnergy(16);
        screen.Tap("Chapters/start");
        Assert.Equal(("Not enough energy", 4, 0), (Tip, Energy.NowEnergy, TaskAndAchiveManager.PlayNormalModeTimes));
        Profile.AddEnergy(6);
        PressTwice("Chapters/start");
        screen.UntilScene("SampleScene");
        Assert.Equal((5, 1, 1), (Energy.NowEnergy, TaskAndAchiveManager.PlayNormalModeTimes, LevelManager.instance.chapter));
    }

    [Fact]
    public void A_game_closed_on_the_way_into_a_run_has_taken_nothing_for_it() {
        EnterHub();
        screen.Tap("Chapters/start");
        screen.Frames(10);
        Enter(Stage.Menu);
        Assert.Equal((20, 0, false), (Energy.NowEnergy, TaskAndAchiveManager.PlayNormalModeTimes, BattleDataManager.instance.GetGameStatus()));
    }

    [Fact]
    public void A_challenge_is_free_and_a_heros_first_run_is_in_chapter_one() {
        EnterHub(3);
        DynamicRoleState.Of(Hero)!.isFirstPlay = true;
        Energy.ClearEnergy();
        screen.Tap("Chapters/previous");
        screen.Tap("Chapters/challenge");
        Assert.False(screen.IsShown("start/cost"));
        screen.Tap("Chapters/start");
        screen.UntilScene("SampleScene");
        Assert.Equal((1, 3, true), (LevelManager.instance.chapter, Profile.LastChapter.Value, Profile.CurSchemaIsChallenge.Value));
    }

    [Fact]
    public void The_endless_mode_is_free_then_takes_a_ticket_then_more_and_more_diamonds() {
        EnterHub(4, Endless);
        Profile.AddUserItem(ItemType.无尽门票, 1);
        Profile.AddDiamond(899);
        List<string> prices = [];
        for (int run = 0; run < 6; run++) {
            prices.Add(screen.Read("start/amount"));
            screen.Tap("Chapters/start");
            screen.UntilScene("SampleScene");
            BattleDataManager.instance.SetGameStatus(false);
            screen.ReloadMenu();
        }
        Assert.Equal(["Free", "1/1", "50", "100", "150", "200"], prices);
        Profile.AddDiamond(-200);
        screen.Tap("Chapters/start");
        Assert.Equal(("Not enough diamonds", 199, 6), (Tip, Profile.DiamondValue, TaskAndAchiveManager.AlibabaPlayEnless));
        TestClock.Advance(TimeSpan.FromDays(1));
        WebTime.IsWebTimeAvailable = false;
        screen.Frames(1);
        screen.Tap("Chapters/start");
        screen.Wait(1);
        Assert.Equal(("MainScene", 6), (Scenes.Active, TaskAndAchiveManager.TotalPlayEndless));
    }

    [Fact]
    public void The_sign_in_button_keeps_its_first_face_through_the_seventh_day() {
        EnterHub();
        for (int day = 1; day <= 7; day++) {
            TestClock.Advance(TimeSpan.FromDays(1));
            DayImpression.LogTodayImpression("7Day");
        }
        screen.Wait(0.6f);
        Assert.Equal((true, false), (screen.IsShown("七日"), Hub.sevenDay.Get<Bubble>()!.Enabled));
        TestClock.Advance(TimeSpan.FromDays(1));
        screen.Wait(0.6f);
        Assert.Equal((true, true), (screen.IsShown("每日"), Hub.sevenDay.Get<Bubble>()!.Enabled));
    }

    [Theory]
    [InlineData("2030-05-08 00:00|2030-05-12 14:30", true, "2d2h29m")]
    [InlineData("2030-05-08 00:00|2030-05-10 14:30", true, "2h29m59s")]
    [InlineData("2030-05-11 00:00|2030-05-12 00:00", false, null)]
    [InlineData("2030-05-08 00:00|2030-05-10 11:59", false, null)]
    [InlineData("2030-05-08 00:00", false, null)]
    [InlineData("soon|later", true, null)]
    public void The_promotion_shows_within_its_local_dates(string dates, bool isShown, string? countdown) {
        EnterHub();
        Gear.Give(41);
        TestClock.Set(new(2030, 5, 10, 12, 0, 1, TimeSpan.FromHours(2)));
        VekServerArgs.LastSaveKeyValues["PromotionActivities"] = dates;
        if (dates.StartsWith('s')) ExpectErrors("soon|later");
        Hub.SetLevelUpBtnState();
        Assert.Equal((isShown, countdown), (screen.IsShown("promotion"), screen.IsShown("promotion/time") ? screen.Read("promotion/time") : null));
    }

    [Fact]
    public void The_time_gift_chain_offers_each_gift_for_an_hour_and_skips_owned_heroes() {
        EnterHub();
        Profile.AccountInfo.Value.accountLv = 2;
        List<GiftType> offered = [];
        for (int hour = 0; hour < 12; hour++) {
            Hub.RefrshTimeGift();
            Hub.RunTimeGiftChain();
            Hub.RunTimeGiftChain();
            if (Hub.timeGiftBtn.Active) offered.Add(DataCoder.LoadValue<GiftType>("NextTimeGiftType"));
            TestClock.Advance(TimeSpan.FromSeconds(3601));
            EnergyManager.Update();
        }
        Assert.Equal([GiftType.TimeElsaGift, GiftType.TimeTenBoxGift, GiftType.TimeFourQualityGift, GiftType.TimeFiveQualityGift, GiftType.TimeBobbyGift], offered);
    }
}
