/*
 * Shows the shop, tasks, sign-in, mail, month card, gift packs and gift code pages of the menu,
 * and the shop once within a run. Samples change the profile, the clock or the stored impressions
 * first, then open the page by a tap, a push or the click handler of ChapterSelect. SignInAfter
 * and TimeGift carry the steps shared by several samples, while ShopPacks, MonthCardEnding and
 * ServerHeroPack build on a simpler sample.
 */
namespace Lanternwood.Bot;

internal static class LiveOpsSamples {
    private static UIManager Ui => UIManager.Instance;
    private static UserDataManager Profile => UserDataManager.instance;
    private static ShopPanel Shop => MainUI.instance!.shopPanel;

    [Sample(Root = "Shop")]
    private static void ShopBoxes(Screen screen) {
        Gear.Give(1);
        Profile.AddDiamond(1380);
        // Ads load in their own time, so the shop is opened only once they are there; otherwise
        // its look would depend on how fast they came.
        screen.Until(() => AdManager.instance.isAdsLoad);
        screen.Tap("tabBar/shop");
        screen.Wait(0.6f);
    }

    [Sample(Root = "Shop")]
    private static void ShopPacks(Screen screen) {
        // ShopBoxes opens the shop, so the flag has to be set before that call.
        PackStore.HasPaid = true;
        ShopBoxes(screen);
        Shop.list.ScrollTo(Shop.GiftGO);
    }

    [Sample(Root = "Shop")]
    private static void ShopCoins(Screen screen) {
        screen.Tap("topBar/coins");
        screen.Wait(0.6f);
        screen.ScrollTo(screen.Find("Shop/coins1"));
    }

    [Sample(UIPanelType.SHOP_PANEL, In = Stage.Run)]
    private static void ShopInRun() => Ui.Push<ShopPanel>(UIPanelType.SHOP_PANEL)!.returnType = 2;

    [Sample(UIPanelType.AlertPanel_MiniShop)]
    private static void MiniShop() {
        // Both offers are taken before the push, so that the diamond page is set up with them
        // already used.
        DiamondOffer.Take(PackInfo.Of("Diamond-2")!);
        DiamondOffer.Take(PackInfo.Of("Diamond-3")!);
        Ui.Push<AlertPanel_MiniShop>(UIPanelType.AlertPanel_MiniShop)!.Init(MiniShopPage.Diamonds);
    }

    [Sample(UIPanelType.BUYITEM_PANEL)]
    private static void BuyStones(Screen screen) {
        Ui.Push<AlertPanel_MiniShop>(UIPanelType.AlertPanel_MiniShop)!.Init(MiniShopPage.Stones);
        // The mini shop is only the way in: this tap leads on to the BUYITEM_PANEL that the sample
        // is about.
        screen.Tap("AlertPanel_MiniShop/stones2/buy");
    }

    [Sample(UIPanelType.BUY_ENERGY_PANEL)]
    private static void BuyEnergy(Screen screen) => screen.Tap("topBar/energy");

    [Sample(UIPanelType.TaskAndAchievePanel, Wait = 0.8f)]
    private static void DailyTasks(Screen screen) {
        // Puts all tasks back to one state first, so that the changes below give the same picture
        // whatever the profile held.
        TaskAndAchiveManager.RefreshOneTaskStates(TaskAndAchiveManager.All, TaskAchieveState.未完成);
        var tasks = TaskAndAchiveManager.oneDayTaskStates.Value.Values.ToList();
        // A start value below zero counts as work already done: with a target of 10, a start of
        // -10 is the whole of it and the -5 of the next task is half. The indexes used need at
        // least four daily tasks.
        tasks[0].startVal = -tasks[0].dayTask.target;
        tasks[1].startVal = -tasks[1].dayTask.target / 2;
        tasks[3].startVal = -tasks[3].dayTask.target;
        // Task 3 has its full target like task 0, but its state is changed as well, so the page
        // shows both cases.
        tasks[3].taskState = TaskAchieveState.已领取;
        TaskAndAchiveManager.todayActive.Add(75);
        TaskAndAchiveManager.RefreshActiveRewardStates(0, TaskAchieveState.已领取);
        screen.Tap("Chapters/tasks");
    }

    [Sample(UIPanelType.TaskAndAchievePanel)]
    private static void Achievements(Screen screen) {
        Players.Choose(PlayerRole.Elsa);
        screen.Tap("Chapters/tasks");
        screen.Tap("achievementsPage");
    }

    [Sample(UIPanelType.SEVENDAY_PANEL)]
    private static void FirstWeek(Screen screen) => SignInAfter(screen, days: 3);

    [Sample(UIPanelType.EVERYDAY_PANEL)]
    private static void DailySignIn(Screen screen) => SignInAfter(screen, days: 13);

