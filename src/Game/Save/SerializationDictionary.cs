namespace Lanternwood.Game;

/// <summary>{"keys":[...],"values":[...]}</summary>
public sealed class SerializationDictionary<TKey, TValue> : ICollectionForm, IRecordHooks where TKey : notnull {
    [Saved] private List<TKey> keys = [];
    [Saved] private List<TValue> values = [];
    private Dictionary<TKey, TValue> target = [];

    private SerializationDictionary() { }
    public SerializationDictionary(Dictionary<TKey, TValue> _target) => target = _target;

    public Dictionary<TKey, TValue> ToDictionary() => target;
    object ICollectionForm.Collection => target;

    public void OnBeforeWrite() => (keys, values) = ([.. target.Keys], [.. target.Values]);

    public void OnAfterRead() {
        target = new(keys.Count);
        foreach (var (key, value) in keys.Zip(values)) target[key] = value;
    }
}
