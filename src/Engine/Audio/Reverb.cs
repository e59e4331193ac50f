namespace Lanternwood.Engine;

/// <summary>A feedback delay network: eight delay lines, each damped by a low pass, mixed by a Householder matrix.</summary>
internal static class Reverb {
    private static readonly int[] lengths = [1153, 1327, 1559, 1801, 2053, 2311, 2539, 2819];

    /// <summary>Adds the reverberation of the send signal to both channels.</summary>
    public static void Add(float[] send, float[] left, float[] right, float seconds) {
        var lines = lengths.Select(l => new float[l]).ToArray();
        var cursors = new int[8];
        Span<float> damped = stackalloc float[8];
        Span<float> taps = stackalloc float[8];
        Span<float> feedback = stackalloc float[8];
        for (int i = 0; i < 8; i++) feedback[i] = MathF.Pow(0.001f, lengths[i] / (seconds * Studio.Rate));
        for (int n = 0; n < send.Length; n++) {
            float sum = 0;
            for (int i = 0; i < 8; i++) {
                damped[i] += 0.55f * (lines[i][cursors[i]] - damped[i]);
                taps[i] = damped[i];
                sum += taps[i];
            }
            left[n] += 0.5f * (taps[0] - taps[2] + taps[4] - taps[6]);
            right[n] += 0.5f * (taps[1] - taps[3] + taps[5] - taps[7]);
            // The Householder reflection loses no energy, so the feedback gains alone set the decay time.
            sum *= 0.25f;
            for (int i = 0; i < 8; i++) {
                lines[i][cursors[i]] = send[n] * 0.5f + (taps[i] - sum) * feedback[i];
                cursors[i]++;
                if (cursors[i] == lengths[i]) cursors[i] = 0;
            }
        }
    }
}