    private static void SignInAfter(Screen screen, int days) {
        for (int i = 0; i < days; i++) {
            // Logs the day before the clock moves on. With days at 3, three days in a row are
            // logged and the clock ends on the fourth, which has no entry, so the sign-in for that
            // day is still open.
            DayImpression.LogTodayImpression(SignInPanel.DayLog);
            TestClock.Advance(TimeSpan.FromDays(1));
        }
        screen.Tap("Chapters/signIn");
    }

    [Sample(UIPanelType.AliceSecondDayGivePanel)]
    private static void AlicePromised() => Ui.Push<SecondDayGivePanel>(UIPanelType.AliceSecondDayGivePanel)!.Init(HeroGiftStep.Look);

    [Sample(UIPanelType.LittleRedSecondDayGivePanel)]
    private static void RedArrives() => Ui.Push<SecondDayGivePanel>(UIPanelType.LittleRedSecondDayGivePanel)!.Init(HeroGiftStep.Claim);

    [Sample(UIPanelType.EMAIL_PANEL, Wait = 0.8f)]
    private static void Mail() => new MenuMail(MailReward.Diamonds, 500, "UI_邮件界面_新增部位_内容_1", "UI_邮件界面_VIP补偿").ShowOn(Ui.Push<EmailPanel>(UIPanelType.EMAIL_PANEL)!);

    [Sample(UIPanelType.EMAIL_PANEL, Wait = 0.8f)]
    private static void MailWithGear() => new MenuMail(MailReward.Equipment, 2, "", "UI_新装备_玩家补偿邮件").ShowOn(Ui.Push<EmailPanel>(UIPanelType.EMAIL_PANEL)!);

    [Sample(UIPanelType.MonthCardPanel)]
    private static void MonthCard() => ChapterSelect.instance!.OnMonthCardClick((int)MonthCardLayout.ByDaysLeft);

    [Sample(UIPanelType.MonthCardPanel)]
    private static void MonthCardEnding() {
        MonthCardVIPManager.instance.AddMonthCardVip(numDays: 8, showType: 1);
        MonthCard();
    }

    [Sample(UIPanelType.EVREYDAY_GIFT_PANEL)]
    private static void DailyPacks() {
        DayImpression.GainTodaySubImpressionCount("BuyGropUpGift", 1);
        ChapterSelect.instance!.OnEveryDayGiftClick();
    }

    [Sample(UIPanelType.CloudControlGiftPanel)]
    private static void ServerPacks(Screen screen) {
        // The level is changed inside Value, so Save is called by hand afterwards. Both come
        // before the offers are refreshed, so that the refresh works with the new level.
        Profile.AccountInfo.Value.accountLv = 5;
        Profile.AccountInfo.Save();
        // The list is filled in its own time; refreshing or opening the offers before it exists
        // would leave nothing to show.
        screen.Until(static () => ActivityManager.activtyFullDataList is not null);
        ActivityManager.RefreshByLocal();
        screen.Tap("Chapters/offers");
    }

    [Sample(UIPanelType.CloudControlGiftPanel, Wait = 0.6f)]
    private static void ServerHeroPack(Screen screen) {
        ServerPacks(screen);
        // Index 1 is the second page, so the offers must fill at least two pages.
        screen.Tap("CloudControlGiftPanel/pagePoint[1]");
    }

    [Sample(UIPanelType.WitchTimeGiftPanel)] private static void TimedBoxes() => TimeGift(GiftType.TimeTenBoxGift);
    [Sample(UIPanelType.WitchTimeGiftPanel)] private static void TimedPiece() => TimeGift(GiftType.TimeFiveQualityGift);
    [Sample(UIPanelType.AlibabaTimeGiftPanel)] private static void TimedAlibaba() => TimeGift(GiftType.TimeAlibabaGift);
    [Sample(UIPanelType.ElsaTimeGiftPanel)] private static void TimedElsa() => TimeGift(GiftType.TimeElsaGift);
    [Sample(UIPanelType.BobbyTimeGiftPanel)] private static void TimedBobby() => TimeGift(GiftType.TimeBobbyGift);

    /// <summary>
    /// The gift decides which panel comes up, so it has to agree with the panel in the caller's
    /// Sample. The box and piece gifts share WitchTimeGiftPanel; the Alibaba, Elsa and Bobby gifts
    /// each have their own.
    /// </summary>
    private static void TimeGift(GiftType gift) {
        ChapterSelect.instance!.OpenOneTimeGift();
        ChapterSelect.instance.OnOpenTimeGift(gift);
    }

    [Sample(UIPanelType.REDEMPTION_PANEL)]
    private static void GiftCode(Screen screen) {
        screen.Tap("tabBar/settings");
        screen.Tap("Settings/giftCode");
    }
}
