using System.Reflection;

namespace Lanternwood.Game;

public static partial class VekExtend {
    /// <summary>Takes the saved value; without one the pair keeps its own and the answer is false.</summary>
    public static bool Load<V>(this UniPair<string, V> uniPair) => DataCoder.LoadUniPair(uniPair);
    public static void Save<V>(this UniPair<string, V> uniPair) => DataCoder.SaveUniPair(uniPair);
    public static void RemoveSave<V>(this UniPair<string, V> uniPair) => DataCoder.RemoveKey(uniPair.Key);

    /// <summary>The field's place among the parts of a cell, -1 if it is none.</summary>
    public static int GetOrdinal(this FieldInfo field) => field.GetCustomAttribute<OrdinalAttribute>(false)?.Ordinal ?? -1;
}
