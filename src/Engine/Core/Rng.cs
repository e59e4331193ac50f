namespace Lanternwood.Engine;

/// <summary>A seedable random source (SplitMix64). Rules draw from <see cref="Game"/>, visual effects from <see cref="Looks"/>.</summary>
public sealed class Rng(ulong seed) {
    public static Rng Game { get; private set; } = new(1);
    public static Rng Looks { get; private set; } = new(2);

    private ulong state = seed;

    public static void Seed(ulong seed) {
        Game = new Rng(seed);
        Looks = new Rng(~seed);
    }

    private ulong Next() {
        state += 0x9E3779B97F4A7C15;
        ulong z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }

    /// <summary>In [0, 1), never 1, so that a chance of 1 always passes.</summary>
    public float Value() => (Next() >> 40) * (1f / (1 << 24));

    /// <summary>In [from, to), never <paramref name="to"/>.</summary>
    public float Range(float from, float to) {
        float value = from + (to - from) * Value();
        // Rounding can reach or pass the excluded end.
        if (to > from) return MathF.Min(value, MathF.BitDecrement(to));
        return to < from ? MathF.Max(value, MathF.BitIncrement(to)) : from;
    }

    /// <summary>A whole number from <paramref name="from"/> up to, but not including, <paramref name="to"/>.</summary>
    public int Below(int from, int to) => to <= from ? from : from + (int)(Next() % (ulong)((long)to - from));

    /// <summary>A whole number from <paramref name="from"/> up to and including <paramref name="to"/>.</summary>
    public int Through(int from, int to) => to < from ? from : from + (int)(Next() % (ulong)((long)to - from + 1));

    public bool Chance(float chance) => Value() < chance;

    public void Shuffle<T>(IList<T> list) {
        for (int i = list.Count - 1; i > 0; i--) {
            int j = Through(0, i);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
