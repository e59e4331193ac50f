namespace Lanternwood.Game;

/// <summary>One saved value of the run. It is read from the store each time; an absent one is the type's default.</summary>
public sealed class RunValue<T>(string key) {
    public T? Value {
        get => DataCoder.LoadValue<T>(key);
        set => DataCoder.SaveValue(key, value);
    }
}
