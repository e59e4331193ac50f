namespace Lanternwood.Game;

/// <summary>
/// Registers an account at the maker's user-data server and announces what that counts: start days, ads, clicks, ratings.
/// It needs an e-mail address, which no login of this game gives, so in play it sends nothing.
/// </summary>
public static class CorvaneLogin {
    private const string DefaultAddress = "https://users.lanternwood.example/user_data_server/";
    private const int TimeoutSeconds = 8, Registered = 1, RegisteredBefore = 10031;

    private static readonly AutoSaveValue<bool> m_isNewUserLogin = new("DC_KEY_LOGIN");
    private static readonly AutoSaveValue<string> m_account = new("DC_KEY_ACCOUNT", "");
    private static readonly AutoSaveValue<int> m_channelType = new("DC_KEY_CHANNEL_TYPE");
    private static HttpSender? httpSender;
    /// <summary>A registration is on its way.</summary>
    private static bool m_isInLogin;

    public static bool IsKeyAvailable => m_tokenKey is not null;

    private static string? m_tokenKey => SDKManager.SDKSettings.CorvaneLogin is [var key, _, ..] ? key : null;
    private static string m_tokenValue => SDKManager.SDKSettings.CorvaneLogin.ElementAtOrDefault(1) ?? "";
    private static HttpSender Server => httpSender ??= new HttpSender(ServiceSettings.Address("UserData", DefaultAddress));

    public static void Init() => ReloadNeededSave();

    public static void ReloadNeededSave() {
        m_isNewUserLogin.Reload(defaultValue: false);
        m_account.Reload("");
        m_channelType.Reload(0);
        if (!IsKeyAvailable || IsNewUserLogin() || !FacebookLogin.IsEmailAvailable || FacebookLogin.Email is not { } email) return;
        SendNewUser(new CorvaneLoginNewUserArgs(email));
        Consent.WhenGiven(() => CorvaneTracker.PostOtherLogin("Facebook", email));
    }

    /// <summary>The account is registered.</summary>
    public static bool IsNewUserLogin() => m_isNewUserLogin.Value;

    public static void SendNewUser(CorvaneLoginNewUserArgs args) {
        if (!IsKeyAvailable || m_isInLogin || IsNewUserLogin()) return;
        m_isInLogin = true;
        SendMessage("setBaseData.json", args.GetArgsMap(), result => {
            m_isInLogin = false;
            if (result.resultCode is not (Registered or RegisteredBefore)) return;
            m_isNewUserLogin.Value = true;
            m_account.Value = args.account;
            m_channelType.Value = (int)args.type;
            SendDailyLogin();
        });
    }

    public static void SendDailyLogin() => Announce("login.json");
    public static void SendInitiativeAdsCount() => Announce("updateAdInitiativeNum.json");
    public static void SendClickAdsCount() => Announce("updateClickNum.json");
    public static void SendRateUs() => Announce("updateIsEvaluation.json");

    /// <summary>Adds the credentials and the registered account to the fields, and posts them once the player has consented.</summary>
    public static void SendMessage(string switcher, Dictionary<string, string>? argsMap, Action<CorvaneLoginResult>? onResultCallback) {
        var form = new Dictionary<string, string>(argsMap ?? []) { ["key"] = m_tokenKey ?? "", ["keyvalue"] = m_tokenValue };
        if (IsNewUserLogin()) {
            form["account"] = m_account.Value;
            form["type"] = $"{m_channelType.Value}";
        }
        Consent.WhenGiven(() => Server.HttpPost(null, switcher, form,
            response => onResultCallback?.Invoke(CorvaneLoginResult.Read(response)), TimeoutSeconds));
    }

    private static void Announce(string switcher) {
        if (IsNewUserLogin() && IsKeyAvailable) SendMessage(switcher, argsMap: null, onResultCallback: null);
    }
}
