namespace Lanternwood.Game;

public sealed class EventPropLibUnit : WeightInfo {
    [Ordinal(0)] public Prop_Item propType;
}
