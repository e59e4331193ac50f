namespace Lanternwood.Game;

/// <summary>The card of one of the server's packs.</summary>
public sealed class Activity : Component {
    private const int NarrowItems = 2;
    private const float SmallItem = 0.8f;

    [Authored] public Image img_activity = null!;
    /// <summary>The usual picture; then those of the red hood, Alice, Ali Baba, Elsa and Bobby.</summary>
    [Authored] public List<Picture?> activitySprites = [];
    [Authored] public Text txt_activityName = null!, txt_activityDesc = null!, txt_time = null!, txt_oriPrice = null!, txt_price = null!;
    /// <summary>The wide ground for more than two items.</summary>
    [Authored] public Node go_plusBg = null!;
    [Authored] public Node itemParent = null!;
    [Authored] public Button btn_buy = null!;
    public ActivtyData activityData = null!;
    private long shownSeconds = long.MinValue;

    public void Init(ActivtyData pack) {
        activityData = pack;
        go_plusBg.Active = pack.items.Count > NarrowItems;
        // A long row shrinks further, so that it stays on the card.
        itemParent.LocalScale = new(go_plusBg.Active ? MathF.Min(SmallItem, 4f / pack.items.Count) : 1);
        foreach (var item in pack.items) Templates.Load("PanelPrefab/TimeGiftPanel/item")!.Make(itemParent).Get<CloudItem>()!.Init(item);
        var kinds = pack.items.Select(PictureKind).Where(static kind => kind > 0).Distinct().ToList();
        img_activity.Picture = activitySprites[kinds is [var only] ? only : 0];
        txt_activityName.Value = pack.title;
        txt_activityDesc.Value = pack.activityinfo;
        var entry = pack.PriceEntry;
        txt_price.Value = entry.PriceText;
        txt_oriPrice.Value = entry.OldPriceText;
        txt_oriPrice.Node.Active = entry.oldPrice > entry.price;
        RefreshTime();
    }

    private static int PictureKind(ActivityItemData item) => item.iteminfo switch {
        "51003" => 1,
        "70111" or "51001" => 2,
        "70112" or "51002" => 3,
        "70113" or "51004" => 4,
        "70114" or "51005" => 5,
        _ => 0,
    };

    protected override void OnFrame() => RefreshTime();

    public void RefreshTime() {
        long seconds = Math.Clamp(activityData.endtime - WebTime.NowUnixSeconds, 0, int.MaxValue);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        btn_buy.Node.Active = seconds > 0;
        var left = TimeSpan.FromSeconds(seconds);
        string time = left.TotalDays > 1 ? "{0}d{1}h{2}m{3}s".ToText(left.Days, left.Hours, left.Minutes, left.Seconds) : left.ToCountdown();
        txt_time.Value = seconds > 0 ? $"{"UI_限时礼包_结束时间".ToText()}:{time}" : "UI_云控礼包_活动已结束".ToText();
    }

    [Operation]
    public void ClickBuyBtn() {
        var pack = activityData;
        this.SendEvent(CloudControlGiftPanel.CloseEvent);
        PackStore.Buy(pack.PriceEntry, pack.title, () => Grant(pack));
    }

    private static void Grant(ActivtyData pack) {
        TaskAndAchiveManager.AddRechargeCount();
        BoxOpenPanel.Open(pack.DrawContents(), BoxType.大师宝箱);
        PackStore.Confirm();
        TaskAndAchiveManager.AddBuyPackCount();
        ActivityManager.RefreshByLocal();
    }
}
