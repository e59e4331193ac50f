using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ProgressTests : HubWorld {
    [Fact]
    public void A_pass_opens_the_next_chapter_the_harder_mode_and_the_expedition_and_outlives_a_restart() {
        EnterHub();
        Assert.All(ChapterManager.Modes, static mode => Assert.Equal("10000002", States(mode)));
        Assert.Equal((0.7f, 4), (ChapterManager.Row(1)!.bossDrop, ChapterManager.Row(1)!.atk.Count));
        Profile.BestScoreRecord(1, 49, Normal);
        Assert.Equal("10000002", States(Normal));
        Profile.BestScoreRecord(1, 50, Normal);
        Enter(Stage.Menu);
        Assert.Equal(("34000002", "10000002"), (States(Normal), States(Heroic)));
        Assert.Equal((true, false), (ChapterManager.Record(Heroic, 1)!.CanStart, ChapterManager.Record(Hell, 1)!.CanStart));
        Assert.Equal([ChapterMopUpState.CanMopUp, ChapterMopUpState.Lock], ChapterManager.Expeditions().Take(2).Select(static e => e.chapterMopUpState));
        Assert.Equal((2, 5, 0), (ChapterManager.GetLastChapter(Normal), ChapterManager.GetCanGetRewardInfo(Normal).Count, ChapterManager.GetCanGetRewardInfo(Heroic).Count));
        ChapterManager.TestOpenAllChapter();
        Assert.Equal(("33333332", 7, 21), (States(Hell), ChapterManager.GetLastChapter(Hell), TaskAndAchiveManager.TotalUnlockMap));
    }

    [Theory]
    [InlineData(6, "33333342")]
    [InlineData(5, "33333102")]
    public void A_chapter_that_a_newer_table_releases_opens_if_the_one_before_is_passed(int finished, string states) {
        EnterHub(finished);
        ChapterManager.Record(Normal, 7)!.SetState(ChapterState.NotReleased);
        ChapterManager.Init();
        Assert.Equal(states, States(Normal));
    }

    [Theory]
    [InlineData(0, 0, "1 2")]
    [InlineData(30, 2, "2 3 4 5")]
    [InlineData(20, 2, "1 2 3 4")]
    [InlineData(30, 0, "1 2 3 4 5")]
    public void The_steps_shown_lie_around_those_that_wait(int room, int claimed, string ids) {
        EnterHub();
        Profile.BestScoreRecord(1, room, Normal);
        foreach (var step in ChapterManager.GetInfo().Take(claimed)) step.state = RewardState.Claimed;
        Assert.Equal(ids, string.Join(' ', ChapterManager.GetInfo().Select(static step => step.Id)));
    }

    [Fact]
    public void A_step_is_paid_once_and_the_next_one_slides_in() {
        Open("ChapterRewards");
        PressTwice("ChapterLevel/claim");
        Assert.Equal((150, 3), (Profile.CoinValue, Profile.UserItemNum(ItemType.防具强化劵)));
        screen.Tap("ChapterLevel/claim");
        Assert.Equal((350, 25), (Profile.CoinValue, Energy.NowEnergy));
        screen.Tap("ChapterLevel/claim");
        Assert.Equal((600, 20), (Profile.CoinValue, Profile.DiamondValue));
        screen.Wait(1);
        Assert.Equal("Clear room 40 of chapter 1", screen.Read("ChapterLevel/goal"));
        screen.Tap("ChapterLevel/done");
        Assert.False(screen.IsShown("chest/Badge"));
    }

    [Fact]
    public void The_rewards_open_after_the_last_claimed_step_and_name_one_that_waits_before_it() {
        EnterHub();
        Profile.BestScoreRecord(1, 20, Normal);
        ChapterManager.GetInfo()[1].state = RewardState.Claimed;
        screen.ReloadMenu();
        Assert.Equal(("Ready: chapter 1, room 10", "Next reward: chapter 1, room 30"), (screen.Read("rewards/waiting"), screen.Read("rewards/goal")));
        screen.Tap("Chapters/rewards");
        screen.Wait(1);
        Assert.Equal("Clear room 30 of chapter 1", screen.Read("ChapterLevel/goal"));
        screen.Tap("ChapterLevel/previous");
        screen.Wait(0.5f);
        screen.Tap("ChapterLevel/previous");
        screen.Tap("ChapterLevel/claim");
        Assert.Equal(RewardState.Claimed, ChapterManager.GetInfo()[0].state);
        Assert.False(screen.IsShown("rewards/waiting"));
    }

    [Fact]
    public void Each_heros_medal_is_announced_until_its_prize_is_taken() {
        EnterHub(3);
        foreach (var hero in (PlayerRole[])[PlayerRole.Bobby, PlayerRole.Bobby, PlayerRole.ALICE]) ChapterManager.RecordChallengeMedal(Hell, 3, hero, 0, 600);
        MainUI.instance!.CheckPopPanel();
        screen.Until<ChallengeSuccessPanel>();
        Enter(Stage.Menu);
        DayImpression.LogTodayImpression("7Day");
        MainUI.instance!.CheckPopPanel();
        for (int medals = 1; medals <= 2; medals++) {
            screen.Until<ChallengeSuccessPanel>();
            screen.Wait(0.6f);
            PressTwice("ChallengeSuccessPanel/claim");
            Assert.Equal(medals * ChapterManager.Row(3)!.medalGet[(int)Hell], Profile.UserItemNum(ItemType.勋章));
        }
        Assert.Null(ChapterManager.HaveChallengeMedal());
    }

    [Fact]
    public void A_new_medal_is_not_seen_before_it_comes_in() {
        EnterHub(3);
        DayImpression.LogTodayImpression("7Day");
        ChapterManager.RecordChallengeMedal(Normal, Hub.curIndex + 1, Hero, 0, 600);
        Hub.RefrshMedal();
        MainUI.instance!.CheckPopPanel();
        screen.Wait(0.4f);
        Assert.Equal(0, screen.Find("medals/medal").LocalScale.X);
        screen.Wait(1.2f);
        Assert.Equal(1, screen.Find("medals/medal").LocalScale.X);
    }

    [Fact]
    public void A_new_medal_also_comes_in_when_the_sign_in_was_the_last_notice() {
        EnterHub(3);
        Profile.isNewPlayer = false;
        ChapterManager.RecordChallengeMedal(Normal, Hub.curIndex + 1, Hero, 0, 600);
        Hub.RefrshMedal();
        MainUI.instance!.CheckPopPanel();
        screen.Until<SevenDayPanel>().OnCheckInClick();
        screen.Wait(1.5f);
        Assert.Equal((null, 1f), (Screen.Top, screen.Find("medals/medal").LocalScale.X));
    }

    [Fact]
    public void Claim_all_pays_each_waiting_level_once_and_in_order() {
        Open("AccountLevels");
        var panel = screen.Until<AdventureLevelPanel>();
        long coins = panel.rewards.Where(static r => r is { Id: <= 5, Code: LevelRewardCode.Coins }).Sum(static r => r.Value);
        screen.Tap("claimAll");
        screen.Wait(2.6f);
        Assert.Equal((3, false), (panel.nowIdx, screen.IsShown("AdventureLevelPanel/done")));
        screen.Tap("claimAll");
        screen.Until(() => screen.IsShown("AdventureLevelPanel/done"));
        panel.GetAllReward();
        screen.Wait(2);
        Assert.Equal((5, coins, true, 0), (panel.nowIdx, Profile.CoinValue, Profile.openTalent, Profile.GetAdventureRewrdCount()));
        Assert.Equal(-900, panel.content.Rect!.AnchoredPosition.X, 0.5f);
    }

    [Fact]
    public void The_level_up_pop_ups_pay_every_kind_of_reward() {
        EnterHub();
        Profile.AddAcountExp(1_000_000);
        Profile.RefrshAdventure();
        while (Profile.GetCurAdventureReward() is { } reward) {
            var panel = Ui.Push<AdventureRewardPanel>(UIPanelType.ADVENTURE_REWARD_PANEL)!;
            panel.Init(reward);
            Assert.NotNull(panel.itemImg.Picture);
            panel.ClosePanel();
            Assert.Equal(RewardState.Claimed, reward.state);
        }
        Assert.True(Profile is { openExtraSkill: true, openTalent: true, DiamondValue: > 0 });
        Assert.True(Profile.UserItemNum(ItemType.武器强化劵) > 0);
    }

    [Fact]
    public void Daily_counters_start_again_and_lifetime_ones_stay() {
        EnterHub();
        Profile.AddCoin(70);
        Profile.AddCoin(-30);
        Profile.AddDiamond(9);
        Profile.AddDiamond(-4);
        Assert.Equal([30, 70, 4, 9, 0], new[] { 50200, 50400, 50100, 50300, 50505 }.Select(TaskAndAchiveManager.GetTaskCurProp));
        TestClock.Advance(TimeSpan.FromDays(1));
        Enter(Stage.Menu);
        Assert.Equal(0, TaskAndAchiveManager.CostCoinCount);
        Assert.Equal([30, 70, 4, 9, 0], new[] { 40106, 40300, 40000, 40200, 40107 }.Select(TaskAndAchiveManager.GetAchievementProp));
        Profile.GetRole(Hero).roleLv = 6;
        Assert.Equal((1, 0, 1), (TaskAndAchiveManager.GetAchiementResult(10202), TaskAndAchiveManager.GetAchiementResult(30000), TaskAndAchiveManager.TotalUnlockMap));
    }
}
