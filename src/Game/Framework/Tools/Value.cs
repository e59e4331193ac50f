namespace Lanternwood.Game;

/// <summary>A value in force that a run may change, and the one that it goes back to.</summary>
[Record]
public struct Value<T> {
    [Authored] public T finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
