namespace Lanternwood.Game;

// The attribution service tells which campaign brought this install; the backend takes that and answers with the user id.
partial class CorvaneTracker {
    private const int RegisterAttempts = 6, RegisterPauseSeconds = 20;

    private static string? conversionData;

    private static void OnConversionData(string data) {
        conversionData = data;
        if (!IsReg) VekExtend.DelayCall(null, 0, static () => Consent.WhenGiven(SendRegister));
    }

    private static void SendRegister() {
        ToleranceJsonData conversion = Json.Parse(conversionData);
        if (IsReg || !conversion.IsMap) return;
        var form = RegisterForm(conversion);
        float countdown = 0;
        int attempts = 0;
        bool isInRequest = false;
        PerFrameCallbacker.Instance.Schedule("CT_ContinueSendReg", _ => {
            if (IsReg) return false;
            if (isInRequest) return true;
            countdown -= VekUtils.PerFrameDeltaTime;
            if (countdown > 0) return true;
            isInRequest = true;
            countdown = RegisterPauseSeconds;
            attempts++;
            PostForm("register.json", form, reply => {
                isInRequest = false;
                OnRegisterReply(reply);
            });
            return attempts < RegisterAttempts;
        });
    }

    private static Dictionary<string, string> RegisterForm(ToleranceJsonData conversion) {
        bool isOrganic = Value("af_status").Equals("ORGANIC", StringComparison.OrdinalIgnoreCase);
        var form = new Dictionary<string, string> {
            ["Ad"] = Value("af_ad", "adgroup"),
            ["AdID"] = Value("ad_id", "adgroup_id"),
            ["Adset"] = Value("adset"),
            ["AdsetID"] = Value("adset_id"),
            ["AppName"] = appName,
            ["AppVersion"] = Device.Version,
            ["Campaign"] = Value("campaign"),
            ["CampaignID"] = Value("campaign_id"),
            ["Channel"] = Value("af_channel"),
            ["CountryCode"] = SDKManager.GetCountryShortName(),
            ["DeviceTime"] = DeviceTime,
            ["DeviceType"] = VekUserInfo.DeviceModel,
            ["InstallTime"] = Value("install_time"),
            ["Language"] = Device.Language,
            ["MediaSource"] = Value("media_source"),
            ["OSVersion"] = VekUserInfo.DeviceSystemName,
            ["Platform"] = platformName,
            // A desktop's network is always a local one.
            ["WIFI"] = Device.Online() ? "1" : "0",
            ["eId"] = isOrganic ? SDKManager.GetSavedDeviceID() : SDKManager.GetSavedAFID(),
        };
        form["sign"] = GetSign(form);
        return form;

        string Value(params string[] keys) =>
            keys.Select(key => conversion[key].AsString).FirstOrDefault(static value => value is not ("" or "null"), "");
    }

    private static void OnRegisterReply(CorvaneHttpResponse reply) {
        string userId = reply.data["uId"].AsString;
        if (reply.IsAnyError || userId.Length == 0) {
            PrintLog(reply.IsAnyError
                ? $"Register error by code {reply.resultCode}, {reply.errorMessage}"
                : "Register error by response no user id!");
            TrackSendError("Register", reply);
            return;
        }
        if (!IsReg) corvaneId.Value = userId;
        StartCycle();
    }
}
