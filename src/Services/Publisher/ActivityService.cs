using System.Globalization;

namespace Lanternwood.Services;

/// <summary>
/// The limited packs of the offer "activities". It may be written as the game reads it, or more readably: times as dates, the
/// targeting as an object, and a text for each language.
/// </summary>
public sealed class ActivityService(ServiceContext context, PublisherApi api) : IService {
    /// <summary>The game takes all times as clock times of this zone, and moves them to its own.</summary>
    private static readonly TimeSpan zone = TimeSpan.FromHours(8);

    public IEnumerable<Route> Routes => [api.Signed("/api/Activity/GetActivitiesWithChannel", Answer)];

    private ServiceReply Answer(ServiceRequest request) {
        var packs = context.Offer("activities") ?? new JsonArray();
        foreach (var pack in (packs as JsonArray ?? []).OfType<JsonObject>()) ToWireForm(pack, request["language"]);
        return api.EncryptedReply(packs, api.GameKey[..8]);
    }

    private static void ToWireForm(JsonObject pack, string language) {
        foreach (string key in (string[])["title", "activityinfo"]) {
            if (pack[key] is JsonObject texts)
                pack[key] = (texts.FirstOrDefault(text => language.StartsWith(text.Key, StringComparison.Ordinal)).Value
                    ?? texts["Default"])?.DeepClone();
        }
        foreach (string key in (string[])["starttime", "endtime"]) {
            if (DateTime.TryParseExact(pack[key]?.ToString(), "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date))
                pack[key] = new DateTimeOffset(date, zone).ToUnixTimeSeconds();
        }
        if (pack["extradata"] is JsonObject targeting) pack["extradata"] = targeting.ToJsonString();
    }
}
