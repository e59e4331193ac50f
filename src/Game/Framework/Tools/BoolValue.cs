namespace Lanternwood.Game;

[Record]
public struct BoolValue {
    public bool finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
