using System.Runtime.InteropServices;

namespace Lanternwood.Game;

// Facts that others own, gathered in one place.
partial class VekUserInfo {
    private const int NameLength = 7;

    public static string UserID => UserLoginType switch {
        VekUserLoginType.自有登录 => GameLoginManager.LocalUser?.userID,
        VekUserLoginType.渠道原生 => VekGameService.GetUserID(),
        _ => null,
    } ?? SaveID;

    public static string UserName => UserLoginType switch {
        VekUserLoginType.自有登录 => GameLoginManager.LocalUser?.nickName,
        VekUserLoginType.渠道原生 => VekGameService.GetUserName(),
        _ => null,
    } ?? SaveID[..Math.Min(SaveID.Length, NameLength)];

    public static bool IsLogin => UserLoginType switch {
        VekUserLoginType.自有登录 => GameLoginManager.IsLogin,
        VekUserLoginType.渠道原生 => VekGameService.IsSignIn(),
        _ => true,
    };

    public static string SaveIDWithUserID => UserID == SaveID ? UserID : $"{SaveID}-{UserID}";

    public static string AppID => SDKManager.SDKSettings.AppID;
    public static string AppIDWithPlatform => SDKManager.SDKSettings.AppIDWithPlatform;
    public static string AppIDWithPlatformChannel => SDKManager.SDKSettings.AppIDWithPlatformChannel;
    public static string AppVersion => Device.Version;
    public static int AppVersionNameCode => VekUtils.ThisVersionNameIntValue;
    public static HotVersion TableVersion => HotFix.LocalVersion;
    public static int TableVersionMain => TableVersion.LeftVersionNumber;
    public static int TableVersionSecondary => TableVersion.RightVersionNumber;

    public static string ChannelName => SDKManager.GetPlatformChannel();
    public static string ChannelID => SDKManager.GetPlatformChannelID();
    public static string CountryShortName => SDKManager.GetCountryShortName();
    public static string DeviceID => SDKManager.GetDeviceID();
    public static bool HasRateUs => SDKManager.HasRateUs;
    public static bool IsNetworkAvailable => SDKManager.IsNetworkAvailable();
    public static bool IsPlatformIOS => SDKManager.IsPlatformIOS();

    public static string AppSystemLanguage => Device.Language;
    public static string DeviceName => Environment.MachineName;
    public static string DeviceModel => $"Desktop {RuntimeInformation.OSArchitecture}";
    public static string DeviceSystemName => RuntimeInformation.OSDescription;
    /// <summary>Megabytes.</summary>
    public static int DeviceMemorySize => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    /// <summary>Megahertz; 0 because desktop systems have no common way to tell.</summary>
    public static int DeviceCpuFrequency => 0;

    /// <summary>Seconds.</summary>
    public static double TotalGameTime => PerFrameCallbacker.TotalPlayedTime;
    /// <summary>Seconds since the program started.</summary>
    public static float ThisGameTime => PerFrameCallbacker.ThisGameElapsed;
    public static int TotalActiveDays => EventTracker.TotalActiveDays;
    public static int TotalInstallDays => EventTracker.DaysSinceFirstActive;
    public static int AdsCount => EventTracker.TotalAdsVideoShow;
    public static int AdsCountToday => EventTracker.AdsVideoShowCountToday;
}
