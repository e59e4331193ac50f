namespace Lanternwood.Game;

/// <summary>How the app is known to stores and servers. The services' keys are left empty in the table: services.ini has them.</summary>
[Table("table/table_sdk", HasTextIds = true)]
public sealed class SDKSettingsInfo : StaticInfo {
    /// <summary>Servers and saves depend on this text, so the desktop uses it too.</summary>
    public const string Platform = "Android";
    public const string DefaultChannel = "Default", DefaultChannelID = "DF";

    public string appId = "", defaultChannel = "", defaultChannelID = "", packageId = "", chineseName = "", otherName = "";
    public string ArgsServer = "", HotFixServer = "";
    public List<string> Bugly = [], Umeng = [], ReYun = [], AppsFlyer = [], TalkingData = [], CorvaneLogin = [], UnionAds = [];

    public string AppID => appId.EndsWith('.') ? appId[..^1] : appId;
    public string AppIDWithPlatform => appId + (appId.EndsWith('.') ? "" : "-") + Platform;
    public string AppIDWithPlatformChannel => $"{AppIDWithPlatform}-{SDKManager.GetPlatformChannel()}";

    internal static SDKSettingsInfo Load() {
        // This table names the servers, so only a signed package may replace it.
        StaticGroup<SDKSettingsInfo>.Reload(mayBeDownloaded: ReleaseSignature.HasPublicKey);
        var row = StaticGroup<SDKSettingsInfo>.GetStaticInfoById(Platform) is { packageId.Length: > 0 } found ? found : Defaults();
        row.ArgsServer = ServiceSettings.Address("Args", row.ArgsServer);
        row.HotFixServer = ServiceSettings.Address("HotFix", row.HotFixServer);
        row.Umeng = KeyList(nameof(Umeng), row.Umeng);
        row.ReYun = KeyList(nameof(ReYun), row.ReYun);
        row.TalkingData = KeyList(nameof(TalkingData), row.TalkingData);
        row.CorvaneLogin = KeyList(nameof(CorvaneLogin), row.CorvaneLogin);
        return row;
    }

    private static List<string> KeyList(string name, List<string> otherwise) =>
        ServiceSettings.Key(name) is { Length: > 0 } keys ? [.. keys.Split('|')] : otherwise;

    private static SDKSettingsInfo Defaults() {
        Log.Error($"{StaticGroup<SDKSettingsInfo>.Path} is missing or has no usable row: the default settings are in use");
        return new SDKSettingsInfo {
            id = Platform,
            packageId = "example.lanternwood",
            appId = "Lanternwood",
            defaultChannel = DefaultChannel,
            defaultChannelID = DefaultChannelID,
            ArgsServer = "https://config.lanternwood.example:11443/Game_server_tv_wuq/",
            HotFixServer = "https://files.lanternwood.example/Resource_server/resources/",
        };
    }
}
