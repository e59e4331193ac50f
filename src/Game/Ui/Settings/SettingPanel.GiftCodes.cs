using static Lanternwood.Game.CorvaneTracker.ActiveCodeResult;

namespace Lanternwood.Game;

// The way of a gift code from the redemption panel to the backend and into the player's bag.
partial class SettingPanel {
    /// <summary>Codes that were used, and the names of gifts that are given only once.</summary>
    private readonly AutoSaveHashSet<string> alreadyRestoredOrder = new("SP-ARO", []);

    /// <summary>The backend's code in its last answer.</summary>
    public static int lastGiftResultCode { get; private set; }

    /// <param name="onFinishedCallback">Gets a code of the backend's; a gift that gives nothing counts as refused.</param>
    public void OnRestorePurchaseOrUseGiftCode(string giftCode, Action<int> onFinishedCallback) {
        if (alreadyRestoredOrder.Value.Contains(giftCode)) {
            onFinishedCallback(AlreadyClaimed);
            return;
        }
        Ui.ShowLoading();
        SendGiftCode(giftCode, (isAccepted, order) => {
            Ui.CloseLoading();
            if (!isAccepted) onFinishedCallback(lastGiftResultCode);
            else if (order?.Take(alreadyRestoredOrder) is not { } rewards) onFinishedCallback(Refused);
            else Deliver(order, rewards, onFinishedCallback);
        });
    }

    /// <summary>An accepted code whose gift names nothing known comes without an order.</summary>
    public static void SendGiftCode(string giftCode, Action<bool, GiftOrder?> onResultCallback) => CorvaneTracker.SendActiveCode(giftCode, answer => {
        lastGiftResultCode = answer.resultCode;
        var gift = answer.jsonData;
        if (answer.resultCode != Redeemed) onResultCallback(false, null);
        else onResultCallback(true, gift["pay"].HasError ? ItemOrder.Of(giftCode, gift) : PackOrder.Of(giftCode, gift["pay"].AsString));
    });

    private void Deliver(GiftOrder order, List<BoxUnit> rewards, Action<int> onFinishedCallback) {
        PackStore.HasPaid = true;
        Ui.ShowTip("UI_飘分_兑换提示_3".ToText());
        onFinishedCallback(Redeemed);
        if (rewards.Count > 0) BoxOpenPanel.Open(rewards, BoxType.勇者宝箱);
        this.DelayCall(0, () => {
            EventTracker.TrackEvent("GiftCode", order.Report);
            this.SendEvent("RecoverBuy");
            this.SendEvent(PackStore.RefreshEvent);
        });
    }
}
