namespace Lanternwood.Game;

/// <summary>The player's equipment. Nothing is worn yet.</summary>
public static class EquipManager {
    /// <summary>Sums of what the worn pieces are; the caller may change them.</summary>
    public static Dictionary<EquipType, EffectNum> GetUserEquipEffect() =>
        Enum.GetValues<EquipType>().Where(static t => t != EquipType.通用).ToDictionary(static t => t, static _ => new EffectNum());
    /// <summary>Sums of their extras.</summary>
    public static Dictionary<EquipEffect, EffectNum> GetUserEquipEntry() =>
        Enum.GetValues<EquipEffect>().ToDictionary(static t => t, static _ => new EffectNum());

    /// <summary>A piece as the chapter's enemies drop it: any kind, plain.</summary>
    public static EquipItemInfo RandomOneEquip(int chapter) => new(Rng.Game.Through(1, 6), 1, 0);
}
