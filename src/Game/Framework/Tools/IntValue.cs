namespace Lanternwood.Game;

[Record]
public struct IntValue {
    public int finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
