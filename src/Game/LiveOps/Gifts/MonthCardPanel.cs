namespace Lanternwood.Game;

/// <summary>Sells the month card and hands out its daily award.</summary>
public sealed class MonthCardPanel : BasePanel {
    private const int EndingDays = 10;

    [Authored] public Node activationGoods = null!, dailyGoods = null!;
    /// <summary>The main button, and the one that takes its place in the last days.</summary>
    [Authored] public Button btn_buyOrGet = null!, btn_get = null!;
    /// <summary>Claimable, claimed.</summary>
    [Authored] public List<Picture?> btn_sprites = [];
    /// <summary>The faces of the main button.</summary>
    [Authored] public Node go_get = null!, go_normalSale = null!, go_promotion = null!;
    [Authored] public Text txt_get = null!, normalPrice = null!, promotionPrice = null!, formerPrice = null!;
    [Authored] public Node goRemainingDay = null!;
    public MonthCardLayout type;
    public int showType, remainingday;
    public bool isGetEveryDayAward = true;

    private static MonthCardVIPManager Card => MonthCardVIPManager.instance;
    private static PackInfo? Entry => PackInfo.Of(GameManager.instance.IsVIPPromotion() ? "VIP Pack 2" : "VIP Pack");

    /// <param name="type">A <see cref="MonthCardLayout"/>.</param>
    public void Init(int type, int showType) {
        this.showType = showType;
        remainingday = Card.MonthCardRemainingDay();
        this.type = (MonthCardLayout)type != MonthCardLayout.ByDaysLeft ? (MonthCardLayout)type : remainingday switch {
            <= 0 => MonthCardLayout.ForSale,
            <= EndingDays => MonthCardLayout.Ending,
            _ => MonthCardLayout.Running,
        };
        bool isForSale = this.type == MonthCardLayout.ForSale;
        RewardIcon.Fill(activationGoods, MonthCardVIPManager.ActivationAward.Looks);
        RewardIcon.Fill(dailyGoods, MonthCardVIPManager.DailyAward.Looks);
        goRemainingDay.Active = !isForSale;
        goRemainingDay.GetBelow<Text>(inactive: true)!.Value = "UI_VIP月卡_剩余天数".ToText(remainingday);
        ShowPrice(isForSale);
        ShowButtons(isForSale);
    }

    private void ShowPrice(bool isForSale) {
        go_promotion.Active = isForSale && GameManager.instance.IsVIPPromotion();
        go_normalSale.Active = isForSale && !go_promotion.Active;
        normalPrice.Value = Entry?.PriceText ?? "";
        promotionPrice.Value = normalPrice.Value;
        formerPrice.Value = Entry?.OldPriceText ?? "";
    }

    private void ShowButtons(bool isForSale) {
        isGetEveryDayAward = !isForSale && !Card.IsCanGetEveryDayAward();
        go_get.Active = !isForSale;
        txt_get.Value = "UI_VIP月卡_领取奖励".ToText();
        btn_get.Node.Active = type == MonthCardLayout.Ending;
        btn_buyOrGet.Node.Active = !btn_get.Node.Active;
        foreach (var button in (Button[])[btn_buyOrGet, btn_get]) {
            button.Interactable = !isGetEveryDayAward;
            button.Get<Image>()!.Picture = btn_sprites[isGetEveryDayAward ? 1 : 0];
        }
    }

    [Operation]
    public void OnBuyOrGetClick() {
        if (type != MonthCardLayout.ForSale) OnGetEveryAward();
        else this.OneWedTimeConfirm(() => PackStore.Buy(Entry, "UI_VIP月卡_标题".ToText(), OnBought));
    }

    private void OnBought() {
        TaskAndAchiveManager.AddRechargeCount();
        Card.AddMonthCardVip(MonthCardVIPManager.CardDays, showType);
        PackStore.Confirm();
        Init((int)MonthCardLayout.ByDaysLeft, showType);
    }

    [Operation]
    public void OnGetEveryAward() {
        ExTools.ButtonSound("Sound/sound_btn");
        this.OneWedTimeConfirm(GetEveryDayReward);
    }

    public void GetEveryDayReward() {
        if (!Card.IsMonthCardVip() || !Card.IsCanGetEveryDayAward()) {
            Init((int)MonthCardLayout.ByDaysLeft, showType);
            return;
        }
        Card.AddGetEveryDayAwardCount(1);
        MonthCardVIPManager.DailyAward.Grant(playAnim: showType == MonthCardVIPManager.Animated);
        ExitClose();
    }

    public override void Dismiss() {
        MainUI.instance?.isMonthCardPutOff = true;
        ExitClose();
    }

    public void ExitClose() => CloseAndContinue();
}
