using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Lanternwood.Game;

// Texts of table cells as values. "" and "-" are empty cells.
public static partial class DataCoder {
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> cellPartsOf = [];

    public static T? ConvertStringToUniversalValue<T>(string value) => (T?)ConvertStringToUniversalValue(value, typeof(T));

    /// <summary>A cell that does not fit the type is an error, and logged unless the caller has a use for it.</summary>
    public static object ConvertStringToUniversalValue(string value, Type type, bool noLogError = false) {
        try {
            bool isEmpty = value is "" or "-";
            if (type.IsEnum) return Enum.ToObject(type, ParseScalar(value, Enum.GetUnderlyingType(type), isEmpty));
            if (Type.GetTypeCode(type) != TypeCode.Object) return ParseScalar(value, type, isEmpty);
            if (type.IsArray) return isEmpty ? Array.CreateInstance(type.GetElementType()!, 0) : ConvertStringGroupToArray(value, type)!;
            if (GetListSubType(type) is { } item) return isEmpty ? Fields.NewList(item) : ConvertStringGroupToList(value, type)!;
            if (type.IsValueType) throw Unsupported(type);
            return isEmpty ? throw Empty(type) : ConvertStringGroupToStruct(value, type);
        }
        catch (Exception) {
            if (!noLogError) Log.Error($"DataCoder: Can not convert your \"{value}\" to {type.Name}!");
            throw;
        }
    }

    public static Array? ConvertStringGroupToArray(string value, Type type) {
        if (!type.IsArray) return null;
        var item = type.GetElementType()!;
        return (Array)Fields.Finish(type, item, ParseElements(value, item));
    }

    public static IList? ConvertStringGroupToList(string value, Type type) => GetListSubType(type) is { } item ? ParseElements(value, item) : null;

    /// <summary>A record from its parts, in the order of their ordinals.</summary>
    public static object ConvertStringGroupToStruct(string value, Type type) {
        var parts = CellPartsOf(type);
        var pieces = value.Split(value.Contains(';') ? ';' : '|');
        if (pieces.Length != parts.Length)
            throw new FormatException($"DataCoder: Can not convert {value} to {type.Name} because the field count is not equal!");
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        for (int i = 0; i < parts.Length; i++) parts[i].SetValue(record, ConvertStringToUniversalValue(pieces[i], parts[i].FieldType));
        return record;
    }

    public static Type? GetListSubType(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    private static IList ParseElements(string value, Type item) {
        bool isGroup = Type.GetTypeCode(item) == TypeCode.Object;
        var list = Fields.NewList(item);
        foreach (string piece in SplitElements(value, isGroup)) list.Add(ConvertStringToUniversalValue(piece, item));
        return list;
    }

    // With both separators ";" splits the elements and "|" the parts of each; with only one, a group is a single element.
    private static string[] SplitElements(string value, bool isGroup) {
        if (value.Contains(';') && (value.Contains('|') || !isGroup)) return value.Split(';');
        return isGroup ? [value] : value.Split('|');
    }

    private static object ParseScalar(string value, Type type, bool isEmpty) {
        var code = Type.GetTypeCode(type);
        if (code == TypeCode.String) return isEmpty ? "" : value;
        if (code is TypeCode.DateTime or TypeCode.DBNull or TypeCode.Empty) throw Unsupported(type);
        if (code == TypeCode.Boolean)
            return isEmpty ? throw new FormatException($"DataCoder: Can not convert your {type.Name}") : value is not ("0" or "false");
        if (isEmpty) throw Empty(type);
        // The plain conversion would read "1,5" as 15.
        if (code is TypeCode.Single or TypeCode.Double or TypeCode.Decimal && value.Contains(','))
            throw new FormatException($"'{value}' is no number");
        return Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
    }

    private static FieldInfo[] CellPartsOf(Type type) => cellPartsOf.GetOrAdd(type, static type => {
        var found = new List<FieldInfo>();
        for (var t = type; t is not null; t = t.BaseType)
            found.AddRange(Records.Declared(t).Where(f => f.GetOrdinal() >= 0 && (t == type || !f.IsPrivate)));
        return [.. found.OrderBy(f => f.GetOrdinal())];
    });

    private static FormatException Empty(Type type) => new($"DataCoder: Can not convert your {type.Name}, it is empty!");
    private static NotSupportedException Unsupported(Type type) => new($"DataCoder: Can not convert your {type.Name}, not support this type!");
}
