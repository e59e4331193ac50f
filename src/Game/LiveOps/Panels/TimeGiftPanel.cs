namespace Lanternwood.Game;

/// <summary>One offer of the time-gift chain. It has no template yet.</summary>
public sealed class TimeGiftPanel : BasePanel {
    public void Init(GiftType giftType) { }
}
