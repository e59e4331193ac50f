namespace Lanternwood.Engine;

/// <summary>A value that may glide through several points: "880", "C5>G5", "300>2400>300". "x2" is a multiple of the note played.</summary>
public sealed class Curve(float[] points, bool relative = false) {
    public static readonly Curve One = new([1]), Note = new([1], true);

    private readonly bool exponential = points.All(p => p > 0);

    /// <summary>The value at a progress from 0 to 1.</summary>
    public float At(float progress, float note = 1) {
        float value = points[0];
        if (points.Length > 1) {
            float position = Math.Clamp(progress, 0, 1) * (points.Length - 1);
            int i = Math.Min((int)position, points.Length - 2);
            // Pitch is heard in ratios, so positive values are interpolated exponentially.
            value = exponential
                ? points[i] * MathF.Pow(points[i + 1] / points[i], position - i)
                : points[i] + (points[i + 1] - points[i]) * (position - i);
        }
        return relative ? value * note : value;
    }
}
