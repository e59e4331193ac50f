namespace Lanternwood.Services;

/// <summary>The far end of a few related requests. <see cref="ServiceHost"/> lists them all.</summary>
public interface IService {
    IEnumerable<Route> Routes { get; }
}
