using System.Net;

namespace Lanternwood.Services;

public sealed record ServiceReply(byte[] Body, string ContentType, HttpStatusCode Status = HttpStatusCode.OK) {
    public static ServiceReply Text(string text) => new(Encoding.UTF8.GetBytes(text), "text/plain; charset=utf-8");
    public static ServiceReply Html(string page) => new(Encoding.UTF8.GetBytes(page), "text/html; charset=utf-8");
    public static ServiceReply Json(JsonNode document) => new(Encoding.UTF8.GetBytes(document.ToJsonString()), "application/json");
    public static ServiceReply Bytes(byte[] file) => new(file, "application/octet-stream");
    public static ServiceReply Error(HttpStatusCode status) => Text(status.ToString()) with { Status = status };

    /// <summary>The envelope of the maker's servers. Success is 1 on the configuration server and 0 on the operations backend.</summary>
    public static ServiceReply Result(int code, JsonNode? data = null, string message = "") =>
        Json(new JsonObject { ["resultCode"] = code, ["resultMessage"] = message, ["data"] = data });

    /// <summary>A good reply of the configuration server.</summary>
    public static ServiceReply Rows(IEnumerable<JsonNode?> rows) => Result(1, new JsonObject { ["data"] = new JsonArray([.. rows]) });
}
