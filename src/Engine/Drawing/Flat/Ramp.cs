using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>A number that changes as a parameter runs from 0 to 1. In content: "0 .2, .3 1, 1 0", or one number.</summary>
public sealed class Ramp {
    public static readonly Ramp One = new((0, 1));

    private readonly (float Time, float Value)[] keys;

    public Ramp(params ReadOnlySpan<(float Time, float Value)> keys) => this.keys = keys.ToArray();

    public float At(float time) {
        if (keys.Length == 1 || time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++) {
            if (time >= keys[i].Time) continue;
            var (from, value) = keys[i - 1];
            return value + (keys[i].Value - value) * (time - from) / (keys[i].Time - from);
        }
        return keys[^1].Value;
    }

    public static Ramp Parse(string text) {
        var keys = Keys(text, part => float.Parse(part, CultureInfo.InvariantCulture));
        return new([.. keys]);
    }

    internal static List<(float Time, T Value)> Keys<T>(string text, Func<string, T> read) {
        var keys = new List<(float, T)>();
        foreach (string key in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)) {
            string[] parts = key.Split(' ', 2, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            keys.Add(parts.Length == 1 ? (0, read(parts[0])) : (float.Parse(parts[0], CultureInfo.InvariantCulture), read(parts[1])));
        }
        return keys.Count > 0 ? keys : throw new FormatException("there must be at least one value");
    }
}
