using System.Text.Json;

namespace Lanternwood.Services;

/// <summary>Registers installs and counts their tracking messages by type. The messages themselves are not kept.</summary>
public sealed class TrackingService(ServiceContext context, OperationsApi api) : IService {
    public const string Kind = "install";

    public IEnumerable<Route> Routes => [
        api.Signed("register.json", AllValues, Register),
        api.Signed("all_interface.json", UserText, Count),
        api.Signed("ad_rules.json", UserText,
            _ => OperationsApi.Reply(OperationsCode.Success, message: context.Offer("ad_rules")?.ToJsonString() ?? "{}")),
    ];

    private static string AllValues(ServiceRequest request) =>
        string.Concat(request.Fields.Keys.Where(static name => name != "sign").Order(StringComparer.Ordinal).Select(name => request[name]));

    private static string UserText(ServiceRequest request) => request["AppName"] + request["DeviceTime"] + request["uId"];

    private ServiceReply Register(ServiceRequest request) {
        if (request["eId"].Length == 0) return OperationsApi.Reply(OperationsCode.BadRequest);
        string id = StateFolder.Digest(request["eId"]);
        context.State.Write(Kind, id, CountsOf(id) ?? []);
        return OperationsApi.Reply(OperationsCode.Success, new JsonObject { ["uId"] = id });
    }

    private ServiceReply Count(ServiceRequest request) {
        if (CountsOf(request["uId"]) is not { } counts) return OperationsApi.Reply(OperationsCode.UnknownUser);
        if (TypesIn(request["JsonData"]) is not { } types) return OperationsApi.Reply(OperationsCode.BadRequest);
        foreach (string type in types) counts[type] = counts.GetValueOrDefault(type) + 1;
        context.State.Write(Kind, request["uId"], counts);
        return OperationsApi.Reply(OperationsCode.Success);
    }

    private Dictionary<string, int>? CountsOf(string id) => context.State.Read<Dictionary<string, int>>(Kind, id);

    private static string[]? TypesIn(string batch) {
        try { return JsonNode.Parse(batch)?.AsArray().Select(static message => (string?)message?["InterfaceName"] ?? "").ToArray(); }
        catch (Exception error) when (error is JsonException or InvalidOperationException) { return null; }
    }
}
