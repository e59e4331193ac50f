namespace Lanternwood.Game;

public static class EndlessManager {
    /// <summary>What enemies of an endless room are measured by.</summary>
    public static (int atk, long hp) GetBaseData(int level) =>
        (60 * level + 120 * (level / 50) + 440, (long)(((level - 5) / 10 * 0.3f + 8.5f) * ((level * 0.001f + 1) * (15 * level - 15)) + 1800));
}
