namespace Lanternwood.Game;

partial class CorvaneTracker {
    private const string NoUser = "None", ClaimedMessage = "已被领取";
    private const int GiftCodeTimeoutSeconds = 20, BackendExpired = 10131, BackendOtherChannel = 10132;

    /// <summary>Before a code: the key of the time at which it was sent, until its gift is saved.</summary>
    private const string UnansweredKey = "_CT_UGC ";

    /// <param name="message">The gift as JSON text; only on success, like the request's <paramref name="timestamp"/>.</param>
    public readonly record struct ActiveCodeResult(int resultCode, string? message = null,
        ToleranceJsonData jsonData = default, string? timestamp = null) {
        public const int RequestFailed = -1, Redeemed = 0, Refused = 1, WrongSign = 2, Expired = 3, AlreadyClaimed = 4, OtherChannel = 5;
    }

    /// <summary>Redeems a gift code and answers once. The backend wants the code in the address, of which the log only gets the path.</summary>
    public static void SendActiveCode(string activeCode, Action<ActiveCodeResult> onResponseCallback) {
        // The backend may have spent the code although its answer was lost, or the game was closed before the gift was on the disk. With
        // the same time it gets the same request once more.
        string time = DeviceSecrets.GetOrCreate(UnansweredKey + activeCode, static () => DeviceTime);
        if (!DeviceSecrets.Flush()) {
            onResponseCallback(new(ActiveCodeResult.RequestFailed));
            return;
        }
        string major = $"{HotFix.LocalVersion.LeftVersionNumber}";
        var fields = new Dictionary<string, string> {
            ["uId"] = NoUser,
            ["AppName"] = appName,
            ["channel"] = PlatformChannelTypeID,
            ["DeviceTime"] = time,
            ["OrderNumber"] = activeCode,
            ["Version"] = major,
            ["sign"] = GetSign(null, appName + time + activeCode + major + NoUser, time),
        };
        PostQuery("topup_back.json", fields, GiftCodeTimeoutSeconds, reply => {
            onResponseCallback(ReadGift(reply, time));
            if (!reply.IsHttpError) VekExtend.DelayCall(null, 0, () => ForgetOnceSaved(UnansweredKey + activeCode));
        });
    }

    /// <summary>On a full disk that takes until there is room again.</summary>
    private static void ForgetOnceSaved(string key) => PerFrameCallbacker.Instance.Schedule(key, _ => {
        if (!DataCoder.IsAllWritten) return true;
        DeviceSecrets.Delete(key);
        return false;
    });

    private static ActiveCodeResult ReadGift(CorvaneHttpResponse reply, string time) {
        if (reply.IsHttpError) return new(ActiveCodeResult.RequestFailed);
        string rules = reply.data["rulesData"].AsString;
        ToleranceJsonData gift = Json.Parse(rules);
        if (reply.IsAnyError || rules.Length == 0) return new(RefusalOf(reply), jsonData: gift);
        if (reply.data["sign"].AsString != GetSign(null, appName + time + rules, time)) return new(ActiveCodeResult.WrongSign, jsonData: gift);
        return new(ActiveCodeResult.Redeemed, rules, gift, time);
    }

    private static int RefusalOf(CorvaneHttpResponse reply) => reply.resultCode switch {
        _ when reply.errorMessage.Contains(ClaimedMessage) => ActiveCodeResult.AlreadyClaimed,
        BackendExpired => ActiveCodeResult.Expired,
        BackendOtherChannel => ActiveCodeResult.OtherChannel,
        _ => ActiveCodeResult.Refused,
    };
}
