using System.Buffers.Binary;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

// Values as bytes. Nothing in a file tells its type, so a key is always read as the type it was saved with.
public static partial class DataCoder {
    private static readonly string[] textResources = [".json", ".txt", ".ini"];
    /// <summary>By save key: how to read a bound value now, and what it was when it was last loaded or saved.</summary>
    private static readonly Dictionary<string, (Func<object?> Read, byte[] Saved)> boundValues = [];

    /// <summary>Numbers in their own width, texts in UTF-8, documents, records and collections as JSON.</summary>
    public static byte[] GetValueBytes(object? value) {
        if (value is null) return [];
        if (value is string text) return textEncoding.GetBytes(text);
        if (value is JsonNode document) return textEncoding.GetBytes(Json.Text(document));
        if (value is decimal number) return textEncoding.GetBytes(number.ToString(CultureInfo.InvariantCulture));
        using var to = new MemoryStream();
        if (value is Array array) {
            var item = array.GetType().GetElementType()!;
            if (WidthOf(item) == 0) throw UnsupportedValue(value);
            foreach (object element in array) WriteFixed(to, element);
        }
        else if (WidthOf(value.GetType()) > 0) WriteFixed(to, value);
        else if (value is DateTime or DBNull) throw UnsupportedValue(value);
        else {
            try { return textEncoding.GetBytes(Records.ToText(CollectionForm.Wrap(value) ?? value)); }
            catch (Exception error) { throw UnsupportedValue(value, error); }
        }
        return to.ToArray();
    }

    /// <summary>An absent collection is not saved, so that the earlier one stays; any other absent value loads as absent.</summary>
    public static void SaveValue<T>(string key, T value) {
        if (value is null && CollectionForm.TypeFor(typeof(T)) is not null) return;
        SaveToEncodeBytes(key, GetValueBytes(value));
    }

    /// <summary>False and the type's default for a key that is absent or cannot be read as this type.</summary>
    public static bool LoadValue<T>(string key, [MaybeNullWhen(false)] out T outValue) {
        outValue = default;
        if (LoadFromEncodeBytes(key) is not { } bytes) return false;
        try {
            if (ValueFrom(typeof(T), bytes) is not T value) return false;
            outValue = value;
            return true;
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException) {
            Log.Error($"the saved value of '{key}' is damaged: {error.Message}");
            return false;
        }
    }

    public static T? LoadValue<T>(string key) => LoadValue(key, out T? value) ? value : default;

    /// <summary>Overwrites the fields of a record that were saved; the others keep their values.</summary>
    public static bool LoadStruct(string key, object structInstance) {
        if (LoadFromEncodeBytes(key) is not { } bytes) return false;
        try {
            Records.Overwrite(structInstance, textEncoding.GetString(bytes));
            return true;
        }
        catch (JsonException error) {
            Log.Error($"the saved value of '{key}' is damaged: {error.Message}");
            return false;
        }
    }

    public static void SaveUniPair<V>(UniPair<string, V> uniPair) {
        SaveValue(uniPair.Key, uniPair.Value);
        WatchForUnsavedChanges(uniPair.Key, () => uniPair.Value);
    }

    /// <summary>The pair keeps its value when nothing is saved.</summary>
    public static bool LoadUniPair<V>(UniPair<string, V> uniPair) {
        bool isSaved = LoadValue<V>(uniPair.Key, out var value);
        if (isSaved) uniPair.Value = value!;
        WatchForUnsavedChanges(uniPair.Key, () => uniPair.Value);
        return isSaved;
    }

    /// <summary>For a value that can change without being written. Call it whenever the value was loaded or saved.</summary>
    internal static void WatchForUnsavedChanges(string key, Func<object?> read) => boundValues[key] = (read, GetValueBytes(read()));

    /// <summary>A value that was changed without a Save() would lose the change without a word.</summary>
    private static void ReportUnsavedChanges() {
        foreach (var (key, (read, saved)) in boundValues) {
            if (!GetValueBytes(read()).AsSpan().SequenceEqual(saved)) Log.Error($"'{key}' was changed, but not saved");
        }
    }

    public static JsonNode? GetJsonFromString(string? str) => Json.Parse(str);

    public static string? GetStringFromAssetsResources(string filePathWithNoSuffix) {
        foreach (string extension in textResources) {
            if (Resources.Text(filePathWithNoSuffix, extension) is { } text) return text;
        }
        return null;
    }

