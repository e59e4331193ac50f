namespace Lanternwood.Services;

/// <summary>The limited packs of the offer "activities", an array as the game reads it.</summary>
public sealed class ActivityService(ServiceContext context, PublisherApi api) : IService {
    public IEnumerable<Route> Routes => [api.Signed("/api/Activity/GetActivitiesWithChannel", Answer)];

    private ServiceReply Answer(ServiceRequest request) => api.EncryptedReply(context.Offer("activities") ?? new JsonArray(), api.GameKey[..8]);
}
