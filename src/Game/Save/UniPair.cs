namespace Lanternwood.Game;

/// <summary>A key and a value of any kind.</summary>
public class UniPair(object? key, object? value) {
    public object? uniKey = key;
    public object? uniValue = value;

    public override string ToString() => $"{uniKey}:{uniValue}";
}

/// <summary>
/// With a text as key this is a saved pair: the owner gives a default, calls Load once, and Save after each change. It also
/// serves as a result of two values.
/// </summary>
public class UniPair<TKey, TValue>(TKey key, TValue value) : UniPair(key, value) {
    public TKey Key { get => (TKey)uniKey!; set => uniKey = value; }
    public TValue Value { get => (TValue)uniValue!; set => uniValue = value; }
}
