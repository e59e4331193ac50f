namespace Lanternwood.Services;

/// <summary>Registers accounts and counts their reports. An account is an e-mail address, of which only a digest is kept.</summary>
public sealed class UserDataService(ServiceContext context) : IService {
    public const string Kind = "user";
    private const int Success = 1, WrongCredentials = 10001, UnknownAccount = 10030, RegisteredBefore = 10031;
    private static readonly string[] counters = ["login", "updateAdInitiativeNum", "updateClickNum", "updateIsEvaluation"];

    public IEnumerable<Route> Routes => [
        Guarded("setBaseData", Register),
        .. counters.Select(counter => Guarded(counter, account => Count(account, counter))),
    ];

    /// <summary>"key|keyvalue", which every request must carry.</summary>
    public static string CredentialsOf(ServiceKeys keys) => $"{ServiceKeys.GameId}|{StateFolder.Digest(Kind + keys.PrivateKey)}";

    private Route Guarded(string name, Func<string, int> answer) => new($"{BasePaths.UserData}{name}.json", request => {
        bool isKnownGame = $"{request["key"]}|{request["keyvalue"]}" == CredentialsOf(context.Keys);
        return ServiceReply.Result(isKnownGame ? answer($"{request["type"]}|{request["account"]}") : WrongCredentials);
    });

    private int Register(string account) {
        if (CountsOf(account) is not null) return RegisteredBefore;
        context.State.Write(Kind, account, new Dictionary<string, int>());
        return Success;
    }

    private int Count(string account, string counter) {
        if (CountsOf(account) is not { } counts) return UnknownAccount;
        counts[counter] = counts.GetValueOrDefault(counter) + 1;
        context.State.Write(Kind, account, counts);
        return Success;
    }

    private Dictionary<string, int>? CountsOf(string account) => context.State.Read<Dictionary<string, int>>(Kind, account);
}
