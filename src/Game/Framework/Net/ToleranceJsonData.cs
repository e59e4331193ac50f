using System.Globalization;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>A JSON node whose reading never fails: whatever is missing or of another kind reads as empty, 0 or false.</summary>
public readonly struct ToleranceJsonData(JsonNode? node) {
    public readonly JsonNode? jsonData = node;

    public static implicit operator ToleranceJsonData(JsonNode? node) => new(node);

    public bool HasError => jsonData is null;
    public bool IsMap => jsonData is JsonObject;
    public bool IsArray => jsonData is JsonArray;
    public bool IsValue => jsonData is JsonValue;

    public string AsString => Json.Plain(jsonData);
    public int AsInt => int.TryParse(AsString, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;
    public long AsLong => long.TryParse(AsString, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : 0;
    public float AsFloat => float.TryParse(AsString, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0;
    public double AsDouble => double.TryParse(AsString, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) ? value : 0;
    public bool AsBool => AsString is not ("" or "0" or "false" or "False");

    public ToleranceJsonData this[string key] => new(jsonData is JsonObject map && map.TryGetPropertyValue(key, out var member) ? member : null);
    public ToleranceJsonData this[int index] => new(jsonData is JsonArray array && index >= 0 && index < array.Count ? array[index] : null);

    /// <summary>Visits the members in document order until the action answers false.</summary>
    public void ForEachInMap(Func<string, ToleranceJsonData, bool> action) {
        if (jsonData is not JsonObject map) return;
        foreach (var (key, member) in map)
            if (!action(key, member)) return;
    }

    /// <summary>Visits the elements in order until the action answers false.</summary>
    public void ForEachInArray(Func<int, ToleranceJsonData, bool> action) {
        if (jsonData is not JsonArray array) return;
        for (int i = 0; i < array.Count; i++)
            if (!action(i, array[i])) return;
    }
}
