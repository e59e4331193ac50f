namespace Lanternwood.Engine;

/// <summary>One channel of a rendered note, in 16 bits and without its silent end: a piece of music keeps hundreds of them.</summary>
internal sealed class Wave {
    private readonly short[] samples;
    /// <summary>The value of one step of a sample.</summary>
    private readonly float step;

    public Wave(ReadOnlySpan<float> values) {
        float peak = 1e-9f;
        foreach (float value in values) peak = MathF.Max(peak, MathF.Abs(value));
        step = peak / short.MaxValue;
        int length = values.Length;
        while (length > 0 && MathF.Abs(values[length - 1]) < step) length--;
        samples = new short[length];
        for (int i = 0; i < length; i++) samples[i] = (short)MathF.Round(values[i] / step);
    }

    /// <param name="start">Where it begins in the target; may lie outside.</param>
    public void MixInto(Span<float> target, int start, float volume) {
        int end = Math.Min(start + samples.Length, target.Length);
        float scale = step * volume;
        for (int i = Math.Max(start, 0); i < end; i++) target[i] += samples[i - start] * scale;
    }
}
