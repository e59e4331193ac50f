using System.Security.Cryptography;

namespace Lanternwood.Services;

/// <summary>Turns a channel's user into an account with a session.</summary>
public sealed class AccountService(PublisherApi api) : IService {
    private const int MostSessions = 8;

    public IEnumerable<Route> Routes => [
        api.Signed(BasePaths.Accounts + "Login", Login),
        api.LoggedIn(BasePaths.Accounts + "Heartbeat", static (_, _) => PublisherApi.Reply(PublisherCode.Success)),
    ];

    private ServiceReply Login(ServiceRequest request) {
        if (request["markid"].Length == 0) return PublisherApi.Reply(PublisherCode.BadRequest);
        // The id follows from the user alone. A new one after a lost record would make the game wipe its save.
        string id = StateFolder.Digest($"{request["type"]}|{request["markid"]}")[..16];
        string token = new Guid(RandomNumberGenerator.GetBytes(16)).ToString();
        var earlier = api.FindAccount(id)?.TokenDigests ?? [];
        api.Save(new Account(id, request["name"], [.. earlier.Append(StateFolder.Digest(token)).TakeLast(MostSessions)]));
        return PublisherApi.Reply(PublisherCode.Success, new JsonObject { ["tokenid"] = token, ["userid"] = id });
    }
}
