using Lanternwood.Bot;
using static Lanternwood.Game.TaskAndAchiveManager;

namespace Lanternwood.Game.Tests;

public sealed class FortyDaysTests : LiveOpsWorld {
    private static readonly string[] firstWeek = ["coins", "box", "scrolls", "100", "box", "200", "box"], laterWeeks = ["box", "50", "tickets", "100", "box", "tickets", "box"];

    [Fact]
    public void Every_daily_thing_comes_once_a_day() {
        AdsManager.RemoveAds(includeVideo: true);
        MonthCardVIPManager.instance.AddMonthCardVip(30, showType: 1);
        LiveFortyDays(ClaimAll, static day => $"{SignInGift(day)}, card {(day <= 30 ? 88 : 0)}, tasks 5, box 500, energy 20, endless 50", "nothing, card 0, tasks 0, box 0, energy 0, endless 0");
        Assert.Equal(40, DayImpression.GetDayImpressionsCount(SignInPanel.DayLog));

        static string SignInGift(int day) => day <= 7 ? firstWeek[day - 1] : laterWeeks[(day - 1) % 7];
    }

    [Fact]
    public void Every_daily_allowance_is_there_once_a_day() {
        AdsManager.RemoveAds(includeVideo: true);
        Gear.Give(1);
        EnterHub(4, Endless);
        Profile.AddDiamond(100_000);
        LiveFortyDays(UseAll, static _ => "free starts 1, expeditions 3, free boxes 10, packs 1, redraws 3, cheapest energy 1",
            "free starts 0, expeditions 0, free boxes 0, packs 0, redraws 0, cheapest energy 0");
    }

    [Fact]
    public void After_a_session_with_the_clock_a_week_ahead_the_days_go_on() {
        AdsManager.RemoveAds(includeVideo: true);
        TestClock.Set(Noon.AddDays(7));
        Enter(Stage.Menu);
        ClaimAll();
        TestClock.Set(Noon);
        Enter(Stage.Menu);
        Assert.StartsWith("nothing, card 0, tasks 5", ClaimAll());
        screen.Wait(30);
        TestClock.Set(Noon.AddDays(1));
        Assert.StartsWith("box, card 0, tasks 5", ClaimAll());
        Assert.InRange(VekUserInfo.TodayGameTime, 0, 20);
    }

    private void LiveFortyDays(Func<string> takeAll, Func<int, string> onDay, string nothing) {
        for (int day = 1; day <= 40; day++) {
            var midnight = Noon.AddDays(day - 1).AddHours(-12);
            if (day > 1) TestClock.Set(midnight.AddSeconds(1));
            Assert.Equal($"day {day}: {onDay(day)}", $"day {day}: {takeAll()}");

            // Nothing comes again: not after a restart, not just before midnight, not with the clock set back and forth, also over a restart.
            if (day % 13 == 0) Enter(Stage.Menu);
            List<DateTimeOffset> later = [midnight.AddDays(1).AddSeconds(-30)];
            if (day % 10 == 0) later.InsertRange(0, [midnight.AddHours(-3), midnight.AddHours(3)]);
            foreach (var time in later) {
                TestClock.Set(time);
                if (day == 20 && time < midnight) Enter(Stage.Menu);
                Assert.Equal($"{time}: {nothing}", $"{time}: {takeAll()}");
            }
        }
    }

    private string UseAll() =>
        $"free starts {Times(StartEndlessForFree)}, expeditions {Times(SendExpedition)}, free boxes {Times(OpenFreeBox)}, packs {Times(BuyDailyPack)}, "
        + $"redraws {Times(RedrawTasks)}, cheapest energy {Times(BuyCheapestEnergy)}";

    /// <summary>How often it can be done in a row.</summary>
    private static int Times(Func<bool> attempt) => Enumerable.Range(0, 20).TakeWhile(_ => attempt()).Count();

    private bool StartEndlessForFree() {
        screen.Frames(1);
        if (Hub.costType != StartCost.Free) return false;
        ClickTwice("Chapters/start");
        screen.UntilScene("SampleScene");
        BattleDataManager.instance.SetGameStatus(false);
        screen.ReloadMenu();
        return true;
    }

    private bool SendExpedition() {
        Ui.PushPanel(UIPanelType.MopUpPanel);
        var row = Node.AllInScene<MopUpItem>().Single(static row => row.chapterId == 1);
        bool isOffered = row.btn_selectHeroBtn.Interactable;
        if (isOffered) {
            row.btn_selectHeroBtn.Click();
            Node.FirstInScene<MopUpChooseHeroItem>()!.toggle_check.On = true;
            ClickTwice("MopUpChooseHeroPanel/begin");
            WaitUntilFull(row.mopUpEnergyClock);
            row.OnGetAwardClick();
        }
        Ui.PopAllPanel();
        return isOffered;
    }

