namespace Lanternwood.Game;

/// <summary>How a damage number looks: what kind of hit it was, and how hard it struck.</summary>
public struct DamageType(int type = 1, int effect = 1, object? extra = null) {
    public const int Miss = 0, Normal = 1, Heal = 4, Protected = 5, Poison = 6, Fire = 7, Thunder = 8, Ice = 9, Skill = 10;
    public const int Plain = 1, Crit = 2, HeadShot = 3, Kill = 4, HealEffect = 5, Element = 6;

    // Without this, new() would be a miss.
    public DamageType() : this(Normal) { }

    public int type = type, effect = effect;
    /// <summary>For element hits: true for one of many ticks.</summary>
    public object? extra = extra;
}
