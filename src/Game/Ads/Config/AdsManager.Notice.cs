namespace Lanternwood.Game;

// The version and download address that the configuration server keeps for each channel.
partial class AdsManager {
    private static readonly Rollout rollout = new(versionKey: "A-TUHCPFTV", percentKey: "A-LSCP", isInKey: "A-TUCTV");

    /// <summary>The channel's own entry, else that of "Default". None if there is none, or if the channel's request fails.</summary>
    public static void GetServerNotice(Action<ToleranceJsonData?> onResult, int timeoutSeconds) {
        string channel = SDKManager.GetPlatformChannel();
        bool asksChannel = channel is not ("" or SDKSettingsInfo.DefaultChannel);
        int awaited = asksChannel ? 2 : 1;
        ToleranceJsonData? usable = null;
        if (asksChannel) Ask(channel, isOwn: true);
        Ask(SDKSettingsInfo.DefaultChannel, isOwn: false);

        void Ask(string name, bool isOwn) {
            var form = new Dictionary<string, string> { ["gameid"] = SDKManager.SDKSettings.AppIDWithPlatform, ["channel"] = name };
            VekServerArgs.DownloadBaseData("getVersionAndAddressData.json", form, reply => OnReply(reply, isOwn), timeoutSeconds);
        }

        void OnReply(CorvaneHttpResponse reply, bool isOwn) {
            if (awaited == 0) return;
            awaited--;
            var entry = reply.data["data"][0];
            bool hasEntry = !reply.IsAnyError && !entry.HasError;
            if (hasEntry) usable = entry;
            if (isOwn && reply.IsAnyError) usable = null;
            if (isOwn && (hasEntry || reply.IsAnyError)) awaited = 0;
            if (awaited == 0) onResult(usable);
        }
    }

    /// <summary>Answers whether a newer app is offered to this device, with its version name and address.</summary>
    public static void CheckServerUpdateAppInfo(Action<bool, string?, string?> onResult, int timeoutSeconds) => GetServerNotice(entry => {
        string version = entry?["version"].AsString ?? "";
        var offer = new ToleranceJsonData(Json.Parse(entry?["dataaddress"].AsString));
        string path = offer["UpdatePath"].AsString;
        if (path.Length > 0 && rollout.Offers(version, offer["Percent"])) onResult(true, version, path);
        else onResult(false, null, null);
    }, timeoutSeconds);
}
