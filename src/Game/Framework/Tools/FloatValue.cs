namespace Lanternwood.Game;

[Record]
public struct FloatValue {
    [Authored] public float finalValue, baseValue;
    public void Reset() => finalValue = baseValue;
}
