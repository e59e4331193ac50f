namespace Lanternwood.Services;

/// <summary>The newest version and its address for a channel, from the offer "notices".</summary>
public sealed class NoticeService(ServiceContext context) : IService {
    public IEnumerable<Route> Routes => [new(BasePaths.Args + "getVersionAndAddressData.json", Notice)];

    private ServiceReply Notice(ServiceRequest request) =>
        ServiceReply.Rows(context.Offer("notices")?[request["channel"]] is { } entry ? [entry.DeepClone()] : []);
}
