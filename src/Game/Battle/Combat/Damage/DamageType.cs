namespace Lanternwood.Game;

/// <summary>How a damage number looks: what kind of hit it was, and how hard it struck.</summary>
public struct DamageType(DamageKind type = DamageKind.Normal, DamageEffect effect = DamageEffect.Plain, object? extra = null) {
    // Without this, new() would be a miss.
    public DamageType() : this(DamageKind.Normal) { }

    public DamageKind type = type;
    public DamageEffect effect = effect;
    /// <summary>For element hits: true for one of many ticks.</summary>
    public object? extra = extra;
}
