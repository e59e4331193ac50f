namespace Lanternwood.Game;

[Record]
public struct BoolValue {
    [Authored] public bool finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
