namespace Lanternwood.Services;

/// <summary>The remote keys of the offer "keys", and questions to the lists of the offer "lists".</summary>
public sealed class RemoteKeyService(ServiceContext context) : IService {
    public IEnumerable<Route> Routes => [
        new(BasePaths.Args + "getGameChannelKeyData.json", Keys),
        new(BasePaths.Args + "getGameChannelTypeData.json", ListContains),
    ];

    private ServiceReply Keys(ServiceRequest request) {
        var rows = context.Offer("keys")?.AsArray() ?? [];
        return ServiceReply.Rows(rows.Where(row => request["key"] is "" || request["key"] == (string?)row?["key"])
            .Select(static row => row?.DeepClone()));
    }

    private ServiceReply ListContains(ServiceRequest request) {
        var list = context.Offer("lists")?[request["key"]]?.AsArray() ?? [];
        return ServiceReply.Rows(list.Where(entry => (string?)entry == request["gameData"]).Select(static entry => entry?.DeepClone()));
    }
}
