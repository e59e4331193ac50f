namespace Lanternwood.Engine;

/// <summary>Names of the 32 collision layers and which pairs of them collide.</summary>
public static class Layers {
    private static readonly string[] names = new string[32];
    private static readonly uint[] meets = new uint[32];

    /// <summary>Grows when a pair is switched, so that contacts can be looked at again.</summary>
    public static int Changes { get; private set; }

    public static void Reset() {
        Array.Clear(names);
        Array.Clear(meets);
        Changes++;
    }

    public static void Name(int layer, string name) => names[layer] = name;
    public static string NameOf(int layer) => names[layer & 31] ?? "";
    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(names, name);
    public static uint Mask(params ReadOnlySpan<string> layers) {
        uint mask = 0;
        foreach (string layer in layers) mask |= 1u << Number(layer);
        return mask;
    }

    /// <summary>Mask of the layers that collide with one.</summary>
    internal static uint Partners(int layer) => meets[layer];
    public static bool Meet(int a, int b) => (meets[a] >> b & 1) != 0;
    public static void SetMeet(int a, int b, bool meet) {
        if (Meet(a, b) == meet) return;
        meets[a] ^= 1u << b;
        if (a != b) meets[b] ^= 1u << a;
        Changes++;
    }
}
