namespace Lanternwood.Services;

/// <summary>Both time sites: Unix seconds, a point, four digits of the fraction and a space.</summary>
public sealed class TimeService(ServiceContext context) : IService {
    public IEnumerable<Route> Routes => [new(BasePaths.PublicTime, Answer), new(BasePaths.MakerTime, Answer)];

    private ServiceReply Answer(ServiceRequest request) {
        var now = context.Clock();
        return ServiceReply.Text($"{now.ToUnixTimeSeconds()}.{now.UtcTicks % TimeSpan.TicksPerSecond / 1000:0000} UTC");
    }
}
