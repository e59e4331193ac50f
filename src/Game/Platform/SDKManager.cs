namespace Lanternwood.Game;

/// <summary>The game's bridge to the system it runs on, and the facts about device and channel that everyone else reads.</summary>
public static class SDKManager {
    internal const string PermissionsResultEvent = "OnRequestCommonAdsPermissionsResult";
    private const string AttributionIdKey = "_SDKM_DI", DeviceIdKey = "_SDKM_SDI";

    private static readonly AutoSaveValue<bool> shakeDeviceActive = new("_SDKM_SDA", defaultValue: true);
    private static readonly AutoSaveValue<bool> hasRateUs = new("_SDKM_HRU"), hasDealUserAgreement = new("_SDKM_DUA");
    private static SDKSettingsInfo? settings;

    public static SDKSettingsInfo SDKSettings => settings ??= SDKSettingsInfo.Load();

    public static bool ShakeDeviceActive {
        get => shakeDeviceActive.Value;
        set => shakeDeviceActive.Value = value;
    }

    public static bool HasRateUs => hasRateUs.Value;

    public static void Init() {
        _ = GetSavedDeviceID();
        _ = SDKSettings;
        WebTime.NormalWebTimeSite();
        WebTime.RequestWebTime();
    }

    public static void ReloadNeededSave() {
        shakeDeviceActive.Reload(defaultValue: true);
        hasRateUs.Reload(defaultValue: false);
        hasDealUserAgreement.Reload(defaultValue: false);
    }

    public static string GetCountryShortName() => Device.Region;
    public static bool IsInland() => GetCountryShortName() == "CN";
    public static bool IsNetworkAvailable() => Device.Online();

    public static string GetPlatformChannel() =>
        FirstNotEmpty(GetPlatformResStringChannel(), SDKSettings.defaultChannel, SDKSettingsInfo.DefaultChannel);
    public static string GetPlatformChannelID() =>
        FirstNotEmpty(GetPlatformResStringChannelID(), SDKSettings.defaultChannelID, SDKSettingsInfo.DefaultChannelID);
    public static string GetPlatformResStringChannel() => ServiceSettings.Channel("Name");
    public static string GetPlatformResStringChannelID() => ServiceSettings.Channel("Id");
    public static string GetPlatformResStringUserArgs() => ServiceSettings.Channel("UserArgs");
    public static string GetPlatformSettingsString() => ServiceSettings.Channel("Settings");
    /// <summary>None unless the settings text is a JSON object.</summary>
    public static ToleranceJsonData? GetPlatformSettingsJson() {
        var document = new ToleranceJsonData(Json.Parse(GetPlatformSettingsString()));
        return document.IsMap ? document : default(ToleranceJsonData?);
    }

    public static bool IsPlatformAndroid() => true;
    public static bool IsPlatformIOS(bool includeEditorIOS = false) => false;
    public static bool IsPlatformEditor() => false;
    public static int GetAndroidAPIVersion() => DesktopSystem.ApiVersion;
    public static float GetIosSystemVersion() => 0;
    public static int GetIosDeviceVersion() => 0;
    public static bool GetIosIsIphone() => false;

    /// <summary>No hardware id is ever read: the device's ids are random.</summary>
    public static string GetIMEIorIDFA() => "";
    public static string GetDeviceID() => GetSavedDeviceID();
    public static string GetSavedDeviceID() => DeviceSecrets.GetOrCreate(DeviceIdKey);
    public static string GetAFID() => EventTracker.TryGetDeviceFromAForTD() ?? GetDeviceID();
    public static string GetSavedAFID() => DeviceSecrets.GetOrCreate(AttributionIdKey, GetAFID);

    public static bool HasDealUserAgreement() => hasDealUserAgreement.Value;
    public static void DealUserAgreement() => hasDealUserAgreement.Value = true;

    /// <summary>Also while saving is off, after a cloud save has replaced this one.</summary>
    public static void ForcedClearDealUserAgreementFlag() =>
        DataCoder.SaveForced(reloadKeys: !DataCoder.enableSave, static () => hasDealUserAgreement.Value = false);

    public static void RateApp() {
        if (!hasRateUs.Value) hasRateUs.Value = true;
        VekChannelManager.ShowRateUs();
        CorvaneLogin.SendRateUs();
    }

    public static bool HasCommonAdsPermissions() => DesktopSystem.HasCommonAdsPermissions;
    public static void ShowToastForRequestAdsPermissions() => ShowToast("UI_广告_权限说明".ToText());

    public static void RequestCommonAdsPermissions(Action<bool>? onResult) {
        VekExtend.AddEventListener(null, PermissionsResultEvent, e => {
            e.DeleteOnceCurrentEventListenerWhenTriggerListener = true;
            onResult?.Invoke(HasCommonAdsPermissions());
        });
        VekExtend.DelayCall(null, 0, DesktopSystem.RequestCommonAdsPermissions);
    }

    public static void ShakeDevice(ShakeDeviceMode mode) {
        if (ShakeDeviceActive) DesktopSystem.Ignore("shakeDevice");
    }

    public static void ShareScreen() {
        string file = Device.DataFolder + "/screen.png";
        if (Window.IsOpen) Window.Save(file);
        if (File.Exists(file)) DesktopSystem.Ignore("shareImage");
    }

    public static void ShowToast(string text) => UIManager.Instance.ShowTip(text);
    public static void RemoveSplash() => DesktopSystem.Ignore("removeSplash");
    public static void OnEngineStart() => Log.Message("SDKManager: game started");
    public static void ExitGame() => Loop.Quit();
    /// <summary>Shows the package's folder. Starting a downloaded program is left to the player.</summary>
    public static void InstallApk(string apkFullPath) {
        string folder = Path.GetFullPath(Path.GetDirectoryName(apkFullPath)!);
        if (Device.OpenFolder(folder) || UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } notice) return;
        notice.ShowAlert(notice.ClosePanel, null, "UI_加载界面_更新位置".ToText(folder), "提示".ToText());
    }

    public static void GoAppStore(string appID) => DesktopSystem.Ignore("market://details?id=" + appID);
    public static void CallPlatform(string type, string args) => DesktopSystem.Ignore("onNativeCall " + type);

    private static string FirstNotEmpty(params ReadOnlySpan<string> texts) {
        foreach (string text in texts) {
            if (text.Length > 0) return text;
        }
        return "";
    }
}
