namespace Lanternwood.Services;

/// <summary>A path and what answers it. A path that ends in "/" takes everything below it that has no route of its own.</summary>
public sealed record Route(string Path, Func<ServiceRequest, ServiceReply> Answer) {
    public bool Covers(string path) => Path.EndsWith('/') && path.StartsWith(Path, StringComparison.Ordinal);
}
