using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lanternwood.Engine;

/// <summary>JSON documents from and to text. Members keep their order and numbers their form.</summary>
public static class Json {
    // Chinese texts stay readable in what we write.
    internal static readonly JsonWriterOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static readonly JsonSerializerOptions plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static readonly JsonDocumentOptions noRepeats = new() { AllowDuplicateProperties = false };

    /// <summary>Null for a text that is not JSON. Of a repeated member the last one counts.</summary>
    /// <param name="file">The file to name in the error line.</param>
    public static JsonNode? Parse(string? text, string? file = null) {
        if (string.IsNullOrEmpty(text)) return null;
        try { return JsonNode.Parse(text, null, noRepeats); }
        catch (JsonException) { }
        try {
            using var document = JsonDocument.Parse(text);
            return WithoutRepeats(document.RootElement);
        }
        catch (JsonException error) {
            if (file is not null) Resources.ReportError(file, (int)(error.LineNumber ?? 0) + 1, error.Message.Split(" LineNumber:")[0]);
            return null;
        }
    }

    public static string Text(JsonNode document) => document.ToJsonString(plain);

    /// <summary>A text, number or flag as plain text; empty for anything else.</summary>
    public static string Plain(JsonNode? leaf) => leaf is not JsonValue value ? "" : value.GetValueKind() switch {
        JsonValueKind.String => Text(value),
        JsonValueKind.True => "True",
        JsonValueKind.False => "False",
        JsonValueKind.Number => Number(value.TryGetValue(out JsonElement number) ? number.GetRawText() : value.ToJsonString()),
        _ => "",
    };

    private static string Text(JsonValue value) {
        try { return value.GetValue<string>(); }
        // A text cut between the halves of a surrogate pair.
        catch (InvalidOperationException) { return ""; }
    }

    private static string Number(string written) =>
        written.AsSpan().IndexOfAny(".eE") < 0 ? written : double.Parse(written, CultureInfo.InvariantCulture).ToPlain();

    private static JsonNode? WithoutRepeats(JsonElement element) {
        switch (element.ValueKind) {
            case JsonValueKind.Object:
                var members = new JsonObject();
                foreach (var member in element.EnumerateObject()) members[member.Name] = WithoutRepeats(member.Value);
                return members;
            case JsonValueKind.Array:
                return new JsonArray([.. element.EnumerateArray().Select(WithoutRepeats)]);
            case JsonValueKind.Null:
                return null;
            default:
                return JsonValue.Create(element.Clone());
        }
    }
}
