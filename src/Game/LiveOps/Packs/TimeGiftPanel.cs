using System.Globalization;

namespace Lanternwood.Game;

/// <summary>One offer of the time-gift chain, with its discount and the time that is left.</summary>
public sealed class TimeGiftPanel : BasePanel {
    /// <summary>Seconds at the end of the clock's period in which nothing is offered.</summary>
    private const int ClosedSeconds = 3600;
    private const float RefreshInterval = 0.5f;

    [Authored] public Text time = null!, priceText = null!, oldPriceText = null!, titleText = null!, nameText = null!;
    [Authored] public Image imageGift = null!;
    /// <summary>The template's own, ten boxes, an epic piece, a legendary one.</summary>
    [Authored] public List<Picture?> sprites = [];
    [Authored] public Button desBtn = null!;
    public GiftType timeGift;
    /// <summary>The id of its price entry.</summary>
    public string payScene = "";
    private float lastTime = Time.Never;

    private static EnergyClock? Clock => ChapterSelect.instance?.timeGiftClock;
    /// <summary>Outside the chain Bobby's gift is always there.</summary>
    private bool IsTimed =>
        !GameManager.instance.isIOSAudit && (timeGift != GiftType.TimeBobbyGift || UserDataManager.instance.IsAddBoddyToTimeGift());

    public void Init(GiftType giftType) {
        timeGift = giftType;
        (payScene, int sprite, int count) = giftType switch {
            GiftType.TimeAlibabaGift => ("Time Pack 5", 0, 1),
            GiftType.TimeElsaGift => ("Time Pack 6-1", 0, 1),
            GiftType.TimeTenBoxGift => ("Time Pack 4-3", 1, 10),
            GiftType.TimeFourQualityGift => ("Time Pack 1-3", 2, 1),
            GiftType.TimeFiveQualityGift => ("Time Pack 2-3", 3, 1),
            _ => ("Time Pack 7", 0, 1),
        };
        imageGift.Picture = sprites[sprite];
        desBtn.Text = $"x {count}";
        desBtn.Interactable = giftType is not (GiftType.TimeFourQualityGift or GiftType.TimeFiveQualityGift);
        nameText.Value = $"UI_限时礼包_名称_{(int)giftType}".ToText();
        time.Node.Active = IsTimed && Clock is not null;
        ShowPrices();
        ShowTime();
    }

    private void ShowPrices() {
        if (PackInfo.Of(payScene) is not { } entry) return;
        priceText.Value = entry.PriceText;
        oldPriceText.Value = entry.OldPriceText;
        float discount = entry.oldPrice > 0 ? 1 - entry.price / entry.oldPrice : 0;
        titleText.Value = "- " + discount.ToString("0 %", CultureInfo.InvariantCulture);
    }

    protected override void OnFrame() {
        if (Time.Now - lastTime > RefreshInterval) ShowTime();
    }

    private void ShowTime() {
        lastTime = Time.Now;
        if (!IsTimed || Clock is null) return;
        var left = TimeSpan.FromMilliseconds(Clock.DurationToNextMilliseconds) - TimeSpan.FromSeconds(ClosedSeconds);
        if (left > TimeSpan.Zero) time.Value = $"{"UI_限时礼包_结束时间".ToText()}:{left.ToCountdown()}";
    }

    [Operation] public void Buy() => PackStore.Buy(PackInfo.Of(payScene), nameText.Value, BuySucceed);

    public void BuySucceed() {
        if (IsOnTop) Close();
        timeGift.MarkBought();
        PackStore.HasPaid = true;
        if (timeGift.UnlockedHero() is { } hero) {
            UserDataManager.instance.UnlockRole(hero);
            ShopPanel.PaySuccess(Packs.OfHero(hero));
        }
        else ShopPanel.OpenGift(timeGift);
        if (IsTimed && Clock is { DurationToMaxSeconds: > ClosedSeconds } clock) clock.TimeBoost(clock.DurationToMaxSeconds - ClosedSeconds);
        MainUI.instance?.CheckPopPanel();
    }

    [Operation]
    public void OnDesClick() {
        if (timeGift.UnlockedHero() is { } hero) SkillPropDesPanel.Show((int)hero.ExclusiveProp(), DescriptionType.Prop);
        else SkillPropDesPanel.Show("UI_商店宝箱_名称_大师10".ToText(), "UI_商店宝箱_说明_大师10".ToText(ShopBox.ClassRange));
    }

    [Operation] public void ClosePanel() => CloseAndContinue();
}
