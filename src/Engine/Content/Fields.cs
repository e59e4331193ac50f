using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Lanternwood.Engine;

/// <summary>Which members content can set, how texts become their values, and how copies take them over.</summary>
public static class Fields {
    private static readonly Dictionary<Type, Field[]> ofType = [];
    private static readonly Dictionary<Type, Func<string, object?>> assets = [];
    private static readonly Dictionary<Type, Func<string, object>> standIns = [];

    internal static void Init() {
        lock (ofType) {
            assets.Clear();
            standIns.Clear();
        }
        Asset(Templates.Load);
    }

    /// <summary>Makes a type nameable by resource path. Its values are shared by all copies.</summary>
    /// <param name="standIn">What content gets, besides the error line, in place of something that is not there.</param>
    public static void Asset<T>(Func<string, T?> load, Func<string, T>? standIn = null) where T : class {
        lock (ofType) {
            assets[typeof(T)] = path => load(path);
            if (standIn is not null) standIns[typeof(T)] = standIn;
            ofType.Clear();
        }
    }

    internal static object? StandIn(Type type, string text) => standIns.TryGetValue(type, out var make) ? make(text) : null;

    public static Field[] Of(Type type) {
        lock (ofType) {
            if (ofType.TryGetValue(type, out var known)) return known;
            var found = new List<Field>();
            for (var t = type; t is not null && t != typeof(object) && t != typeof(Thing); t = t.BaseType) {
                var members = t.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);
                found.InsertRange(0, members.Where(IsAuthored).Select(m => new Field(m)));
            }
            Field[] fields = [.. found.DistinctBy(f => f.Name)];
            ofType[type] = fields;
            return fields;
        }
    }

    public static Field? Find(Type type, string name) => Array.Find(Of(type), f => f.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static bool IsAuthored(MemberInfo member) {
        if (!member.IsDefined(typeof(AuthoredAttribute))) return false;
        var type = member switch {
            FieldInfo { IsInitOnly: false } f => f.FieldType,
            PropertyInfo { SetMethod.IsPublic: true, GetMethod.IsPublic: true } p when p.GetIndexParameters().Length == 0 => p.PropertyType,
            _ => null,
        };
        return type is not null && IsSupported(type);
    }

    private static bool IsSupported(Type type) {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return IsPlain(type) || IsThing(type) || assets.ContainsKey(type) || type == typeof(EventList) || IsRecord(type) ||
            (ItemType(type) is { } item && IsSupported(item));
    }

    internal static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Vector2) ||
        type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Quaternion) || type == typeof(Color);
    internal static bool IsThing(Type type) => typeof(Thing).IsAssignableFrom(type);
    internal static bool IsRecord(Type type) => type.IsDefined(typeof(RecordAttribute));
    /// <summary>The element type of an array or list; null for anything else.</summary>
    internal static Type? ItemType(Type type) {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }

    /// <summary>A value from its text. Things are named by path and cannot be read here.</summary>
    public static object? Parse(Type type, string text) {
        if (Nullable.GetUnderlyingType(type) is { } inner) return text.Length == 0 ? null : Parse(inner, text);
        if (type == typeof(string)) return text;
        if (assets.TryGetValue(type, out var load))
            return text.Length == 0 ? null : load(text) ?? throw new FormatException($"there is no {type.Name} '{text}'");
        if (ItemType(type) is { } item) {
            var parts = text.Length == 0 ? [] : text.Split(text.Contains('|') ? '|' : ',', StringSplitOptions.TrimEntries);
            var list = NewList(item);
            foreach (string part in parts) list.Add(Parse(item, part));
            return Finish(type, item, list);
        }
        text = text.Trim();
        if (type == typeof(bool)) return text.ToLowerInvariant() switch {
            "true" or "1" or "yes" => true,
            "false" or "0" or "no" => false,
            _ => throw new FormatException($"'{text}' is neither true nor false"),
        };
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out object? member)
                ? member
                : throw new FormatException($"'{text}' is no {type.Name}");
        if (type == typeof(Color)) return Color.Parse(text);
        if (type == typeof(Vector2)) {
            var n = Numbers(text, 2);
            return new Vector2(n[0], n[1]);
        }
        if (type == typeof(Vector3)) {
            var n = Numbers(text, 3);
            return new Vector3(n[0], n[1], n[2]);
        }
        if (type == typeof(Vector4)) {
            var n = Numbers(text, 4);
            return new Vector4(n[0], n[1], n[2], n[3]);
        }
        if (type == typeof(Quaternion)) {
            var n = Numbers(text, 3);
            return Space.Turn(n[0], n[1], n[2]);
        }
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    /// <summary>Numbers between blanks or commas; a single one stands for all.</summary>
    internal static float[] Numbers(string text, int count) {
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != count && parts.Length != 1) throw new FormatException($"'{text}' must be {count} numbers");
        var numbers = new float[count];
        for (int i = 0; i < count; i++) numbers[i] = float.Parse(parts[parts.Length == 1 ? 0 : i], CultureInfo.InvariantCulture);
        return numbers;
    }

    public static IList NewList(Type item) => (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
    public static object Finish(Type type, Type item, IList list) {
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(item, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    /// <summary>Takes all fields of <paramref name="from"/> over, with things of the copied tree exchanged for their copies.</summary>
    internal static void Copy(object from, object to, Dictionary<Thing, Thing> copies) {
        foreach (var field in Of(from.GetType())) {
            object? value = field.Get(from);
            if (value is not null && !IsPlain(field.Type)) value = Copy(value, copies);
            field.Set(to, value);
        }
    }

    internal static object Copy(object value, Dictionary<Thing, Thing> copies) {
        var type = value.GetType();
        if (IsPlain(type) || assets.ContainsKey(type)) return value;
        if (value is Thing thing) return copies.GetValueOrDefault(thing, thing);
        if (value is EventList events) return events.Copy(copies);
        if (value is IList list && ItemType(type) is { } item) {
            if (type.IsArray && IsPlain(item)) return ((Array)value).Clone();
            var fresh = NewList(item);
            foreach (object? entry in list) fresh.Add(entry is null ? null : Copy(entry, copies));
            return Finish(type, item, fresh);
        }
        if (!IsRecord(type)) return value;
        object copy = Activator.CreateInstance(type)!;
        Copy(value, copy, copies);
        return copy;
    }
}
