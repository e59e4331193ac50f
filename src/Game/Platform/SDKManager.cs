namespace Lanternwood.Game;

/// <summary>The bridge to the system the game runs on.</summary>
public static class SDKManager {
    private static readonly AutoSaveValue<bool> shakeDeviceActive = new("_SDKM_SDA", true), hasDealUserAgreement = new("_SDKM_DUA");

    public static bool ShakeDeviceActive {
        get => shakeDeviceActive.Value;
        set => shakeDeviceActive.Value = value;
    }

    public static void Init() => ReloadNeededSave();

    public static void ReloadNeededSave() {
        shakeDeviceActive.Reload(true);
        hasDealUserAgreement.Reload(false);
    }

    public static string GetPlatformChannel() => "Default";
    public static bool IsPlatformIOS(bool includeEditorIOS) => false;
    public static string GetCountryShortName() => Device.Region.Length > 0 ? Device.Region : "US";

    public static bool HasDealUserAgreement() => hasDealUserAgreement.Value;
    public static void DealUserAgreement() => hasDealUserAgreement.Value = true;

    /// <summary>A desktop cannot vibrate.</summary>
    public static void ShakeDevice(ShakeDeviceMode mode) { }
    /// <summary>A desktop shows no splash screen.</summary>
    public static void RemoveSplash() { }
    public static void OnGameStart() => Log.Message("SDKManager: game started");
    /// <summary>There is no store page to rate it on.</summary>
    public static void RateApp() { }
    public static void ExitGame() => Loop.Quit();
}
