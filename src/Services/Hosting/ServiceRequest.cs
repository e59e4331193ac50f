using System.Net.Http.Headers;
using System.Text.Json;
using System.Web;

namespace Lanternwood.Services;

/// <summary>A request, whichever way it arrived.</summary>
public sealed class ServiceRequest {
    private readonly Dictionary<string, string> fields = [];

    public ServiceRequest(Uri address, string? contentType, byte[] body) {
        Address = address;
        AddUrlEncoded(address.Query);
        if (!MediaTypeHeaderValue.TryParse(contentType, out var type)) return;
        switch (type.MediaType) {
            case "application/x-www-form-urlencoded": AddUrlEncoded(Encoding.UTF8.GetString(body)); break;
            case "application/json": AddJson(body); break;
            case "multipart/form-data": AddMultipart(Encoding.UTF8.GetString(body), Parameter(type.Parameters, "boundary")); break;
        }
    }

    public Uri Address { get; }
    public string Path => Address.AbsolutePath;
    /// <summary>Everything named in the query, the form or the JSON object, as plain text.</summary>
    public IReadOnlyDictionary<string, string> Fields => fields;
    /// <summary>Empty for a field that was not sent.</summary>
    public string this[string name] => fields.GetValueOrDefault(name, "");

    private void AddUrlEncoded(string text) {
        var pairs = HttpUtility.ParseQueryString(text);
        foreach (string name in pairs.AllKeys.OfType<string>()) fields[name] = pairs[name] ?? "";
    }

    private void AddJson(byte[] body) {
        try {
            using var document = JsonDocument.Parse(body);
            foreach (var member in document.RootElement.EnumerateObject()) fields[member.Name] = member.Value.ToString();
        }
        // Without its fields the service refuses the request.
        catch (Exception error) when (error is JsonException or InvalidOperationException) { fields.Clear(); }
    }

    private void AddMultipart(string body, string boundary) {
        const string NameHeader = "Content-Disposition: ";
        foreach (string part in ("\r\n" + body).Split("\r\n--" + boundary)) {
            if (part.Split("\r\n\r\n", 2) is not [var headers, var content]) continue;
            string? header = headers.Split("\r\n").FirstOrDefault(static line => line.StartsWith(NameHeader, StringComparison.OrdinalIgnoreCase));
            if (ContentDispositionHeaderValue.TryParse(header?[NameHeader.Length..], out var disposition))
                fields[Parameter(disposition.Parameters, "name")] = content;
        }
    }

    private static string Parameter(IEnumerable<NameValueHeaderValue> parameters, string name) =>
        parameters.FirstOrDefault(parameter => parameter.Name == name)?.Value?.Trim('"') ?? "";
}
