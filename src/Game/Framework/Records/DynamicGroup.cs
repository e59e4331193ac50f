using System.Globalization;
using System.Reflection;

namespace Lanternwood.Game;

/// <summary>All saved records of one type.</summary>
public abstract class DynamicGroup {
    public const string globalUuidKey = "D-GI";

    public readonly bool isSingleGroup;
    /// <summary>Part of every key the group saves under.</summary>
    public string saveKeyWord { get; protected set; }
    public bool IsStrId { get; protected set; }

    /// <summary>The last uuid handed out, over all groups.</summary>
    public static int globalUuid {
        get => lastUuid ??= DataCoder.LoadValue<int>(globalUuidKey);
        protected set => lastUuid = value;
    }

    private static int? lastUuid;

    protected DynamicGroup(bool isSingle, Type record) {
        isSingleGroup = isSingle;
        string name = record.GetCustomAttribute<SavedAsAttribute>(false)?.Name
            ?? throw new InvalidOperationException($"{record.Name} needs a name to be saved as");
        saveKeyWord = WordOf($"Lanternwood.{(isSingle ? "Single" : "Multi")}DynamicGroup.{name}");
    }

    public string GetSaveFullKey(DynamicInfo info) => isSingleGroup ? $"-SD{saveKeyWord}-{info.id}" : $"-MD{saveKeyWord}-{info.uuid}";

    public static void SaveGlobalUuid() => DataCoder.SaveValue(globalUuidKey, globalUuid);

    /// <summary>The counter is read again when it is next needed.</summary>
    internal static void Reset() => lastUuid = null;

    /// <summary>Two interleaved djb2 hashes: the same on every system and in every version.</summary>
    public static string WordOf(string text) {
        uint even = 5381, odd = 5381;
        for (int i = 0; i < text.Length; i++) {
            if (i % 2 == 0) even = even * 33 ^ text[i];
            else odd = odd * 33 ^ text[i];
        }
        return ((int)(even + odd * 1566083941)).ToString(CultureInfo.InvariantCulture);
    }
}
