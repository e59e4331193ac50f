using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class EndlessTests : HubWorld {
    [Fact]
    public void A_rung_and_the_daily_gift_are_paid_once_and_a_new_season_wipes_them() {
        Open("EndlessRewards");
        PressTwice("Ladder[1]/gift");
        PressTwice("dailyGift");
        Enter(Stage.Menu);
        Assert.Equal((500, 50), (Profile.CoinValue, Profile.DiamondValue));
        Assert.Equal([RungState.Claimable, RungState.Claimed, RungState.Ahead], new[] { PlayerRole.ALICE, Hero, PlayerRole.Bobby }.Select(static hero => EndlessManager.GetRoleEndlessRewardState(hero, 1)));
        Assert.Equal(50, EndlessManager.GetNextEndlessRewardLevel(Hero));
        EndlessManager.Init(season: 2);
        Enter(Stage.Menu);
        Assert.Equal((0, false, RungState.Ahead), (EndlessManager.BestFloor(Hero), EndlessManager.CheckHaveEndlessGift(), EndlessManager.DailyGiftState));
        Profile.RecordEndlessScore(Hero, 10);
        EndlessManager.Init(season: 2);
        Assert.Equal(RungState.Claimable, EndlessManager.GetRoleEndlessRewardState(Hero, 1));
    }

    [Fact]
    public void The_ladder_opens_on_the_first_waiting_rung_and_every_rung_pays() {
        EnterHub(4, Endless);
        Profile.RecordEndlessScore(Hero, 300);
        foreach (var rung in EndlessManager.Rungs.Take(5)) rung.getPlayerList.Add(Hero);
        screen.Tap("Chapters/rewards");
        var ladder = screen.Until<EndlessPanel>().ItemDic[Hero];
        Assert.Equal((2, 4), (ladder.nowPageIndex, ladder.maxPageCount));
        foreach (var rung in ladder.ItemList) rung.OnClick();
        Assert.False(EndlessManager.CheckHaveEndlessGift());
        Assert.Equal((15000, 370), (Profile.CoinValue, Profile.DiamondValue));
        Assert.Equal((2, 3, 12), (Profile.UserItemNum(ItemType.无尽门票), Profile.UserItemNum(ItemType.复活卷轴), Profile.GetEquipCount.Value));
    }

    [Theory]
    [InlineData("first", 1, 1625, 10, 1)]
    [InlineData("middle", 125, 0, 10, 5)]
    [InlineData("far", 225, 1625, 0, 7)]
    public void A_jump_is_paid_and_sets_the_floor_and_the_drop_caps(string way, int floor, int coins, int diamonds, int cap) {
        EnterHub(4, Endless);
        Profile.RecordEndlessScore(Hero, 250);
        Profile.AddCoin(1625);
        Profile.AddDiamond(10);
        screen.Tap("Chapters/start");
        screen.UntilScene("SampleScene");
        screen.Until<JumpLevelPanel>();
        PressTwice(way + "/go");
        var run = LevelManager.instance;
        Assert.Equal((floor, floor, 1), (run.Level + 1, BattleDataManager.instance.EndlessStartLevel.Value, run.levelPass));
        Assert.Equal((coins, diamonds, cap, cap), (Profile.CoinValue, Profile.DiamondValue, run.scrollMaxNum, run.gemMaxNum));
        Assert.Equal(floor / 20, (Screen.Top as ChooseSkillPanel)?.propNum ?? 0);
    }

    [Theory]
    [InlineData("middle", false, 1625, 10)]
    [InlineData("middle", true, 0, 10)]
    [InlineData("far", false, 1625, 10)]
    [InlineData("far", true, 1625, 0)]
    public void A_jump_costs_nothing_if_the_game_is_closed_before_its_floor(string way, bool reachesFloor, int coins, int diamonds) {
        EnterHub(4, Endless);
        Profile.RecordEndlessScore(Hero, 250);
        Profile.AddCoin(1625);
        Profile.AddDiamond(10);
        screen.Tap("Chapters/start");
        screen.Until<JumpLevelPanel>();
        screen.Tap(way + "/go");
        if (reachesFloor) {
            Ui.PopAllPanel();
            Ui.CheckGamePause();
            LevelManager.instance.TestNextLevel();
            screen.Until(static () => LevelManager.instance.endlessJumpLevel == 0);
        }
        Enter(Stage.Menu);
        Assert.Equal((coins, diamonds), (Profile.CoinValue, Profile.DiamondValue));
    }

    [Fact]
    public void A_paid_run_that_was_closed_in_its_first_room_begins_again_for_nothing() {
        EnterHub(4, Endless);
        Profile.RecordEndlessScore(Hero, 60);
        DayImpression.GainTodaySubImpressionCount("StartEndlessNumDay", 1);
        Profile.AddDiamond(50);
        screen.Tap("Chapters/start");
        screen.Until<JumpLevelPanel>();
        Enter(Stage.Menu);
        Assert.Equal((0, RungState.Ahead), (Profile.DiamondValue, EndlessManager.DailyGiftState));
        screen.Tap("AlertPanel/yes");
        screen.Until<JumpLevelPanel>();
    }

    [Fact]
    public void A_jump_that_cannot_be_paid_leads_to_the_shop_and_back_to_the_choice() {
        EnterHub(4, Endless);
        Profile.RecordEndlessScore(Hero, 250);
        Profile.AddCoin(1624);
        screen.Tap("Chapters/start");
        screen.Until<JumpLevelPanel>();
        screen.Tap("middle/go");
        screen.Tap(screen.Until<ShopPanel>().Node.Name + "/close");
        screen.Until<JumpLevelPanel>();
        // Only a choice opens the door, so nothing else may close the panel.
        screen.TapAt(new(10, 10));
        screen.Press(Key.Escape);
        screen.Tap("first/go");
        Assert.Equal((1624, 0, 1), (Profile.CoinValue, LevelManager.instance.Level, LevelManager.instance.levelPass));
    }

    [Fact]
    public void Curses_explain_themselves_and_stay_on_the_battles_screen() {
        Open("Curses");
        screen.Tap("monsterBuffItem[2]");
        Assert.Equal("20% of your attacks miss.", screen.Until<SkillPropDesPanel>().textDes.Value);
        Ui.BackToLastPanel();
        screen.Tap("accept");
        Assert.Equal(3, MainGamePanel.instance!.EndlessDemonPropGrid.Children.Count);
    }
}
