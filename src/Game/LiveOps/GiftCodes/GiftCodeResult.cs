namespace Lanternwood.Game;

/// <summary>What <see cref="GiftCodeManager.SendGiftCode"/> answers.</summary>
public sealed class GiftCodeResult {
    public const int NothingToGive = -2, UsedBefore = -3, TooShort = -4;

    /// <summary>One of the constants, or the backend's code.</summary>
    public int resultCode = CorvaneTracker.ActiveCodeResult.RequestFailed;
    public string giftName = "";
    public bool onceOnly;
    public List<PackOrder>? giftPurchaseOrders;
    public List<GiftItemInfo>? giftItems;
    public ToleranceJsonData giftJsonData;
    /// <summary>The backend's message.</summary>
    public string? giftTextData;
}
