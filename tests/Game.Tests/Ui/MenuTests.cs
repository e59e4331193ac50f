using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class MenuTests : ScreenWorld {
    private static MainUI Menu => MainUI.instance!;
    private static UserDataManager Profile => UserDataManager.instance;
    private static string DrawnPages => string.Concat(Menu.pageCanvasGroupList.Select(static page => (int)page.Alpha));

    [Fact]
    public void Pages_slide_and_only_those_passed_are_drawn() {
        Enter(Stage.Menu);
        screen.Tap("tabBar/shop");
        screen.Wait(0.3f);
        Assert.Equal(("10000", true), (DrawnPages, Menu.shopPanel.isEnterShop));
        screen.Tap("tabBar/settings");
        Assert.Equal("11111", DrawnPages);
        screen.Wait(0.3f);
        Assert.Equal(("00001", 0, screen.Find("tabBar/settings").Position.X), (DrawnPages, screen.Find("pages/Settings").Position.X, Menu.bottomBg.Node.Position.X));
        Assert.False(screen.CanTap("tabBar/settings"));
        screen.Tap("topBar/coins");
        Assert.Equal((MenuPage.Shop, 1), (Menu.currentPageId, Menu.shopPanel.list.VerticalPosition));
    }

    [Theory]
    [InlineData(1, 30, false)]
    [InlineData(1, 50, true)]
    [InlineData(2, 1, true)]
    public void Expeditions_open_with_the_end_of_chapter_1(int chapter, int room, bool isOpen) {
        Enter(Stage.Menu);
        Profile.BestScoreRecord(chapter, room, SchemaType.NormalSchema);
        screen.ReloadMenu();
        screen.Tap("tabBar/shop");
        screen.Tap("tabBar/chapters");
        Assert.Equal(isOpen, screen.CanTap("tabBar/mopUp"));
        if (isOpen) return;
        Menu.bottomBtns[(int)MenuPage.MopUp].UnlockAni();
        screen.Wait(0.4f);
        Assert.False(screen.CanTap("tabBar/mopUp"));
        screen.Tap("tabBar/mopUp");
    }

    [Fact]
    public void What_lies_behind_a_closing_panel_or_a_parting_curtain_takes_the_next_press() {
        Open("HubDunes");
        var tasks = screen.Find("Chapters/tasks").Position.AsVector2();
        screen.TapAt(tasks);
        screen.Wait(0.5f);
        screen.Tap("TaskAndAchievePanel/close");
        screen.TapAt(tasks);
        Assert.IsType<TaskAndAchivePanel>(Screen.Top);
        screen.Tap("TaskAndAchievePanel/close");
        ChapterSelect.instance!.ScreenAni(SchemaType.HeroSchema);
        screen.Wait(1.2f);
        Assert.True(screen.IsShown("Chapters/curtain"));
        screen.TapAt(tasks);
        Assert.IsType<TaskAndAchivePanel>(Screen.Top);
    }

    [Fact]
    public void A_new_hero_marks_the_tab_which_wiggles_unless_it_is_selected() {
        Enter(Stage.Menu);
        var tab = Menu.bottomBtns[(int)MenuPage.Heroes];
        Profile.UnlockRole(PlayerRole.Elsa);
        screen.Wait(0.1f);
        Assert.True(tab.redPoint.Active);
        Assert.NotEqual(Quaternion.Identity, tab.icon.Node.LocalRotation);
        screen.Tap("tabBar/heroes");
        screen.Wait(0.1f);
        Assert.Equal((true, Quaternion.Identity), (tab.redPoint.Active, tab.icon.Node.LocalRotation));
    }

    [Fact]
    public void Coins_fly_to_their_counter_while_it_counts() {
        Enter(Stage.Menu);
        long before = Profile.CoinValue;
        Profile.AddCoin(1000);
        Ui.ShowGetResoure(ResourceType.Coin, 10);
        var coin = screen.Find("GetCoinDiamond").Child(0)!;
        screen.Wait(0.2f);
        Assert.InRange(long.Parse(Menu.coinTxt.Value), before + 1, before + 999);
        screen.Until(() => !coin.Active);
        Assert.Equal(Menu.coinAddBtn.Node.Position.X, coin.Position.X, 0.1f);
        Assert.Equal($"{before + 1000}", Menu.coinTxt.Value);
    }

    [Fact]
    public void The_energy_countdown_stands_still_under_a_panel_and_needs_trusted_time() {
        Enter(Stage.Menu);
        Menu.energyClock.CutEnergy(1);
        Menu.energyClock.TimeBoost(720 - 307.9f);
        screen.Wait(0.6f);
        Assert.Equal(("19/20", "05:07"), (screen.Read("topBar/energy"), screen.Read("topBar/countdown")));
        Ui.PushPanel(UIPanelType.ALERT_PANEL);
        screen.Wait(10);
        Assert.Equal("05:07", Menu.energyChargeTime.Value);
        Ui.BackToLastPanel();
        screen.Wait(0.6f);
        Assert.StartsWith("04:5", Menu.energyChargeTime.Value);
        WebTime.IsWebTimeAvailable = false;
        screen.Wait(0.6f);
        Assert.False(screen.IsShown("topBar/countdown"));
    }

    [Fact]
    public void The_back_key_asks_before_quitting_but_not_over_a_panel() {
        Enter(Stage.Menu);
        MainUI.DelayCallFunc(static () => { }, delay: 0.5f);
        screen.Press(Key.Escape);
        Assert.Empty(Ui.mPanelStack);
        screen.Wait(0.6f);
        Ui.ShowLoading();
        screen.Press(Key.Escape);
        Assert.Empty(Ui.mPanelStack);
        Ui.CloseLoading();
        screen.Wait(0.2f);
        screen.Press(Key.Escape);
        screen.Press(Key.Escape);
        var question = (AlertPanel)Assert.Single(Ui.mPanelStack);
        screen.Tap(question.confirmButton);
        Assert.True(Loop.QuitAsked);
    }

    [Fact]
    public void The_guide_lets_only_its_control_be_pressed() {
        Enter(Stage.Menu);
        var guide = GuideManager.instance!;
        guide.nextGuide.Add("UnLockRole");
        Menu.CheckPopPanel();
        screen.Until(() => guide.arrow.ActiveInTree);
        screen.TapAt(new(76, 60));
        Assert.Equal((true, MenuPage.Chapters), (guide.Node.Active, Menu.currentPageId));
        screen.TapAt(new(218, 60));
        Assert.Equal((false, MenuPage.Heroes), (guide.Node.Active, Menu.currentPageId));
    }
}
