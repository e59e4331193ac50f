namespace Lanternwood.Game;

/// <summary>A value in force that a run may change, and the one that it goes back to.</summary>
[Record]
public struct Value<T> {
    public T finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}

[Record]
public struct BoolValue {
    public bool finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}

[Record]
public struct FloatValue {
    public float finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}

[Record]
public struct IntValue {
    public int finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
