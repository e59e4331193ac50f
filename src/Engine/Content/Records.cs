using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Lanternwood.Engine;

/// <summary>
/// Writes objects as compact JSON, one member per field, and reads them back. Fields are saved when they are public or marked
/// <see cref="SavedAttribute"/>; <see cref="NonSerializedAttribute"/> keeps one out. A field that the text lacks keeps its value, so
/// records may gain fields over the years.
/// </summary>
public static class Records {
    private static readonly Dictionary<Type, FieldInfo[]> fieldsOf = [], savedOf = [];

    /// <summary>Public and marked fields in declaration order, those of the base first.</summary>
    public static FieldInfo[] FieldsOf(Type type) {
        lock (fieldsOf) {
            if (fieldsOf.TryGetValue(type, out var known)) return known;
            var found = new List<FieldInfo>();
            for (var t = type; t is not null && t != typeof(object); t = t.BaseType)
                found.InsertRange(0, Declared(t).Where(f => f.IsPublic || f.IsDefined(typeof(SavedAttribute))));
            fieldsOf[type] = [.. found];
            return fieldsOf[type];
        }
    }

    /// <summary>All instance fields that a type itself declares, whatever their access.</summary>
    public static IEnumerable<FieldInfo> Declared(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .OrderBy(f => f.MetadataToken);

    public static string ToText(object record) {
        var to = new ArrayBufferWriter<byte>(256);
        using (var writer = new Utf8JsonWriter(to, Json.Compact)) Write(writer, record, record.GetType());
        return Encoding.UTF8.GetString(to.WrittenSpan);
    }

    /// <summary>A new record. Throws <see cref="JsonException"/> for a text that holds none.</summary>
    public static T FromText<T>(string text) => (T)FromText(typeof(T), text);
    public static object FromText(Type type, string text) {
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        Overwrite(record, text);
        return record;
    }

    /// <summary>
    /// Sets the fields that the text holds. Throws <see cref="JsonException"/>, before any change, for a text that holds no record.
    /// </summary>
    public static void Overwrite(object record, string text) {
        using var document = JsonDocument.Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException($"no {record.GetType().Name} in '{text}'");
        Fill(record, document.RootElement);
    }

    private static FieldInfo[] SavedOf(Type type) {
        lock (savedOf) {
            if (savedOf.TryGetValue(type, out var known)) return known;
            savedOf[type] = [.. FieldsOf(type).Where(f => !f.IsDefined(typeof(NonSerializedAttribute)) && CheckSavable(type, f))];
            return savedOf[type];
        }
    }

    private static bool CheckSavable(Type type, FieldInfo field) {
        if (CanSave(field.FieldType)) return true;
        Log.Error($"{type.Name}.{field.Name} would be lost: a {field.FieldType.Name} cannot be saved");
        return false;
    }

    private static bool CanSave(Type type) {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal)) return true;
        if (Fields.ItemType(type) is { } item) return CanSave(item);
        return !type.IsAbstract && type.Namespace != "System" && !Fields.IsThing(type) && !typeof(Delegate).IsAssignableFrom(type) &&
            !typeof(IEnumerable).IsAssignableFrom(type);
    }

    private static void Write(Utf8JsonWriter to, object? value, Type type) {
        switch (value) {
            case null when type == typeof(string): to.WriteStringValue(""); break;
            case null when Fields.ItemType(type) is not null:
                to.WriteStartArray();
                to.WriteEndArray();
                break;
            case null: to.WriteNullValue(); break;
            case string text: to.WriteStringValue(text); break;
            case char sign: to.WriteStringValue(sign.ToString()); break;
            case bool flag: to.WriteBooleanValue(flag); break;
            case float number when float.IsFinite(number): to.WriteNumberValue(number); break;
            case double number when double.IsFinite(number): to.WriteNumberValue(number); break;
            case float or double: to.WriteStringValue(((IFormattable)value).ToString(null, CultureInfo.InvariantCulture)); break;
            case decimal number: to.WriteNumberValue(number); break;
            case ulong number: to.WriteNumberValue(number); break;
            case Enum member: to.WriteRawValue(member.ToString("D")); break;
            case IConvertible number: to.WriteNumberValue(number.ToInt64(CultureInfo.InvariantCulture)); break;
            case IList list:
                var item = Fields.ItemType(type)!;
                to.WriteStartArray();
                foreach (object? entry in list) Write(to, entry, item);
                to.WriteEndArray();
                break;
            default:
                (value as IRecordHooks)?.OnBeforeWrite();
                to.WriteStartObject();
                foreach (var field in SavedOf(type)) {
                    to.WritePropertyName(field.Name);
                    Write(to, field.GetValue(value), field.FieldType);
                }
                to.WriteEndObject();
                break;
        }
    }

    private static void Fill(object record, JsonElement from) {
        foreach (var field in SavedOf(record.GetType())) {
            if (!from.TryGetProperty(field.Name, out var saved)) continue;
            if (TryRead(saved, field.FieldType, field.GetValue(record), out object? value)) field.SetValue(record, value);
        }
        (record as IRecordHooks)?.OnAfterRead();
    }

    /// <summary>False when the saved value does not fit the field's type: a field whose type changed must not lose the whole record.</summary>
    private static bool TryRead(JsonElement from, Type type, object? current, out object? value) {
        value = null;
        if (Fields.ItemType(type) is { } item) {
            if (from.ValueKind != JsonValueKind.Array) return false;
            var list = Fields.NewList(item);
            foreach (var entry in from.EnumerateArray()) list.Add(TryRead(entry, item, null, out object? read) ? read : Empty(item));
            value = Fields.Finish(type, item, list);
            return true;
        }
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal)) return TryReadPlain(from, type, out value);
        if (from.ValueKind == JsonValueKind.Null) return !type.IsValueType;
        if (from.ValueKind != JsonValueKind.Object) return false;
        value = current ?? Activator.CreateInstance(type, nonPublic: true)!;
        Fill(value, from);
        return true;
    }

    private static object? Empty(Type type) => type == typeof(string) ? "" : type.IsValueType ? Activator.CreateInstance(type) : null;

    private static bool TryReadPlain(JsonElement from, Type type, out object? value) {
        value = null;
        string? text = from.ValueKind switch {
            JsonValueKind.String => from.GetString(),
            JsonValueKind.Number => from.GetRawText(),
            JsonValueKind.True => type == typeof(bool) || type == typeof(string) ? "true" : "1",
            JsonValueKind.False => type == typeof(bool) || type == typeof(string) ? "false" : "0",
            _ => null,
        };
        if (text is null) return false;
        if (type == typeof(string)) value = text;
        else {
            try {
                if (type == typeof(bool)) value = text is "true" or "1" || (text is "false" or "0" ? false : throw new FormatException());
                else if (type.IsEnum)
                    value = Enum.ToObject(type, Convert.ChangeType(text, Enum.GetUnderlyingType(type), CultureInfo.InvariantCulture));
                else value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception error) when (error is FormatException or OverflowException) { return false; }
        }
        return true;
    }
}
