namespace Lanternwood.Game;

/// <summary>Asks before diamonds are changed into coins or reforge stones.</summary>
public sealed class BuyItemPanel : BasePanel {
    private static readonly Color tooDear = new(1, 0.25f, 0.22f);

    [Authored] public Text price = null!, num = null!, title = null!;
    [Authored] public Image icon = null!;
    /// <summary>By <see cref="ShopGoods"/>.</summary>
    [Authored] public List<Picture?> iconSprite = [];
    public ShopGoods type;
    private int cost, count;

    private static UserDataManager Profile => UserDataManager.instance;

    public void ShowPanel(int price, int num, ShopGoods type) {
        (cost, count, this.type) = (price, num, type);
        icon.Picture = iconSprite[(int)type];
        title.Value = "UI_金币兑换界面_标题".ToText();
        this.num.Value = $"{num}";
        this.price.Value = $"{price}";
        this.price.Color = Profile.DiamondValue < price ? tooDear : Color.White;
    }

    [Operation]
    public void BuyItem() {
        if (!IsOnTop || !Profile.AddDiamond(-cost, playAnim: true)) return;
        if (type == ShopGoods.Stones) {
            Profile.AddUserItem(ItemType.洗炼石, count, playAnim: true);
            Profile.AddBuyStoneCount();
            EventTracker.TrackEvent("BuyStone", $"{count}|{Profile.BuyStoneCount.Value}");
        }
        else {
            Profile.AddCoin(count, playAnim: true);
            Profile.AddBuyCoinCount();
            EventTracker.TrackEvent("BuyGold", $"{count}|{Profile.BuyCoinCount.Value}");
        }
        Close();
    }
}
