using System.Globalization;
using System.Net.Http.Headers;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>
/// The client of the publisher's account service: logins, the cloud save, ranks and activity packs. Requests are signed and replies
/// are read on a worker; every callback comes on the main thread, exactly once.
/// </summary>
public static class NubiroLoginManager {
    /// <summary>A ranking that only developers write to.</summary>
    public const string TestRanking = "6f0c1d52-3b1e-4c53-9a55-2f1b7a0e4d11";
    private const string AccountPath = "/api/User/", GeneralPath = "/api/", RankingPath = "/ranking/index";
    // Only one login or activity request runs at a time, so a silent server must not hold one for ever.
    private const int ShortTimeoutSeconds = 15, LongTimeoutSeconds = 1000;
    private const int NonceLimit = 100_000_000;

    private sealed record Service(HttpSender Sender, string gameid, string gameKey, string CipherVector);
    private sealed record Session(string Token, string UserId);
    private sealed record Reply<T>(GameLoginRequestResult Result, T? Value);

    private static Service? service;

    /// <summary>Of the last login of this run.</summary>
    public static string userId { get; private set; } = "";
    public static string token { get; private set; } = "";
    public static string name { get; private set; } = "";
    public static string imgUrl { get; private set; } = "";

    /// <summary>The account server's address.</summary>
    internal static string Server => Current.Sender.BaseUrl;

    private static Service Current => service ??= ReadSettings();
    private static string RankingPage => ServiceSettings.Address("Ranking", Current.Sender.BaseUrl).TrimEnd('/') + RankingPath;

    public static void Login(UserGraph userGraph, Action<string>? onSuccess, Action<string>? onFail) {
        name = userGraph.nickName;
        imgUrl = userGraph.imageUrl;
        var request = Stamped(new() { ["markid"] = userGraph.userID, ["type"] = GetCurrentNubiroChannelId(), ["name"] = name, ["icon"] = imgUrl });
        Post(AccountPath + "Login", request, ShortTimeoutSeconds, ReadSession, session => {
            token = session.Token;
            userId = session.UserId;
            onSuccess?.Invoke(userId);
        }, _ => onFail?.Invoke("失败"));

        static Session? ReadSession(ToleranceJsonData data) =>
            new Session(data["tokenid"].AsString, data["userid"].AsString) is { Token.Length: > 0, UserId.Length: > 0 } session ? session : null;
    }

    /// <summary>Success comes with the text to apply: the server's save, "0" to wipe, or empty when the upload stands.</summary>
    public static void CommitArchive(string archiveStr, long archiveVersion, Action<string>? onSuccess, Action<GameLoginRequestResult>? onFail) {
        var request = WithSession(("archive", archiveStr), ("archiveVersion", archiveVersion));
        Post(AccountPath + "Sync", request, LongTimeoutSeconds, SyncReader(archiveVersion), onSuccess, onFail, mostBytes: WebRequest.DataLimit);
    }

    /// <summary>The same as a multipart form, with the save as a binary field that is not signed.</summary>
    public static void CommitArchiveStream(byte[] archive, long archiveVersion, Action<string>? onSuccess, Action<GameLoginRequestResult>? onFail) {
        var request = WithSession(("archiveVersion", archiveVersion));
        Post(AccountPath + "SyncStream", request, LongTimeoutSeconds, SyncReader(archiveVersion), onSuccess, onFail, AsForm, WebRequest.DataLimit);

        HttpContent AsForm(JsonObject request) {
            var form = new MultipartFormDataContent { { new ByteArrayContent(archive), "ArchiveStream" } };
            foreach (var (field, value) in request) form.Add(new StringContent(Json.Plain(value)), field);
            return form;
        }
    }

    public static void Heartbeat(Action<string>? onSuccess, Action<GameLoginRequestResult>? onFail) =>
        Post(AccountPath + "Heartbeat", WithSession(), LongTimeoutSeconds, static _ => "成功", onSuccess, onFail);

    public static void UploadScore(string rankingid, int score, string info, Action<bool>? onFinished) {
        var request = WithSession(("rankingid", rankingid), ("score", score), ("info", info));
        Post(AccountPath + "UploadScore", request, LongTimeoutSeconds, static _ => "", _ => onFinished?.Invoke(true), _ => onFinished?.Invoke(false));
    }

    public static void GetUserRank(string rankingid, Action<NubiroScore?>? onFinished) {
        string user = GameLoginManager.LocalUser?.userID ?? "";
        Post(AccountPath + "GetUserRank", WithSession(("rankingid", rankingid)),
            LongTimeoutSeconds, ReadScore, onFinished, _ => onFinished?.Invoke(null));

        NubiroScore? ReadScore(ToleranceJsonData data) =>
            data["score"].IsValue && data["rank"].IsValue ? new(data["score"].AsLong, user, data["rank"].AsInt) : null;
    }

    /// <summary>The array of activity packs; none on any failure.</summary>
    public static void GetServerActivities(Action<ToleranceJsonData?>? onResponse) {
        bool isDefault = SDKManager.GetPlatformChannel() == SDKSettingsInfo.DefaultChannel;
        string channel = isDefault ? "" : GetCurrentNubiroChannelId().ToString(CultureInfo.InvariantCulture);
        var request = Stamped(new() { ["channel"] = channel, ["language"] = Device.Language });
        Post(GeneralPath + "Activity/GetActivitiesWithChannel", request, ShortTimeoutSeconds, Decrypter(NubiroWire.GameCipherKey(Current.gameKey)),
            packs => onResponse?.Invoke(new ToleranceJsonData(packs)), _ => onResponse?.Invoke(null));
    }

