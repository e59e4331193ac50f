namespace Lanternwood.Game;

public static class EndlessManager {
    /// <summary>What enemies of an endless room are measured by.</summary>
    public static (int atk, long hp) GetBaseData(int level) =>
        (60 * level + 120 * (level / 50) + 440, (long)((8.5 + 0.3f * ((level - 5) / 10)) * ((1 + 0.001f * level) * (15 * (level - 1))) + 1800));
}
