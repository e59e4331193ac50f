namespace Lanternwood.Game;

/// <summary>{"keys":[...],"values":[...]}, by ascending key.</summary>
public sealed class SerializationSortedDictionary<TKey, TValue> : ICollectionForm, IRecordHooks where TKey : notnull {
    [Saved] private List<TKey> keys = [];
    [Saved] private List<TValue> values = [];
    private SortedDictionary<TKey, TValue> target = [];

    private SerializationSortedDictionary() { }
    public SerializationSortedDictionary(SortedDictionary<TKey, TValue> _target) => target = _target;

    public SortedDictionary<TKey, TValue> ToSortedDictionary() => target;
    object ICollectionForm.Collection => target;

    public void OnBeforeWrite() => (keys, values) = ([.. target.Keys], [.. target.Values]);

    public void OnAfterRead() {
        target = [];
        foreach (var (key, value) in keys.Zip(values)) target[key] = value;
    }
}
