namespace Lanternwood.Game;

/// <summary>Buys packs through the channel, one at a time.</summary>
public static class PackStore {
    /// <summary>Every shop in the scene shows its offers anew.</summary>
    public const string RefreshEvent = "RefrshShopPanel";
    private const string PaidKey = "HavePayAction";

    private static bool isBuying;

    /// <summary>The player has bought a pack or redeemed a code.</summary>
    public static bool HasPaid {
        get => DataCoder.LoadValue<bool>(PaidKey);
        set => DataCoder.SaveValue(PaidKey, value);
    }

    public static int PurchaseCount(string packId) => VekUserInfo.Payments.Count(payment => payment.billingPoint == packId);

    /// <summary>The purchase is recorded before <paramref name="grant"/> runs. Without an entry nothing is asked for.</summary>
    public static void Buy(PackInfo? entry, string shownName, Action grant) {
        if (isBuying) return;
        if (entry is null) {
            Log.Error($"'{shownName}' has no price entry");
            return;
        }
        isBuying = true;
        ExTools.ButtonSound("Sound/sound_btn");
        VekChannelManager.Pay(entry.IdStr, shownName, entry.PriceText, (result, _) => {
            isBuying = false;
            if (result != 0) {
                UIManager.Instance.ShowTip("UI_支付_失败".ToText());
                return;
            }
            VekUserInfo.RecordPayment(entry.price, entry.IdStr, (int)entry.kind);
            grant();
        });
    }

    /// <summary>What follows every grant of something bought.</summary>
    public static void Confirm() {
        HasPaid = true;
        VekExtend.SendEvent(null, RefreshEvent);
        UIManager.Instance.ShowTip("UI_支付_成功".ToText());
    }
}
