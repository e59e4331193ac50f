using System.Net;

namespace Lanternwood.Services;

/// <summary>The list of table versions, and the published files.</summary>
public sealed class DownloadService(ReleaseStore releases) : IService {
    public IEnumerable<Route> Routes => [new(BasePaths.HotFix + "VersionsController.txt", VersionList), new(BasePaths.HotFix, Download)];

    private ServiceReply VersionList(ServiceRequest request) =>
        ServiceReply.Text(string.Concat(releases.Tables.Select(static entry => $"{entry.Key}:{entry.Value.Version}:{entry.Value.Signature}\n")));

    private ServiceReply Download(ServiceRequest request) =>
        releases.FileNamed(request.Path[BasePaths.HotFix.Length..]) is { } file
            ? ServiceReply.Bytes(file)
            : ServiceReply.Error(HttpStatusCode.NotFound);
}
