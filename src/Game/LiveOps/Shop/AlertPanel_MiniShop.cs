namespace Lanternwood.Game;

/// <summary>One section of the shop, for a player who has run short of something.</summary>
public sealed class AlertPanel_MiniShop : BasePanel {
    /// <summary>Height of the sheet with two rows of offers, and with one.</summary>
    private const float TallSheet = 680, LowSheet = 400;

    [Authored] public Node go_diamond = null!, go_coin = null!, go_stone = null!;
    [Authored] public Text txt_title = null!;
    public MiniShopPage page;

    public static void Open(MiniShopPage page) => UIManager.Instance.Push<AlertPanel_MiniShop>(UIPanelType.AlertPanel_MiniShop)?.Init(page);

    public void Init(MiniShopPage type) {
        page = type;
        go_diamond.Active = type == MiniShopPage.Diamonds;
        go_coin.Active = type == MiniShopPage.Coins;
        go_stone.Active = type == MiniShopPage.Stones;
        mainGO.Rect!.Size = mainGO.Rect.Size with { Y = go_diamond.Active ? TallSheet : LowSheet };
        txt_title.Value = type switch {
            MiniShopPage.Diamonds => "UI_商店界面_钻石".ToText(),
            MiniShopPage.Coins => "UI_商店界面_金币".ToText(),
            MiniShopPage.Stones => "UI_商店界面_神石".ToText(),
            _ => txt_title.Value,
        };
    }
}
