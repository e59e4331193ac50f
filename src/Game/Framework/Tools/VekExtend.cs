using System.Globalization;
using System.Reflection;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>Extension methods for events, delayed calls, texts, cells, tolerant look-ups.</summary>
public static partial class VekExtend {
    /// <summary>The listener falls away with its holder.</summary>
    public static EventListener AddEventListener(this object? holder, string eventName, EventCallback callback, int order = 0) {
        var listener = new EventListener(holder, eventName, callback, order);
        EventSender.DefaultInstance.Add(listener);
        return listener;
    }

    public static void RemoveEventListener(this object? holder, EventListener listener) => EventSender.DefaultInstance.Remove(listener);
    /// <summary>All of the holder's listeners of one event, or of every event.</summary>
    public static void RemoveEventListener(this object? holder, string? eventName = null) => EventSender.DefaultInstance.Remove(holder, eventName);
    public static void SendEvent(this object? holder, string eventName, object?[]? args = null) => EventSender.DefaultInstance.Send(eventName, args);

    public static void Schedule(this Component component, string scheduleName, Func<object?[]?, bool> action, params object?[]? args) =>
        PerFrameCallbacker.Schedule(component, scheduleName, action, args);
    public static bool IsScheduled(this Component component, string scheduleName) => PerFrameCallbacker.IsScheduled(component, scheduleName);
    public static void Unschedule(this Component component, string scheduleName) => PerFrameCallbacker.Unschedule(component, scheduleName);
    public static void UnscheduleAll(this Component component) => PerFrameCallbacker.UnscheduleAll(component);
    public static void DelayCall(this object? holder, float delay, Action? callback, bool isAffectOnTimeScale = false) =>
        PerFrameCallbacker.DelayCall(holder, delay, callback, isAffectOnTimeScale);

    public static string ToText(this string? textId) => StaticText.GetText(textId);
    /// <summary>The text with values in the places {0}, {1} and so on.</summary>
    public static string ToText(this string? textId, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.InvariantCulture, textId.ToText(), values);

    public static T? GetRandomInfo<T>(this IEnumerable<T> infos, bool deleteFromInfosWhenFind = false) where T : WeightInfo =>
        WeightInfo.GetRandomInfo(infos, deleteFromInfosWhenFind);

    /// <summary>A table cell as a value. A cell that cannot be read is logged and thrown back at the caller.</summary>
    public static T ParseTo<T>(this string text) => (T)DataCoder.ConvertStringToUniversalValue(text, typeof(T))!;

    /// <summary>The same, but a cell that cannot be read is the type's default.</summary>
    public static T? TryParseTo<T>(this string? text) {
        if (text is null) return default;
        try { return (T?)DataCoder.ConvertStringToUniversalValue(text, typeof(T), noLogError: true); }
        catch (Exception) { return default; }
    }

    public static V? TryGetValue<K, V>(this IReadOnlyDictionary<K, V> map, K key) => map.TryGetValue(key, out var value) ? value : default;
    public static JsonNode? TryGetValue(this JsonNode? node, string key) => (node as JsonObject)?[key];

    /// <summary>True when the map changed. References count as equal only when they are the very same object.</summary>
    public static bool TryAddOrReplaceValue<K, V>(this Dictionary<K, V> map, K key, V value) where K : notnull {
        if (map.TryGetValue(key, out var old)
            && (typeof(V).IsValueType ? EqualityComparer<V>.Default.Equals(old, value) : ReferenceEquals(old, value)))
            return false;
        map[key] = value;
        return true;
    }

    /// <summary>Calls the action with index and element until it answers false. Backwards, it may remove what it is given.</summary>
    public static void ForEachQuick<T>(this IList<T> sequence, Func<int, T, bool> action, bool reverseForEach = false) {
        int count = sequence.Count;
        for (int i = 0; i < count; i++) {
            int index = reverseForEach ? count - 1 - i : i;
            if (!action(index, sequence[index])) return;
        }
    }

    public static Component? GetFirstBehaviour(this Node node) => node.Components.Count > 0 ? node.Components[0] : null;

    public static bool HasAttribute<M>(this FieldInfo field) where M : Attribute => field.IsDefined(typeof(M), false);
}
