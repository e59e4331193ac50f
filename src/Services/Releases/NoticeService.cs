namespace Lanternwood.Services;

/// <summary>The newest version and its address for a channel: its entry in the offer "notices"; for "Default" else the published app.</summary>
public sealed class NoticeService(ServiceContext context, ReleaseStore releases) : IService {
    public IEnumerable<Route> Routes => [new(BasePaths.Args + "getVersionAndAddressData.json", Notice)];

    private ServiceReply Notice(ServiceRequest request) {
        var entry = context.Offer("notices")?[request["channel"]]?.DeepClone() ?? PublishedApp(request);
        return ServiceReply.Rows(entry is null ? [] : [entry]);
    }

    private JsonObject? PublishedApp(ServiceRequest request) {
        if (request["channel"] != "Default" || releases.App is not { } app) return null;
        var details = new JsonObject {
            ["ApkUpdatePath"] = new Uri(request.Address, BasePaths.HotFix + app.FileName).AbsoluteUri,
            ["ApkUpdateNote"] = app.Note,
            ["Percent"] = app.Percent,
            ["Signature"] = app.Signature,
        };
        return new JsonObject { ["version"] = app.Version, ["dataaddress"] = details.ToJsonString() };
    }
}
