namespace Lanternwood.Game;

/// <summary>The small shop that opens when the player runs short of something. It has no offers and no template yet.</summary>
public sealed class AlertPanel_MiniShop : BasePanel {
    public MiniShopPage page;

    public void Init(MiniShopPage type) => page = type;
}
