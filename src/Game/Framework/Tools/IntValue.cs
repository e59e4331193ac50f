namespace Lanternwood.Game;

[Record]
public struct IntValue {
    [Authored] public int finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
