using System.Net;

namespace Lanternwood.Services;

/// <summary>All services behind one door. Any thread may call it; requests are answered one at a time.</summary>
public sealed class ServiceHost {
    private readonly Route[] routes;
    private readonly Lock gate = new();

    public ServiceHost(ServiceContext context) {
        Context = context;
        var publisher = new PublisherApi(context);
        var operations = new OperationsApi(context);
        var releases = new ReleaseStore(context);
        IService[] services = [
            new TimeService(context),
            new RemoteKeyService(context),
            new AdOrderService(context),
            new NoticeService(context, releases),
            new DownloadService(releases),
            new AccountService(publisher),
            new CloudSaveService(context, publisher),
            new RankService(context, publisher),
            new ActivityService(context, publisher),
            new GiftCodeService(context, operations),
            new TrackingService(context, operations),
            new UserDataService(context),
        ];
        routes = [.. services.SelectMany(static service => service.Routes)];
    }

    public ServiceContext Context { get; }

    public ServiceReply Answer(ServiceRequest request) {
        var route = Array.Find(routes, r => r.Path == request.Path) ?? Array.Find(routes, r => r.Covers(request.Path));
        if (route is null) return ServiceReply.Error(HttpStatusCode.NotFound);
        try {
            lock (gate) return route.Answer(request);
        }
        catch (Exception error) {
            Console.Error.WriteLine($"error: the service {route.Path} failed: {error.Message}");
            return ServiceReply.Error(HttpStatusCode.InternalServerError);
        }
    }

    /// <summary>The services.ini with which a game reaches these services at an address such as "http://127.0.0.1:5000".</summary>
    public string SettingsFor(string address) => $"""
        [Addresses]
        Time={address}{BasePaths.PublicTime}
        TimeBackup={address}{BasePaths.MakerTime}
        Args={address}{BasePaths.Args}
        HotFix={address}{BasePaths.HotFix}
        Operations={address}{BasePaths.Operations}
        UserData={address}{BasePaths.UserData}
        Account={address}
        Ranking={address}

        [Keys]
        GameId={ServiceKeys.GameId}
        GameKey={Context.Keys.GameKey}
        CipherVector={Context.Keys.CipherVector}
        PackagePassword={Context.Keys.PackagePassword}
        SignPositions={Context.Keys.SignPositions}
        PublicKey={Context.Keys.PublicKey}
        CorvaneLogin={UserDataService.CredentialsOf(Context.Keys)}

        """;
}
