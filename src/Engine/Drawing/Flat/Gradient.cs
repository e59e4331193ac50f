namespace Lanternwood.Engine;

/// <summary>A colour that changes as a parameter runs from 0 to 1. In content: "0 #FFFFFF, .6 #FFC940, 1 #F2553300", or one colour.</summary>
public sealed class Gradient {
    public static readonly Gradient White = new((0, Color.White));

    private readonly (float Time, Color Color)[] keys;

    public Gradient(params ReadOnlySpan<(float Time, Color Color)> keys) => this.keys = keys.ToArray();

    public Color At(float time) {
        if (keys.Length == 1 || time <= keys[0].Time) return keys[0].Color;
        for (int i = 1; i < keys.Length; i++) {
            if (time >= keys[i].Time) continue;
            var (from, color) = keys[i - 1];
            return Color.Lerp(color, keys[i].Color, (time - from) / (keys[i].Time - from));
        }
        return keys[^1].Color;
    }

    public static Gradient Parse(string text) => new([.. Ramp.Keys(text, Color.Parse)]);
}
