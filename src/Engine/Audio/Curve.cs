namespace Lanternwood.Engine;

/// <summary>A value that may glide through several points: "880", "C5>G5", "300>2400>300". "x2" is a multiple of the note played.</summary>
public sealed class Curve(float[] points, bool relative = false) {
    public static readonly Curve One = new([1]), Note = new([1], true);

    private readonly bool rising = points.All(p => p > 0);

    /// <summary>The value at a part, 0 to 1, of the way.</summary>
    public float At(float way, float note = 1) {
        float value = points[0];
        if (points.Length > 1) {
            float place = Math.Clamp(way, 0, 1) * (points.Length - 1);
            int i = Math.Min((int)place, points.Length - 2);
            // Ears hear ratios: a glide is even in octaves wherever it can be.
            value = rising ? points[i] * MathF.Pow(points[i + 1] / points[i], place - i) : points[i] + (points[i + 1] - points[i]) * (place - i);
        }
        return relative ? value * note : value;
    }
}
