using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ExpeditionTests : HubWorld {
    private static MopUpItem Row(int chapter) => Node.AllInScene<MopUpItem>().Single(row => row.chapterId == chapter);
    private static MopUpChooseHeroItem HeroRow => Node.AllInScene<MopUpChooseHeroItem>().Single(static row => row.playerRole == Hero);

    private void OpenList() {
        screen.Tap("tabBar/mopUp");
        screen.Wait(0.6f);
        screen.Tap("sail");
    }

    private void Send() {
        screen.Tap(Row(1).btn_selectHeroBtn);
        screen.Wait(0.3f);
        Assert.False(screen.CanTap("begin"));
        screen.Tap(HeroRow);
        PressTwice("begin");
        screen.Until<MopUpPanel>();
    }

    [Fact]
    public void An_expedition_runs_while_the_game_is_closed_and_is_collected_once() {
        EnterHub(2);
        OpenList();
        Send();
        screen.Tap(Row(2).btn_selectHeroBtn);
        Assert.False(HeroRow.toggle_check.Interactable);
        TestClock.Advance(TimeSpan.FromMinutes(30));
        Enter(Stage.Menu);
        screen.Wait(1.1f);
        Assert.True(Node.FirstInScene<FairylandPanel>()!.IsHaveRedPoint());
        Assert.NotEqual(PlayerMopUpState.NotMopUp, DynamicMopUpRoleState.Of(Hero)!.playerMopUpState);
        OpenList();
        PressTwice("MopUpPanel/collect");
        Assert.Equal((1, 1, PlayerMopUpState.NotMopUp), (TaskAndAchiveManager.MopUpCount, TaskAndAchiveManager.TotalMopUp, DynamicMopUpRoleState.Of(Hero)!.playerMopUpState));
        Assert.InRange(Profile.CoinValue, 150, 219);
        Assert.Equal((ChapterMopUpState.CanMopUp, "2/3"), (Row(1).chapterMopUpState, Row(1).txt_dailyCount.Value));
    }

    [Fact]
    public void A_hero_who_is_back_from_a_late_chapter_is_in_sight() {
        EnterHub(7);
        OpenList();
        Assert.True(ChapterManager.Expedition(6)!.Start(Hero));
        screen.Tap("MopUpPanel/close");
        TestClock.Advance(TimeSpan.FromDays(1));
        screen.Wait(1);
        screen.Tap("sail");
        screen.Tap("MopUpPanel/collect");
        screen.Until<BoxOpenPanel>();
    }

    [Theory]
    [InlineData(359, 10, 0, ChapterMopUpState.MopUpEnd)]
    [InlineData(359, 9, 9, ChapterMopUpState.MopUpDoing)]
    [InlineData(59, 3, 3, ChapterMopUpState.MopUpEnd)]
    public void Finishing_now_costs_two_diamonds_for_each_whole_minute(int secondsLeft, int owned, int left, ChapterMopUpState state) {
        EnterHub(1);
        Profile.AddDiamond(owned);
        OpenList();
        Send();
        TestClock.Advance(TimeSpan.FromSeconds(1800 - secondsLeft));
        PressTwice("MopUpPanel/finish");
        PressTwice("AlertPanel/yes");
        screen.Wait(0.8f);
        Assert.IsType<MopUpPanel>(Screen.Top);
        Assert.Equal((left, state), (Profile.DiamondValue, Row(1).chapterMopUpState));
    }

    [Fact]
    public void Three_go_each_day_and_amounts_stay_below_their_upper_bound() {
        EnterHub(3);
        OpenList();
        for (int i = 0; i < 3; i++) {
            Send();
            TestClock.Advance(TimeSpan.FromMinutes(30));
            screen.Wait(1.6f);
            Row(1).OnGetAwardClick();
            screen.Until(static () => Screen.Top is MopUpPanel || !Ui.BackToLastPanel());
            screen.Wait(0.3f);
        }
        Assert.False(Row(1).btn_selectHeroBtn.Interactable);
        TestClock.Advance(TimeSpan.FromHours(12));
        screen.Wait(1);
        Assert.True(Row(1).btn_selectHeroBtn.Interactable);
        var pieces = Enumerable.Range(0, 40).Select(static _ => Row(3).GetAwardList().Count(static find => find.IsEquipment));
        Assert.Equal([1, 2], pieces.Distinct().Order());
    }
}
