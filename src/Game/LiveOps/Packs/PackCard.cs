namespace Lanternwood.Game;

/// <summary>Shows one fixed pack with its contents and its price. Its panel says what a press on the price does.</summary>
public sealed class PackCard : Component {
    [Authored] public GiftType gift;
    [Authored] public Text txt_name = null!, txt_description = null!;
    [Authored] public Node goods = null!;
    [Authored] public Button buyBtn = null!;

    private PackInfo? entry;
    private Action? grant;

    public void Show(string priceEntry, Action grant) {
        entry = PackInfo.Of(priceEntry);
        this.grant = grant;
        buyBtn.Node.Active = entry is not null;
        buyBtn.Text = entry?.PriceText ?? "";
        RewardIcon.Fill(goods, gift.Contents().Select(static item => item.Look));
    }

    [Operation] public void Buy() => PackStore.Buy(entry, txt_name.Value, grant!);
}
