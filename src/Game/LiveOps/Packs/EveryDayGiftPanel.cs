namespace Lanternwood.Game;

/// <summary>Five packs that can each be bought once a day, and for less on the first day.</summary>
public sealed class EveryDayGiftPanel : BasePanel {
    public const string OpenedLog = "OpenEveryDayGift";

    /// <summary>In the order of their <see cref="GiftType"/>.</summary>
    private static readonly (DailyCounter Bought, string Entry, BoxType Box)[] offers = [
        (new("BuySupplyGift"), "Daily Pack 1", BoxType.免费宝箱),
        (new("BuyGropUpGift"), "Daily Pack 2-3", BoxType.勇者宝箱),
        (new("BuyAdvanceGift"), "Daily Pack 3-3", BoxType.免费宝箱),
        (new("BuyTicketGift"), "Daily Pack 4-3", BoxType.大师宝箱),
        (new("BuyStoneGift"), "Daily Pack 5-3", BoxType.免费宝箱),
    ];

    [Authored] public List<PackCard> cards = [];
    /// <summary>The sold-out marks, which take the place of the buttons.</summary>
    [Authored] public List<Node> gaoQingList = [];
    [Authored] public Text txt_title = null!, refreshTimeText = null!, coinNum = null!, diamonNum = null!;
    /// <summary>The first day's prices hold.</summary>
    public bool isOneDollar;

    public override void OnEnter() {
        base.OnEnter();
        DayImpression.LogTodayImpression(OpenedLog);
        isOneDollar = DayImpression.GetDaysSinceFirstImpression(OpenedLog) < 2;
        txt_title.Value = (isOneDollar ? "UI_首日礼包_界面标题" : "UI_每日礼包_界面标题").ToText();
        foreach (var (i, card) in cards.Index()) {
            card.Show(isOneDollar ? $"One Dollar {i + 1}" : offers[i].Entry, () => {
                PaySuccess(card.gift);
                TaskAndAchiveManager.AddBuyPackCount();
            });
        }
        OnFrame();
    }

    protected override void OnFrame() {
        var left = TimeSpan.FromMilliseconds(DayImpression.GetToTomorrowLeftMilliseconds());
        refreshTimeText.Value = "{0}h {1}m {2}s".ToText((int)left.TotalHours, left.Minutes, left.Seconds);
        coinNum.Value = $"{UserDataManager.instance.CoinValue}";
        diamonNum.Value = $"{UserDataManager.instance.DiamondValue}";
        RefrshEveryDayGift();
    }

    public void RefrshEveryDayGift() {
        for (int i = 0; i < offers.Length; i++) {
            gaoQingList[i].Active = offers[i].Bought.Value > 0;
            cards[i].buyBtn.Node.Active = !gaoQingList[i].Active;
        }
    }

    public void PaySuccess(GiftType everyDayGift) {
        var offer = offers[everyDayGift - GiftType.EveryDaySupplyGift];
        TaskAndAchiveManager.AddRechargeCount();
        offer.Bought.Add(1);
        BoxOpenPanel.Open(ShopPanel.GetGiftBoxList(everyDayGift), offer.Box);
        RefrshEveryDayGift();
        everyDayGift.MarkBought();
        PackStore.HasPaid = true;
        UserDataManager.instance.AddBuyDayGiftCount();
    }

    [Operation]
    public void OnCoinDiamandClick(ShopEntry type) {
        ExTools.ButtonSound("Sound/sound_btn");
        Close();
        MainUI.instance?.GoToShop(type);
    }
}
