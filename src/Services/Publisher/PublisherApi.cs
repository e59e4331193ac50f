using System.Security.Cryptography;

namespace Lanternwood.Services;

/// <summary>
/// What the publisher's requests share: the signature, the session check, the reply's envelope and its cipher. MD5 and DES are
/// weak, and are what the protocol speaks.
/// </summary>
public sealed class PublisherApi(ServiceContext context) {
    /// <summary>The binary field of a multipart upload, which the signature leaves out.</summary>
    public const string StreamField = "ArchiveStream";
    private const string AccountKind = "account";

    public string GameKey => context.Keys.GameKey;

    public Account? FindAccount(string id) => context.State.Read<Account>(AccountKind, id);
    public void Save(Account account) => context.State.Write(AccountKind, account.Id, account);

    /// <summary>A route that only sees requests signed with the game's key.</summary>
    public Route Signed(string path, Func<ServiceRequest, ServiceReply> answer) => new(path, request => {
        if (request["gameid"] != ServiceKeys.GameId) return Reply(PublisherCode.UnknownGame);
        return HasValidSign(request) ? answer(request) : Reply(PublisherCode.WrongSign);
    });

    /// <summary>A route that only sees signed requests whose token belongs to their user.</summary>
    public Route LoggedIn(string path, Func<ServiceRequest, Account, ServiceReply> answer) => Signed(path, request =>
        FindAccount(request["userid"]) is { } account && account.TokenDigests.Contains(StateFolder.Digest(request["token"]))
            ? answer(request, account)
            : Reply(PublisherCode.UnknownToken));

    public static ServiceReply Reply(PublisherCode code, JsonNode? data = null) =>
        ServiceReply.Json(new JsonObject { ["code"] = (int)code, ["data"] = data });

    /// <summary>A good reply whose data is enciphered with a key of eight characters.</summary>
    public ServiceReply EncryptedReply(JsonNode data, string key) {
        using var des = DES.Create();
        des.Key = Encoding.UTF8.GetBytes(key);
        byte[] cipher = des.EncryptCbc(Encoding.UTF8.GetBytes(data.ToJsonString()), Convert.FromHexString(context.Keys.CipherVector));
        return Reply(PublisherCode.Success, Convert.ToBase64String(cipher));
    }

    private bool HasValidSign(ServiceRequest request) {
        var values = request.Fields.Where(static field => field.Key is not ("sign" or StreamField)).Select(static field => field.Value);
        byte[] digest = MD5.HashData(Encoding.UTF8.GetBytes(string.Join('&', values.Append(GameKey).Order(StringComparer.Ordinal))));
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Convert.ToHexString(digest)), Encoding.UTF8.GetBytes(request["sign"]));
    }
}
