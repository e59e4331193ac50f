namespace Lanternwood.Game;

/// <summary>
/// The client of the maker's operations backend. It redeems gift codes; and where an attribution service runs, which none does on
/// the desktop, it registers the install and uploads tracking messages.
/// </summary>
public static partial class CorvaneTracker {
    private const string DefaultAddress = "https://operations.lanternwood.example/Zq_Operate_Data/";
    private const string platformName = SDKSettingsInfo.Platform;
    private const int SuccessCode = 0;

    private static readonly AutoSaveValue<string> corvaneId = new("_CT_UID", "");
    private static HttpSender? httpSender;

    public static bool IsReg => corvaneId.Value.Length > 0;
    /// <summary>Decided once, at the set-up. Gift codes do not depend on it.</summary>
    public static bool EnableTracker { get; private set; }
    public static string PlatformChannelTypeID => SDKManager.SDKSettings.AppIDWithPlatformChannel;

    private static string appName {
        get {
            string name = $"{SDKManager.SDKSettings.AppID}-{platformName}";
            string channel = SDKManager.GetPlatformChannel();
            return channel is "" or SDKSettingsInfo.DefaultChannel ? name : $"{name}-{channel}";
        }
    }

    private static HttpSender Backend => httpSender ??= new HttpSender(ServiceSettings.Address("Operations", DefaultAddress));
    private static string DeviceTime => $"{WebTime.NowUnixMilliseconds}";

    public static void Init() {
        if (EnableTracker || !EventTracker.IsAFConversionDataAvailable()) return;
        EnableTracker = true;
        PerFrameCallbacker.PerFrameEvent += Update;
        PostLogin();
        if (IsReg) VekExtend.DelayCall(null, 0, SendSomeSavedData);
        EventTracker.OnAFReceiveConversionDataEvent += OnConversionData;
    }

    public static void ReloadNeededSave() {
        corvaneId.Reload("");
        lastSendCount = leftSendCount = 0;
        isInContinueSend = isInSingleSend = false;
        CorvaneRequestSaver.ReloadNeededSave();
    }

    /// <summary>
    /// Signs <paramref name="orArgs"/>, else the message's values in the order of their keys. MD5 with no secret but three positions
    /// is weak; the backend demands this form.
    /// </summary>
    public static string GetSign(IReadOnlyDictionary<string, string>? message, string? orArgs = null, string? deviceTime = null) {
        string text = orArgs
            ?? string.Concat(message!.OrderBy(static field => field.Key, StringComparer.Ordinal).Select(static field => field.Value));
        string digits = (deviceTime ?? message!["DeviceTime"]).PadLeft(3, '0')[^3..];
        string[] positions = ServiceSettings.Key("SignPositions").Split('|');
        string name = appName;
        for (int i = 0; i < digits.Length; i++) {
            char picked = name[Math.Min(digits[i] - '0', name.Length - 1)];
            int position = positions.ElementAtOrDefault(i).TryParseTo<int>();
            // The first position counts from the start, the others from the end.
            int index = i == 0 ? position : text.Length - position;
            text = text.Insert(Math.Clamp(index, 0, text.Length), picked.ToString());
        }
        return VekUtils.GetMD5(text);
    }

    /// <summary>Reads the envelope that all the maker's servers reply in.</summary>
    public static CorvaneHttpResponse ConvertToCorvaneHttpResponse(HttpResponse response, int specSuccessCode) {
        var reply = new CorvaneHttpResponse { specSuccessCode = specSuccessCode };
        if (response.IsAnyError) {
            reply.IsHttpError = true;
            reply.resultCode = response.ResponseCode == 0 ? CorvaneHttpResponse.NoAnswer : (int)response.ResponseCode;
            reply.errorMessage = response.ErrorMessage;
            return reply;
        }
        var document = new ToleranceJsonData(Json.Parse(response.Text));
        if (document.HasError) {
            reply.resultCode = CorvaneHttpResponse.NotJson;
            // Without the text itself: this message is passed on to analytics.
            reply.errorMessage = "Can not parse json from the reply";
            return reply;
        }
        reply.resultCode = int.TryParse(document["resultCode"].AsString, out int code) ? code : CorvaneHttpResponse.NoResultCode;
        reply.data = document["data"];
        reply.errorMessage = document["resultMessage"].AsString;
        return reply;
    }

    /// <summary>Asks for the ad rules and answers with the reply's message; with none while the install is not registered.</summary>
    public static void SendToGetAdsRules(Action<string?> onResultMessage) {
        if (!MayUpload) {
            onResultMessage(null);
            return;
        }
        PostQuery("ad_rules.json", SignedUserFields(), TimeoutSeconds, reply => onResultMessage(reply.errorMessage));
    }

    private static Dictionary<string, string> SignedUserFields() {
        string time = DeviceTime;
        return new() {
            ["uId"] = corvaneId.Value,
            ["AppName"] = appName,
            ["DeviceTime"] = time,
            ["sign"] = GetSign(null, appName + time + corvaneId.Value, time),
        };
    }

    private static void PostForm(string switcher, Dictionary<string, string> form, Action<CorvaneHttpResponse> onReply) =>
        Backend.HttpPost(null, switcher, form, response => onReply(ConvertToCorvaneHttpResponse(response, SuccessCode)), TimeoutSeconds);

    private static void PostQuery(string switcher, Dictionary<string, string> fields, int timeoutSeconds, Action<CorvaneHttpResponse> onReply) {
        string query = HttpSender.HttpArgsJoin(fields.Select(static field => KeyValuePair.Create(field.Key, Uri.EscapeDataString(field.Value))));
        Backend.HttpPost(null, switcher, query, response => onReply(ConvertToCorvaneHttpResponse(response, SuccessCode)), timeoutSeconds);
    }
}
