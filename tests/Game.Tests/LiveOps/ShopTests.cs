using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ShopTests : LiveOpsWorld {
    private static ShopPanel Shop => MainUI.instance!.shopPanel;

    private void EnterShop(bool hasEquipment = true) {
        if (hasEquipment) Gear.Give(1);
        DesktopChannel.IsAcceptAdsPolicy = true;
        screen.Until(() => AdManager.instance.isAdsLoad);
        screen.Tap("tabBar/shop");
        screen.Wait(0.6f);
    }

    private void Pass(int seconds) {
        TestClock.Advance(TimeSpan.FromSeconds(seconds));
        screen.Wait(0.6f);
    }

    private static string FreeBoxes => string.Concat(Shop.boxes.Select(static box => box.state == BoxState.免费领取 ? '1' : '0'));

    [Fact]
    public void The_boxes_come_with_the_first_piece_and_are_free_for_an_ad_when_their_clock_is_full() {
        EnterShop(hasEquipment: false);
        Assert.False(screen.IsShown("Shop/boxes") || screen.IsShown("Shop/merge") || screen.IsShown("Shop/material"));
        Gear.Give(1);
        Assert.True(screen.IsShown("Shop/merge"));
        Assert.Equal("1000", FreeBoxes);
        Pass(180);
        Assert.Equal("1100", FreeBoxes);
        Pass(180);
        Assert.Equal("1110", FreeBoxes);

        screen.Tap("masterBox/open");
        screen.Tap("ChannelAd/close");
        screen.Frames(3);
        Assert.False(screen.IsShown("ChannelAd"));
        screen.Until(() => FreeBoxes == "1110");
        Assert.Equal(1, Pieces);
        screen.Tap("masterBox/open");
        Encounters.Watch(screen);
        TakeBox();
        Assert.Equal((2, 1), (Pieces, TaskAndAchiveManager.OpenMasterBoxCount));
        Pass(30);
        Assert.StartsWith("71h59m", screen.Read("masterBox/countdown"));
    }

    [Fact]
    public void The_shop_does_not_flash_up_between_an_ad_and_its_box() {
        EnterShop();
        screen.Tap("freeBox/open");
        var box = screen.Until<BoxOpenPanel>();
        screen.Until(() => !screen.IsShown("ChannelAd"), frames: 10);
        Assert.Equal(1, box.canvasGroup.Alpha);
    }

    [Fact]
    public void Ten_free_boxes_a_day_and_the_next_one_at_midnight() {
        AdsManager.RemoveAds(includeVideo: true);
        Profile.AddDiamond(100);
        Gear.Give(1);
        screen.Tap("tabBar/shop");
        TestClock.Set(Noon.AddHours(11).AddMinutes(28));
        for (int i = 0; i < 10; i++) {
            Pass(181);
            PressTwice("freeBox/open");
            TakeBox();
        }
        Assert.Equal((10, 0, false), (TaskAndAchiveManager.OpenBoxCount, TaskAndAchiveManager.CostDiamondCount, screen.CanTap("freeBox/open")));
        Assert.StartsWith("0h1m", screen.Read("freeBox/countdown"));
        Pass(120);
        Assert.Equal('1', FreeBoxes[0]);
    }

    [Theory]
    [InlineData("braveBox", 9, 60, 1)]
    [InlineData("masterBox", 23, 360, 1)]
    [InlineData("tenBox", 10, 2880, 10)]
    public void A_box_costs_the_price_of_the_level_band(string box, int level, int price, int count) {
        Profile.AccountInfo.Value.accountLv = level;
        Profile.AddDiamond(price - 1);
        EnterShop();
        screen.Tap(box + "/open");
        screen.Tap("AlertPanel/yes");
        Assert.Equal(1, Pieces);
        Profile.AddDiamond(price + 1);
        PressTwice(box + "/open");
        PressTwice("AlertPanel/yes");
        Assert.Equal((price, 1 + count, count), (Profile.DiamondValue, Pieces, TaskAndAchiveManager.TotalOpenBox));
        Assert.Equal(box == "braveBox" ? 1 : 0, TaskAndAchiveManager.OpenBraveBoxCount);
    }

    [Fact]
    public void A_pack_is_granted_only_for_a_yes_and_makes_room_for_the_next() {
        EnterShop(hasEquipment: false);
        screen.Tap("starter/buy");
        Checkout("no");
        Assert.Equal(((0, 0), 0), (Purse, VekUserInfo.PayCount));

        PressTwice("starter/buy");
        Checkout();
        Assert.Matches(@"^3\|0\|1000 4\|0\|100 2\|5\|4 1\|2[1-6]\|1 5\|102\|1$", string.Join(' ', TakeBox()));
        Assert.Equal((1, 1, 0.99f), (TaskAndAchiveManager.BuyPackCount, TaskAndAchiveManager.RechargeCount, VekUserInfo.PayValue));
        Assert.False(screen.IsShown("ChannelPurchase"));
        Assert.Equal(["brave", "merge", "material", "alibaba", "red"], Shop.giftCards.Where(static card => card.Node.Active).Select(static card => card.Node.Name));
    }

    [Fact]
    public void The_merge_pack_is_that_of_the_players_class() {
        Profile.AccountInfo.Value.accountLv = 25;
        EnterShop();
        screen.Find("Shop/merge/buy").Get<Button>()!.Click();
        Checkout();
        Assert.All(TakeBox(), static unit => Assert.StartsWith("6|2", unit));
        Assert.Equal((51, true, false), (Pieces, GiftType.MergePack3.IsBought(), screen.IsShown("Shop/merge")));
    }

    [Fact]
    public void Diamonds_count_twice_the_first_time_and_buy_coins_and_stones() {
        screen.Tap("topBar/diamonds");
        screen.Wait(0.6f);
        float y = screen.Find("Shop/diamonds1").Position.Y;
        foreach (int total in (int[])[160, 240]) {
            screen.Tap("Shop/diamonds1/buy");
            Checkout();
            Assert.Equal(total, Profile.DiamondValue);
            // The first payment adds hero packs above.
            Assert.Equal(y, screen.Find("Shop/diamonds1").Position.Y, tolerance: 1);
        }
        screen.ScrollTo(screen.Find("Shop/stones1"));
        screen.Tap("Shop/coins2/buy");
        screen.Tap("BuyItemPanel/buy");
        Assert.IsType<BuyItemPanel>(Screen.Top);
        screen.Tap("BuyItemPanel/close");
        screen.Tap("Shop/coins1/buy");
        PressTwice("BuyItemPanel/buy");
        screen.Tap("Shop/stones1/buy");
        PressTwice("BuyItemPanel/buy");
        Assert.Equal(((1500, 130), 5), (Purse, Profile.UserItemNum(ItemType.洗炼石)));
    }

    [Fact]
    public void A_first_payment_elsewhere_leaves_the_shop_at_its_top() {
        Hub.OnMonthCardClick((int)MonthCardLayout.Running);
        screen.Tap("MonthCardPanel/main");
        screen.Tap("MonthCardPanel/main");
        Checkout();
        screen.Wait(1);
        Assert.True(PackStore.HasPaid);
        Assert.Equal(1, Shop.list.VerticalPosition, tolerance: 0.001f);
    }

    [Fact]
    public void Energy_gets_dearer_and_its_ads_run_out() {
        AdsManager.RemoveAds(includeVideo: true);
        Profile.AddDiamond(449);
        foreach (string option in (string[])["forDiamonds", "forDiamonds", "forAd", "forAd", "forAd", "forAd"]) {
            screen.Tap("topBar/energy");
            PressTwice(option + "/buy");
        }
        Assert.Equal((199, 80), (Profile.DiamondValue, Energy.NowEnergy));
        screen.Tap("topBar/energy");
        Assert.False(screen.IsShown("forAd"));
        screen.Tap("forDiamonds/buy");
        Assert.Equal((199, MenuPage.Shop), (Profile.DiamondValue, MainUI.instance!.currentPageId));
    }

    [Fact]
    public void Over_a_run_the_shop_sells_diamonds_and_coins_while_the_game_stands_still() {
        screen.StartRun();
        screen.Wait(1);
        Ui.Push<ShopPanel>(UIPanelType.SHOP_PANEL)!.returnType = 2;
        screen.Tap("ShopPanel/diamonds2/buy");
        Checkout();
        screen.Tap("ShopPanel/coins2/buy");
        screen.Tap("BuyItemPanel/buy");
        screen.Wait(1);
        Assert.Equal(("700", "8000", 0), (screen.Read("ShopPanel/diamondPurse"), screen.Read("ShopPanel/coinPurse"), Time.Scale));
        screen.Tap("ShopPanel/close");
        Assert.IsNotType<ShopPanel>(Screen.Top);
    }

    [Fact]
    public void A_daily_pack_is_sold_out_until_tomorrow_and_cheap_only_on_the_first_day() {
        Hub.OnEveryDayGiftClick();
        Assert.Equal("$ 0.99", screen.Read("supply/buy"));
        screen.Tap("supply/buy");
        Checkout();
        Assert.Equal(["3|0|1000", "4|0|50", "2|7|20"], TakeBox());
        Assert.Equal((false, true), (screen.CanTap("supply/buy"), screen.CanTap("growth/buy")));
        screen.Tap("EveryDayGiftPanel/close");
        TestClock.Advance(TimeSpan.FromHours(12));
        Hub.OnEveryDayGiftClick();
        Assert.Equal("$ 1.49", screen.Read("supply/buy"));
    }

    [Fact]
    public void A_time_gift_unlocks_its_hero_and_ends_its_offer() {
        var clock = Hub.OpenOneTimeGift();
        TestClock.Advance(TimeSpan.FromMinutes(29.5));
        Hub.OnOpenTimeGift(GiftType.TimeElsaGift);
        Assert.Equal("- 50 %", screen.Read("discount"));
        Assert.Contains(":0h30m", screen.Read("Elsa/countdown"));
        screen.Tap("Elsa/buy");
        Checkout();
        Assert.Equal(["5|1004|1"], TakeBox());
        Assert.True(Profile.HaveRole(PlayerRole.Elsa) && GiftType.TimeElsaGift.IsBought());
        Assert.InRange(clock.DurationToMaxSeconds, 3590, 3600);
    }
}
