namespace Lanternwood.Services;

/// <summary>Where each group of services lies on the one host.</summary>
public static class BasePaths {
    public const string PublicTime = "/ts.php";
    public const string MakerTime = "/Zq_Server_Time/getServerTime.json";
    /// <summary>Remote keys, the ad order, notices and update offers.</summary>
    public const string Args = "/Game_server_tv_wuq/";
    /// <summary>Table packages and app updates.</summary>
    public const string HotFix = "/Resource_server/resources/";
    /// <summary>Gift codes and tracking.</summary>
    public const string Operations = "/Zq_Operate_Data/";
    public const string UserData = "/user_data_server/";
    public const string Accounts = "/api/User/";
}