    public static JsonNode? GetJsonFromAssetsResources(string filePathWithNoSuffix) =>
        Json.Parse(GetStringFromAssetsResources(filePathWithNoSuffix), filePathWithNoSuffix + ".json");

    /// <summary>The bytes of a file that came with the game; false and none if it is missing or cannot be read.</summary>
    public static void GetFileDataFromStreamingAssetsPath(string filePathWithoutStreamingHeader, Action<bool, byte[]?>? onReadFinished) {
        byte[]? data = SafeFolder.ReadFile(Path.Combine(Resources.Root, filePathWithoutStreamingHeader));
        onReadFinished?.Invoke(data is not null, data);
    }

    private static ArgumentException UnsupportedValue(object value, Exception? cause = null) => new($"Can not get value bytes from {value}", cause);

    private static object? ValueFrom(Type type, byte[] bytes) {
        if (type.IsArray) {
            var item = type.GetElementType()!;
            int width = WidthOf(item);
            if (width == 0) return null;
            var array = Array.CreateInstance(item, bytes.Length / width);
            for (int i = 0; i < array.Length; i++) array.SetValue(ReadFixed(item, bytes.AsSpan(i * width)), i);
            return array;
        }
        if (bytes.Length < WidthOf(type)) throw new FormatException($"{bytes.Length} bytes are too few for {type.Name}");
        if (WidthOf(type) > 0) return ReadFixed(type, bytes);
        string text = textEncoding.GetString(bytes);
        if (type == typeof(string)) return text;
        if (type == typeof(decimal)) return decimal.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(DateTime) || type == typeof(DBNull)) return null;
        if (typeof(JsonNode).IsAssignableFrom(type)) return Json.Parse(text) ?? throw new JsonException("this is no JSON");
        if (CollectionForm.TypeFor(type) is { } form) return ((ICollectionForm)Records.FromText(form, text)).Collection;
        return Records.FromText(type, text);
    }

    /// <summary>Bytes of a value whose type has a fixed width, else 0.</summary>
    private static int WidthOf(Type type) => Type.GetTypeCode(type) switch {
        TypeCode.Boolean or TypeCode.Byte => 1,
        TypeCode.Char or TypeCode.SByte or TypeCode.Int16 or TypeCode.UInt16 => 2,
        TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Single => 4,
        TypeCode.Int64 or TypeCode.UInt64 or TypeCode.Double => 8,
        _ => 0,
    };

    private static void WriteFixed(Stream to, object value) {
        Span<byte> bytes = stackalloc byte[8];
        var number = (IConvertible)value;
        var type = number.GetTypeCode();
        // The low bytes of the widest form are the bytes of every narrower one.
        BinaryPrimitives.WriteInt64LittleEndian(bytes, type switch {
            TypeCode.Single => BitConverter.SingleToInt32Bits((float)value),
            TypeCode.Double => BitConverter.DoubleToInt64Bits((double)value),
            TypeCode.UInt64 => unchecked((long)number.ToUInt64(null)),
            TypeCode.Char => (char)value,
            _ => number.ToInt64(null),
        });
        to.Write(bytes[..WidthOf(value.GetType())]);
    }

    private static object ReadFixed(Type type, ReadOnlySpan<byte> from) {
        object value = Type.GetTypeCode(type) switch {
            TypeCode.Boolean => from[0] != 0,
            TypeCode.Byte => from[0],
            TypeCode.SByte => unchecked((sbyte)BinaryPrimitives.ReadInt16LittleEndian(from)),
            TypeCode.Char => (char)BinaryPrimitives.ReadUInt16LittleEndian(from),
            TypeCode.Int16 => BinaryPrimitives.ReadInt16LittleEndian(from),
            TypeCode.UInt16 => BinaryPrimitives.ReadUInt16LittleEndian(from),
            TypeCode.Int32 => BinaryPrimitives.ReadInt32LittleEndian(from),
            TypeCode.UInt32 => BinaryPrimitives.ReadUInt32LittleEndian(from),
            TypeCode.Single => BinaryPrimitives.ReadSingleLittleEndian(from),
            TypeCode.Int64 => BinaryPrimitives.ReadInt64LittleEndian(from),
            TypeCode.UInt64 => BinaryPrimitives.ReadUInt64LittleEndian(from),
            _ => BinaryPrimitives.ReadDoubleLittleEndian(from),
        };
        return type.IsEnum ? Enum.ToObject(type, value) : value;
    }
}
