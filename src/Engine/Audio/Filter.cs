namespace Lanternwood.Engine;

/// <summary>A state-variable filter (trapezoidal integration): low, high and band pass in one, stable while its cutoff moves.</summary>
internal struct Filter {
    private float bandState, lowState;

    public enum Pass { Low, High, Band }

    public void Run(Span<float> wave, Pass pass, float hertz, float q) {
        float g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10, Studio.Rate * 0.45f) / Studio.Rate);
        float k = 1 / q;
        float a1 = 1 / (1 + g * (g + k));
        float a2 = g * a1;
        float a3 = g * a2;
        for (int i = 0; i < wave.Length; i++) {
            float v0 = wave[i];
            float v3 = v0 - lowState;
            float v1 = a1 * bandState + a2 * v3;
            float v2 = lowState + a2 * bandState + a3 * v3;
            bandState = 2 * v1 - bandState;
            lowState = 2 * v2 - lowState;
            wave[i] = pass switch { Pass.Low => v2, Pass.Band => k * v1, _ => v0 - k * v1 - v2 };
        }
    }
}
