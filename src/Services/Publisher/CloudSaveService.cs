namespace Lanternwood.Services;

/// <summary>One save for each account. An upload is kept when its version is higher, and is answered with what was there before.</summary>
public sealed class CloudSaveService(ServiceContext context, PublisherApi api) : IService {
    private const string Kind = "save";

    private sealed record CloudSave(string Archive, long Version);

    public IEnumerable<Route> Routes => [
        api.LoggedIn(BasePaths.Accounts + "Sync", (request, account) => Sync(request, account, request["archive"])),
        api.LoggedIn(BasePaths.Accounts + "SyncStream", (request, account) => Sync(request, account, request[PublisherApi.StreamField])),
    ];

    private ServiceReply Sync(ServiceRequest request, Account account, string archive) {
        if (archive.Length == 0 || !long.TryParse(request["archiveVersion"], out long version)) return PublisherApi.Reply(PublisherCode.BadRequest);
        var before = context.State.Read<CloudSave>(Kind, account.Id) ?? new CloudSave("", 0);
        if (version > before.Version) context.State.Write(Kind, account.Id, new CloudSave(archive, version));
        string key = request["token"].Replace("-", "")[..4] + api.GameKey[..4];
        return api.EncryptedReply(new JsonObject { ["Archive"] = before.Archive, ["Archiveversion"] = before.Version }, key);
    }
}
