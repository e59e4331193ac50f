namespace Lanternwood.Engine;

/// <summary>A low, high and band pass in one, stable while its frequency moves.</summary>
internal struct Filter {
    private float first, second;

    public enum Pass { Low, High, Band }

    public void Run(Span<float> wave, Pass pass, float hertz, float q) {
        float g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10, Studio.Rate * 0.45f) / Studio.Rate);
        float k = 1 / q;
        float a1 = 1 / (1 + g * (g + k));
        float a2 = g * a1;
        float a3 = g * a2;
        for (int i = 0; i < wave.Length; i++) {
            float v0 = wave[i];
            float v3 = v0 - second;
            float v1 = a1 * first + a2 * v3;
            float v2 = second + a2 * first + a3 * v3;
            first = 2 * v1 - first;
            second = 2 * v2 - second;
            wave[i] = pass switch { Pass.Low => v2, Pass.Band => k * v1, _ => v0 - k * v1 - v2 };
        }
    }
}
