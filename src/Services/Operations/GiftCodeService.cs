using System.Globalization;

namespace Lanternwood.Services;

/// <summary>Redeems the codes of the offer "gift_codes". Requests name no player, so the game itself remembers what it has redeemed.</summary>
public sealed class GiftCodeService(ServiceContext context, OperationsApi api) : IService {
    private const string UsedKind = "used-code";

    public IEnumerable<Route> Routes => [
        api.Signed("topup_back.json", static r => r["AppName"] + r["DeviceTime"] + r["OrderNumber"] + r["Version"] + r["uId"], Redeem),
    ];

    private ServiceReply Redeem(ServiceRequest request) {
        string code = request["OrderNumber"];
        if (context.Offer("gift_codes")?[code] is not { } offer || offer["gift"] is not { } gift) {
            return OperationsApi.Reply(OperationsCode.UnknownGiftCode);
        }
        if ((string?)offer["until"] is { } lastDay && context.Clock().Date > DateTime.Parse(lastDay, CultureInfo.InvariantCulture)) {
            return OperationsApi.Reply(OperationsCode.Expired);
        }
        if ((string?)offer["channel"] is { } channel && !request["channel"].EndsWith("-" + channel, StringComparison.Ordinal)) {
            return OperationsApi.Reply(OperationsCode.OtherChannel);
        }
        if ((bool?)offer["single"] == true && !TryUseUp(code, request["sign"])) {
            return OperationsApi.Reply(OperationsCode.AlreadyClaimed, message: "该礼包已被领取");
        }
        string rules = gift.ToJsonString();
        string sign = api.Sign(request, request["AppName"] + request["DeviceTime"] + rules);
        return OperationsApi.Reply(OperationsCode.Success, new JsonObject { ["rulesData"] = rules, ["sign"] = sign });
    }

    /// <summary>False if another request has used it up. The same one comes again when its answer was lost.</summary>
    private bool TryUseUp(string code, string sign) {
        if (context.State.Read<string>(UsedKind, code) is { } usedBy) return usedBy == sign;
        context.State.Write(UsedKind, code, sign);
        return true;
    }
}
