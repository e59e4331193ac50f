namespace Lanternwood.Engine;

/// <summary>A room: eight echoes that feed each other and lose their brightness on the way.</summary>
internal static class Reverb {
    private static readonly int[] lengths = [1153, 1327, 1559, 1801, 2053, 2311, 2539, 2819];

    /// <summary>Adds the room's answer to what was sent into it.</summary>
    public static void Add(float[] sent, float[] left, float[] right, float seconds) {
        var lines = lengths.Select(l => new float[l]).ToArray();
        var places = new int[8];
        Span<float> damped = stackalloc float[8];
        Span<float> now = stackalloc float[8];
        Span<float> keep = stackalloc float[8];
        for (int i = 0; i < 8; i++) keep[i] = MathF.Pow(0.001f, lengths[i] / (seconds * Studio.Rate));
        for (int n = 0; n < sent.Length; n++) {
            float sum = 0;
            for (int i = 0; i < 8; i++) {
                now[i] = damped[i] += 0.55f * (lines[i][places[i]] - damped[i]);
                sum += now[i];
            }
            left[n] += 0.5f * (now[0] - now[2] + now[4] - now[6]);
            right[n] += 0.5f * (now[1] - now[3] + now[5] - now[7]);
            // Each line gets all others back, mirrored: nothing is lost but what the walls keep.
            sum *= 0.25f;
            for (int i = 0; i < 8; i++) {
                lines[i][places[i]] = sent[n] * 0.5f + (now[i] - sum) * keep[i];
                if (++places[i] == lengths[i]) places[i] = 0;
            }
        }
    }
}
