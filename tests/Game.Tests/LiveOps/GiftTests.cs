using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class GiftTests : LiveOpsWorld {
    private static MonthCardVIPManager Card => MonthCardVIPManager.instance;

    [Theory]
    [InlineData(0, 60)]
    [InlineData(18, 42)]
    [InlineData(40, 30)]
    public void A_second_month_card_extends_the_first_or_starts_anew(int daysLater, int daysLeft) {
        Card.AddMonthCardVip(30, showType: 1);
        TestClock.Advance(TimeSpan.FromDays(daysLater));
        Card.AddMonthCardVip(30, showType: 1);
        Assert.Equal((daysLeft, 40, (20000, 1000)), (Card.MonthCardRemainingDay(), Energy.MaxEnergy, Purse));
    }

    [Fact]
    public void The_top_bar_shows_the_month_cards_energy_cap_from_its_first_moment_to_its_last_day() {
        Card.AddMonthCardVip(30, showType: 1);
        Assert.Equal("20/40", MainUI.instance!.energyTxt.Value);
        foreach (var (days, cap) in ((int, string)[])[(29, "/40"), (1, "/20")]) {
            TestClock.Advance(TimeSpan.FromDays(days));
            Enter(Stage.Menu);
            Assert.EndsWith(cap, MainUI.instance!.energyTxt.Value);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_ads_removed_before_the_first_menu_offer_the_month_card_and_spend_its_trials(bool isBeforeMenu) {
        AdsManager.RemoveAds(includeVideo: true);
        if (isBeforeMenu) DataCoder.RemoveKey("OldRemoveADCheck");
        Enter(Stage.Menu);
        Assert.Equal(isBeforeMenu, screen.IsShown("Chapters/monthCard"));
        Enter(Stage.Menu);
        Assert.Equal((isBeforeMenu, isBeforeMenu), (FirstTime.isUsedFirstFairy.IsUsed(), FirstTime.isUsedFirstDouble.IsUsed()));
    }

    [Fact]
    public void The_month_card_pays_nothing_before_it_is_bought() {
        Hub.OnMonthCardClick((int)MonthCardLayout.Running);
        screen.Tap("MonthCardPanel/main");
        Assert.Equal((0, 0), Purse);
        screen.Tap("MonthCardPanel/main");
        Checkout();
        screen.Tap("MonthCardPanel/main");
        Assert.Equal(((11000, 588), 25), (Purse, Profile.UserItemNum(ItemType.洗炼石)));
    }

    [Theory]
    [InlineData(MailReward.None, "ok", 0, 0, 0, 0)]
    [InlineData(MailReward.Coins, "take", 2, 0, 0, 0)]
    [InlineData(MailReward.Diamonds, "take", 0, 2, 0, 0)]
    [InlineData(MailReward.Stones, "take", 0, 0, 2, 0)]
    [InlineData(MailReward.Equipment, "take", 0, 0, 0, 6)]
    public void A_mail_gives_its_reward_once_and_for_good(MailReward reward, string button, int coins, int diamonds, int stones, int pieces) {
        Ui.Push<EmailPanel>(UIPanelType.EMAIL_PANEL)!.Init(reward, 2, "Dear reader,", "hello.");
        AssertGiven();
        PressTwice("EmailPanel/" + button);
        screen.Until(() => Screen.Top is null, frames: 20);
        Enter(Stage.Menu);
        AssertGiven();

        void AssertGiven() => Assert.Equal(((coins, diamonds), stones, pieces), (Purse, Profile.UserItemNum(ItemType.洗炼石), MultiDynamicGroup<EquipData>.Instance.Infos.Count));
    }

    [Fact]
    public void The_hero_gift_is_promised_today_and_given_tomorrow() {
        for (int i = 0; i < 2; i++) {
            screen.Tap("Chapters/heroGift");
            PressTwice("confirm");
        }
        Assert.False(Profile.HaveRole(PlayerRole.ALICE));
        TestClock.Advance(TimeSpan.FromHours(12));
        screen.SkipPopUps();
        screen.Tap("Chapters/heroGift");
        PressTwice("confirm");
        Assert.True(Profile.HaveRole(PlayerRole.ALICE));
    }

    [Theory]
    [InlineData("signIn", "main", 50 + 88)]
    [InlineData("close", "main", 88)]
    [InlineData("close", "close", 0)]
    public void A_new_day_greets_with_the_sign_in_and_then_the_month_card_once_each(string signInButton, string cardButton, int diamonds) {
        for (int day = 0; day < 8; day++) DayImpression.LogTodayImpression(NextDay());
        MenuMail.FindDue();
        Card.AddMonthCardVip(30, showType: 1);
        NextDay();
        Enter(Stage.Menu);
        MainUI.instance!.CheckPopPanel();
        screen.Until<EveryDayPanel>();
        screen.Tap("EveryDayPanel/" + signInButton);
        screen.Until<MonthCardPanel>();
        screen.Tap("MonthCardPanel/" + cardButton);
        screen.Wait(1);
        Assert.Null(Screen.Top);
        Assert.Equal(500 + diamonds, Profile.DiamondValue);

        static string NextDay() {
            TestClock.Advance(TimeSpan.FromDays(1));
            return SignInPanel.DayLog;
        }
    }
}
