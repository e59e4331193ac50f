namespace Lanternwood.Game;

/// <summary>Redeems a code and leaves the granting to its caller. Conditions ask it what it has delivered; the settings page keeps a list of its own.</summary>
public static class GiftCodeManager {
    public const int MinLength = 5;

    private static readonly AutoSaveHashSet<string> hasDeliveredGiftNames = new("_GCM_HDGN", []), hasDeliveredGiftCodes = new("_GCM_HDGC", []);

    public static bool IsGiftCodeUsed(string giftCode) => hasDeliveredGiftCodes.Value.Contains(giftCode);
    public static bool IsGiftCodeNameUsed(string giftCodeName) => hasDeliveredGiftNames.Value.Contains(giftCodeName);

    public static void ReloadNeededSave() {
        hasDeliveredGiftNames.Reload([]);
        hasDeliveredGiftCodes.Reload([]);
    }

    public static void SendGiftCode(string giftCode, Action<GiftCodeResult> onResult) {
        if (giftCode.Length < MinLength) onResult(new() { resultCode = GiftCodeResult.TooShort });
        else if (IsGiftCodeUsed(giftCode)) onResult(new() { resultCode = GiftCodeResult.UsedBefore });
        else CorvaneTracker.SendActiveCode(giftCode, answer => onResult(Deliver(giftCode, answer)));
    }

    private static GiftCodeResult Deliver(string code, CorvaneTracker.ActiveCodeResult answer) {
        var gift = answer.jsonData;
        string name = gift["name"].AsString;
        var result = new GiftCodeResult { resultCode = answer.resultCode, giftJsonData = gift, giftTextData = answer.message, giftName = name, onceOnly = gift["once-only"].AsBool };
        if (result.resultCode != CorvaneTracker.ActiveCodeResult.Redeemed) return result;
        bool isNewCode = hasDeliveredGiftCodes.AddAndSave(code);
        bool isNewName = name.Length == 0 || hasDeliveredGiftNames.AddAndSave(name);
        if (isNewCode && (isNewName || !result.onceOnly)) {
            List<PackOrder> orders = [.. Texts(gift["pay"]).Select(packId => PackOrder.Of(code, packId)).OfType<PackOrder>()];
            result.giftPurchaseOrders = orders.Count > 0 ? orders : null;
            result.giftItems = GiftItemInfo.CreateInfosWithItemJson(gift["item"]);
        }
        if (result.giftPurchaseOrders is null && result.giftItems is null) result.resultCode = GiftCodeResult.NothingToGive;
        else if (name.Length > 0) EventTracker.TrackEvent("GiftCode", new Dictionary<string, object> { ["Brief"] = name, ["Detail"] = $"{name}->{code}" });
        return result;
    }

    /// <summary>The texts of an array, or the one text.</summary>
    internal static List<string> Texts(ToleranceJsonData json) {
        List<string> texts = json.IsValue ? [json.AsString] : [];
        json.ForEachInArray((_, entry) => {
            texts.Add(entry.AsString);
            return true;
        });
        return texts;
    }
}
