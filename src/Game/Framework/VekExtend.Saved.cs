namespace Lanternwood.Game;

public static partial class VekExtend {
    /// <summary>Takes the saved value; without one the pair keeps its own and the answer is false.</summary>
    public static bool Load<V>(this UniPair<string, V> uniPair) => DataCoder.LoadUniPair(uniPair);
    public static void Save<V>(this UniPair<string, V> uniPair) => DataCoder.SaveUniPair(uniPair);
    public static void RemoveSave<V>(this UniPair<string, V> uniPair) => DataCoder.RemoveKey(uniPair.Key);
}
