using Lanternwood.Bot;
using static Lanternwood.Game.UIPanelType;

namespace Lanternwood.Game.Tests;

/// <summary>Which notice the menu shows when. What the notices themselves do is tested with them.</summary>
public sealed class PopUpTests : ScreenWorld {
    private static UserDataManager Profile => UserDataManager.instance;

    /// <summary>Runs the chain and says what it opened. Nothing is closed, since closing runs the chain too.</summary>
    private UIPanelType? Next() {
        int open = Ui.mPanelStack.Count;
        MainUI.instance!.CheckPopPanel();
        screen.Wait(0.46f);
        Assert.Equal(open, Ui.mPanelStack.Count);
        screen.Wait(0.1f);
        return Ui.mPanelStack.Count == open ? null : Ui.mPanelPathDictionary.First(static row => Path.GetFileName(row.Value) == Screen.Top!.Node.Name).Key;
    }

    [Fact]
    public void Notices_come_one_at_a_time_in_their_order() {
        Enter(Stage.Menu);
        Profile.isNewPlayer = false;
        GameManager.instance.isShowEmail = true;
        DataCoder.SaveValue("PlayerBranch", "A");
        Profile.AddAcountExp(Profile.AccountInfo.Value.maxExp);
        var hero = Profile.GetRole(Profile.PlayerChooseRole.Value);
        hero.roleLv++;
        Assert.Equal(ADVENTURE_REWARD_PANEL, Next());
        Profile.GetAllAdventureReward().ForEach(static reward => reward.state = RewardState.Claimed);
        Assert.Equal(ROLE_LEVELUP_PANEL, Next());
        hero.lastRoleLv = hero.roleLv;
        Assert.Equal(EMAIL_PANEL, Next());
        WebTime.IsWebTimeAvailable = false;
        Assert.Null(Next());
        WebTime.IsWebTimeAvailable = true;
        Assert.Equal(SEVENDAY_PANEL, Next());
        DayImpression.LogTodayImpression("7Day");
        Assert.Null(Next());
    }

    [Fact]
    public void A_week_that_is_closed_by_hand_does_not_come_back_before_the_next_visit() {
        Enter(Stage.Menu);
        Profile.isNewPlayer = false;
        Assert.Equal(SEVENDAY_PANEL, Next());
        screen.Tap("SevenDayPanel/close");
        Assert.Null(Next());
    }

    [Fact]
    public void Nothing_can_be_pressed_while_a_notice_is_on_its_way() {
        Enter(Stage.Menu);
        GameManager.instance.isShowEmail = true;
        DataCoder.SaveValue("PlayerBranch", "A");
        MainUI.instance!.CheckPopPanel();
        Assert.False(screen.CanTap("tabBar/shop"));
    }

    [Theory]
    [InlineData(1, false, false, false)]
    [InlineData(2, false, false, true)]
    [InlineData(3, false, false, false)]
    [InlineData(1, true, false, true)]
    [InlineData(2, true, true, false)]
    public void The_hero_gift_is_shown_after_the_first_run_and_given_on_another_day(int entry, bool wasSeen, bool wasConfirmedToday, bool isOffered) {
        Enter(Stage.Menu);
        GameManager.instance.enterMainUINum = entry;
        DataCoder.SaveValue(MainUI.GiftSeenKey, wasSeen);
        if (wasConfirmedToday) DayImpression.GainTodaySubImpressionCount(MainUI.GiftDayLog, 1);
        Assert.Equal(isOffered, Next() == AliceSecondDayGivePanel);
    }

    [Theory]
    [InlineData("channel", 0)]
    [InlineData("close", 1)]
    public void The_account_tip_comes_once_and_stays_after_a_failed_sign_in(string button, int panelsLeft) {
        Enter(Stage.Menu);
        GameManager.instance.enterMainUINum = 3;
        Assert.Equal(ALERT_PANEL, Next());
        var tip = screen.Until<AlertPanel>();
        screen.Tap(tip.confirmButton);
        screen.Tap("LoginPanel/" + button);
        screen.Wait(2);
        Assert.Equal((panelsLeft, false), (Ui.mPanelStack.Count, tip.confirmButton.Node.ActiveInTree));
        Assert.Null(Next());
    }

    private static MenuMail? TakeMail() {
        var mail = MenuMail.FindDue();
        mail?.MarkTaken!();
        return mail;
    }

    [Fact]
    public void An_old_player_gets_each_mail_once_and_a_new_one_none() {
        Enter(Stage.Menu);
        Assert.Null(TakeMail());
        // The first start was closed before its first menu.
        DataCoder.RemoveKey("oneOldPlayerCheck");
        Profile.isNewPlayer = false;
        Assert.Null(TakeMail());

        DataCoder.RemoveKey("oneChangePart4To6CompensationCheck");
        DataCoder.RemoveKey("oneOldPlayerCheck");
        DataCoder.SaveValue(EquipManager.CompensationKey, true);
        GameManager.instance.isShowEmail = true;
        DataCoder.SaveValue("PlayerBranch", "A");
        Assert.Equal(MenuMail.FindDue()?.Reward, MenuMail.FindDue()?.Reward);
        var mails = Enumerable.Range(0, 4).Select(static _ => TakeMail()).Select(static mail => $"{mail?.Count}{mail?.Reward}");
        Assert.Equal(["100Stones", "500Diamonds", "100Diamonds", ""], mails);
    }

    [Theory]
    [InlineData(19, 6, 2)]
    [InlineData(20, 5, 3)]
    [InlineData(20, 6, null)]
    public void The_equipment_mail_spares_a_player_who_has_the_whole_set(int level, int kinds, int? levelClass) {
        Enter(Stage.Menu);
        SingleDynamicGroup<PlayerImpressionInfo>.Instance.GetInfoById(MenuMail.NewEquipmentFlag)!.DealPlayerFlag(canImpression: true);
        Profile.AccountInfo.Value.accountLv = level;
        for (int kind = 1; kind <= kinds; kind++) EquipManager.instance.GetEquip(new EquipItemInfo(kind, 4, level / 10 * 10), isSave: true, isLimitByLv: false);
        Assert.Equal(levelClass, TakeMail()?.Count);
        Assert.Null(TakeMail());
    }
}
