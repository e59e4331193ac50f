namespace Lanternwood.Game;

/// <summary>The desktop's checkout. It names the pack and says that no money is taken; yes grants the pack.</summary>
[Order(FrameOrder)]
public sealed class ChannelPurchase : ChannelOverlay {
    [Authored] public Text packName = null!, price = null!;

    public void Init(string name, string priceText) {
        packName.Value = name;
        price.Value = string.Format("UI_渠道支付_标价".ToText(), priceText);
    }
}