    /// <summary>The web page of a ranking, for this period or the last; none without a user.</summary>
    public static string? GetLeaderboardLink(string rankId, bool isNew) {
        if (GameLoginManager.LocalUser is not { } user) return null;
        return $"{RankingPage}?gameid={Uri.EscapeDataString(Current.gameid)}&userid={Uri.EscapeDataString(user.userID)}"
            + $"&rankid={Uri.EscapeDataString(rankId)}" + (isNew ? "&group=1" : "");
    }

    public static bool IsRankingPage(string url) => url.StartsWith(RankingPage + "?", StringComparison.Ordinal) && WebRequest.IsSecure(url);

    /// <summary>0 for a channel that the service does not know.</summary>
    public static int GetCurrentNubiroChannelId(int loginId = 0) =>
        NubiroChannelIds.ByChannel.GetValueOrDefault(
            NubiroChannelIds.ChannelByLoginType.GetValueOrDefault(loginId) ?? SDKManager.GetPlatformChannel());

    private static Service ReadSettings() {
        const string Test = "TestAccount";
        var args = VekInitArgs.GetBase("NubiroGameID");
        var (address, gameId, gameKey) = args["IsTest"].AsBool
            ? (ServiceSettings.Get(Test, "URL"), ServiceSettings.Get(Test, "GameId"), ServiceSettings.Get(Test, "GameKey"))
            : (ServiceSettings.Address("Account", args["URL"].AsString),
                ServiceSettings.Key("GameId", args["GameId"].AsString), ServiceSettings.Key("GameKey", args["GameKey"].AsString));
        return new Service(new HttpSender(address.TrimEnd('/')), gameId, gameKey, ServiceSettings.Key("CipherVector"));
    }

    private static string Nonce() => Random.Shared.Next(NonceLimit).ToString(CultureInfo.InvariantCulture);

    /// <summary>For a request without a session.</summary>
    private static JsonObject Stamped(JsonObject request) {
        request["nonce"] = Nonce();
        request["timestamp"] = (int)WebTime.NowUnixSeconds;
        request["gameid"] = Current.gameid;
        return request;
    }

    private static JsonObject WithSession(params ReadOnlySpan<(string Name, JsonNode Value)> members) {
        var request = new JsonObject {
            ["userid"] = GameLoginManager.LocalUser?.userID ?? "",
            ["token"] = GameLoginManager.Token,
            ["gameid"] = Current.gameid,
            ["nonce"] = Nonce(),
            ["timestamp"] = (int)WebTime.NowUnixSeconds,
        };
        foreach (var (member, value) in members) request[member] = value;
        return request;
    }

    private static Func<ToleranceJsonData, JsonNode?> Decrypter(string key) {
        string vector = Current.CipherVector;
        return data => Json.Parse(NubiroWire.GetDecryptDESDecodeMsg(data.AsString, key, vector));
    }

    private static Func<ToleranceJsonData, string?> SyncReader(long sentVersion) {
        var decrypt = Decrypter(NubiroWire.SessionKey(GameLoginManager.Token, Current.gameKey));
        return data => NubiroWire.ChooseSaveText(decrypt(data), sentVersion);
    }

    /// <param name="read">Runs on the worker: makes the result of a good reply's data, or none if that is unusable.</param>
    /// <param name="encode">Makes the body of the signed request; JSON unless told otherwise.</param>
    private static void Post<T>(string path, JsonObject request, int timeoutSeconds, Func<ToleranceJsonData, T?> read,
        Action<T>? onSuccess, Action<GameLoginRequestResult>? onFail, Func<JsonObject, HttpContent>? encode = null,
        int mostBytes = WebRequest.UsualLimit) where T : class {
        if (!SDKManager.IsNetworkAvailable()) {
            Finish(new(GameLoginRequestResult.Error_Network, null));
            return;
        }
        var server = Current;
        Worker.Run(() => {
            request["sign"] = NubiroWire.GetSign(request, server.gameKey);
            return (encode ?? AsJson)(request);
        }, body => server.Sender.HttpPost(null, path, body!, OnResponse, timeoutSeconds, mostBytes));

        void OnResponse(HttpResponse response) {
            if (response.IsAnyError) {
                Finish(new(GameLoginRequestResult.Error_Network, null));
                return;
            }
            // A sync's reply holds a whole save: even copying it is left to the worker.
            response.IsRetainRequest = true;
            Worker.Run(() => ReadReply(response.Text, read), reply => {
                response.DisposeRequest();
                Finish(reply);
            });
        }

        void Finish(Reply<T>? reply) {
            var result = reply?.Result ?? GameLoginRequestResult.Error_Other;
            Log.Message($"NubiroLoginManager: {path} {result}");
            // A late answer may refuse a session that a new login has replaced.
            bool isOfThisSession = Json.Plain(request["token"]) == GameLoginManager.Token;
            if (result == GameLoginRequestResult.Error_Token && isOfThisSession) GameLoginManager.IsLogin = false;
            if (reply?.Value is { } value) onSuccess?.Invoke(value);
            else onFail?.Invoke(result);
        }
    }

    private static HttpContent AsJson(JsonObject request) =>
        new ByteArrayContent(DataCoder.textEncoding.GetBytes(Json.Text(request))) {
            Headers = { ContentType = new MediaTypeHeaderValue("application/json") },
        };

    private static Reply<T> ReadReply<T>(string? text, Func<ToleranceJsonData, T?> read) where T : class {
        var reply = new ToleranceJsonData(Json.Parse(text));
        var result = NubiroWire.CheckErrcode(reply["code"].AsInt);
        if (result != GameLoginRequestResult.Success) return new(result, null);
        return read(reply["data"]) is { } value ? new(result, value) : new(GameLoginRequestResult.Error_Other, null);
    }
}
