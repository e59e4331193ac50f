namespace Lanternwood.Game;

/// <summary>
/// Redeems a code: grants its packs and leaves its items to the caller. Conditions
/// ask it what it has delivered; the settings page keeps a list of its own.
/// </summary>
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
        var result = new GiftCodeResult {
            resultCode = answer.resultCode,
            giftJsonData = gift,
            giftTextData = answer.message,
            giftName = name,
            onceOnly = gift["once-only"].AsBool,
        };
        if (result.resultCode != CorvaneTracker.ActiveCodeResult.Redeemed) return result;
        bool isNewCode = hasDeliveredGiftCodes.AddAndSave(code);
        bool isNewName = name.Length == 0 || hasDeliveredGiftNames.AddAndSave(name);
        if (isNewCode && (isNewName || !result.onceOnly)) {
            result.giftPurchaseOrders = GrantPacks(code, Texts(gift["pay"]));
            result.giftItems = GiftItemInfo.CreateInfosWithItemJson(gift["item"]);
        }
        if (result.giftPurchaseOrders is null && result.giftItems is null) result.resultCode = GiftCodeResult.NothingToGive;
        else if (name.Length > 0)
            EventTracker.TrackEvent("GiftCode", new Dictionary<string, object> { ["Brief"] = name, ["Detail"] = $"{name}->{code}" });
        return result;
    }

    /// <summary>The orders that were granted; none if there is no such order.</summary>
    public static List<PackOrder>? GrantPacks(string code, List<string> packIds) {
        List<PackOrder> granted = [];
        List<BoxUnit> contents = [];
        foreach (string packId in packIds) {
            if (packId.Length == 0 || PackOrder.Of(code, packId) is not { CanBeHad: true } order) continue;
            contents.AddRange(order.Grant());
            granted.Add(order);
        }
        if (granted.Count == 0) return null;
        PackStore.HasPaid = true;
        if (contents.Count > 0) BoxOpenPanel.Open(contents, BoxType.勇者宝箱);
        VekExtend.SendEvent(null, PackStore.RefreshEvent);
        return granted;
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
