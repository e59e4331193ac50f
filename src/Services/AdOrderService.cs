namespace Lanternwood.Services;

/// <summary>The offer "ad_order", if there is one: scenes, queues and units in place of the game's own ad tables.</summary>
public sealed class AdOrderService(ServiceContext context) : IService {
    public IEnumerable<Route> Routes =>
        [new(BasePaths.Args + "advertisA.json", _ => ServiceReply.Result(1, context.Offer("ad_order") ?? new JsonObject()))];
}
