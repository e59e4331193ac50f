namespace Lanternwood.Game;

/// <summary>Coins or stones for diamonds, in the shop and in the small shop.</summary>
public sealed class GoodsOffer : Component {
    [Authored] public ShopGoods goods;

    [Operation]
    public void Buy() {
        if (goods == ShopGoods.Coins) ShopPanel.ShopBuyCoin(Node);
        else ShopPanel.ShopBuyStone(Node);
    }
}