    private bool OpenFreeBox() {
        var box = MainUI.instance!.shopPanel.boxes[(int)BoxType.免费宝箱];
        WaitUntilFull(box.Clock!);
        box.ShowEnergyClock(reportsOffer: false);
        int before = OpenBoxCount;
        box.button.Click();
        box.button.Click();
        Ui.PopAllPanel();
        return OpenBoxCount > before;
    }

    private bool BuyDailyPack() {
        Hub.OnEveryDayGiftClick();
        bool isOffered = screen.IsShown("supply/buy");
        ClickTwice("supply/buy");
        if (isOffered) Checkout();
        Ui.PopAllPanel();
        return isOffered;
    }

    private bool RedrawTasks() {
        Hub.OnTaskAndAchieveClick();
        var before = oneDayTaskID.Value;
        bool isOffered = TaskAndAchivePanel.instance!.btn_refreshOneDayTask.Interactable;
        ClickTwice("refresh");
        ClickTwice("AlertPanel/yes");
        if (isOffered) screen.Wait(1.1f);
        Ui.PopAllPanel();
        return oneDayTaskID.Value != before;
    }

    private bool BuyCheapestEnergy() => Gain(static () => Profile.DiamondValue, static () => MainUI.instance!.ShowEnergyBuy(), "forDiamonds/buy") == -100;

    private static void WaitUntilFull(EnergyClock clock) {
        clock.Update(sendEvent: true);
        if (!clock.IsEnergyFull) TestClock.Advance(TimeSpan.FromSeconds(clock.DurationToNextSeconds + 1));
        clock.Update(sendEvent: true);
    }

    private string ClaimAll() {
        string signIn = SignIn();
        long card = Gain(static () => Profile.DiamondValue, static () => Hub.OnMonthCardClick((int)MonthCardLayout.Running), "MonthCardPanel/main");
        int tasks = FinishTasks();
        long box = Gain(static () => Profile.CoinValue, OpenTasks, "box1/open");
        long energy = Enumerable.Range(0, 5).Sum(_ => Gain(static () => Energy.NowEnergy, static () => MainUI.instance!.ShowEnergyBuy(), "forAd/buy"));
        long endless = Gain(static () => Profile.DiamondValue, OpenEndless, "EndlessPanel/dailyGift");
        return $"{signIn}, card {card}, tasks {tasks}, box {box}, energy {energy}, endless {endless}";

        void OpenTasks() {
            Hub.OnTaskAndAchieveClick();
            if (tasks > 0) screen.Wait(0.5f);
        }

        static void OpenEndless() {
            DayImpression.GainTodaySubImpressionCount(EndlessManager.RunsTodayKey, 1);
            Ui.Push<EndlessPanel>(UIPanelType.ENDLESS_PANEL);
        }
    }

    private string SignIn() {
        var before = Owned();
        Hub.OnSevenDayClick();
        ClickTwice(Screen.Top!.Node.Name + "/signIn");
        bool isBox = Screen.Top is BoxOpenPanel;
        Ui.PopAllPanel();
        var after = Owned();
        if (isBox) return after.Pieces - before.Pieces == 1 ? "box" : "boxes";
        if (after.Diamonds != before.Diamonds) return $"{after.Diamonds - before.Diamonds}";
        if (after.Coins - before.Coins == 1000) return "coins";
        if (after.Scrolls - before.Scrolls == 2) return "scrolls";
        return after == before ? "nothing" : "tickets";

        static (long Coins, long Diamonds, int Pieces, int Scrolls, int Tickets) Owned() =>
            (Profile.CoinValue, Profile.DiamondValue, Pieces, Profile.UserItemNum(ItemType.复活卷轴), Profile.UserItemNum(ItemType.无尽门票));
    }

    /// <summary>How many rewards the five rows gave.</summary>
    private int FinishTasks() {
        RefreshOneTaskStates(All, TaskAchieveState.未完成);
        foreach (var task in oneDayTaskStates.Value.Values) task.startVal = -task.dayTask.target;
        Hub.OnTaskAndAchieveClick();
        for (int row = 1; row <= TasksPerDay; row++) ClickTwice($"task{row}/claim");
        int boxes = Ui.mPanelStack.Count(static panel => panel is BoxOpenPanel);
        Ui.PopAllPanel();
        return boxes;
    }

    private long Gain(Func<long> amount, Action open, string button) {
        open();
        long before = amount();
        ClickTwice(button);
        Ui.PopAllPanel();
        return amount() - before;
    }

    // Past the hit test, also when it is locked: the rules must hold by themselves.
    private void ClickTwice(string path) {
        if (!screen.IsShown(path)) return;
        var button = screen.Find(path).Get<Button>()!;
        button.Click();
        button.Click();
    }
}
