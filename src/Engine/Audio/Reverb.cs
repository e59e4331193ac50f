namespace Lanternwood.Engine;

/// <summary>A feedback delay network: eight delay lines, each damped by a low pass, mixed by a Householder matrix.</summary>
/// <param name="seconds">Until it has died away.</param>
internal sealed class Reverb(float seconds) {
    private static readonly int[] lengths = [1153, 1327, 1559, 1801, 2053, 2311, 2539, 2819];

    private readonly float[][] lines = [.. lengths.Select(static length => new float[length])];
    private readonly float[] feedback = [.. lengths.Select(length => MathF.Pow(0.001f, length / (seconds * Studio.Rate)))];
    private readonly float[] damped = new float[8];
    private readonly int[] cursors = new int[8];

    /// <summary>Adds the reverberation of the send signal to both channels; it rings on into the next call.</summary>
    public void Add(ReadOnlySpan<float> send, Span<float> left, Span<float> right) {
        Span<float> taps = stackalloc float[8];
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
