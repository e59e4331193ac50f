namespace Lanternwood.Game;

[Record]
public struct FloatValue {
    public float finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
