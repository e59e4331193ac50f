namespace Lanternwood.Game;

/// <summary>A reward as a server's offer names it; the numbers mean what they mean in a <see cref="BoxUnit"/>.</summary>
public sealed class ItemSimpleInfo {
    public int type, id, num;

    public BoxUnit ToUnit() => new((BoxUnitType)type, id, num);
}
