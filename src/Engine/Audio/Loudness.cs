namespace Lanternwood.Engine;

/// <summary>Measures RMS after a high pass: ears and small speakers hear little of the lowest notes.</summary>
internal struct Loudness {
    private const int WindowLength = Studio.Rate / 20;

    private float loudest, all, window, lastIn, lastOut;
    private int count;

    /// <summary>Of the loudest 50 ms.</summary>
    public readonly float Loudest => MathF.Sqrt(MathF.Max(loudest, window) / WindowLength);
    public readonly float Mean => MathF.Sqrt((all + window) / Math.Max(count, 1));

    public void Add(ReadOnlySpan<float> left, ReadOnlySpan<float> right) {
        for (int i = 0; i < left.Length; i++) {
            float value = (left[i] + right[i]) / 2;
            lastOut = 0.97f * (lastOut + value - lastIn);
            lastIn = value;
            window += lastOut * lastOut;
            count++;
            if (count % WindowLength != 0) continue;
            loudest = MathF.Max(loudest, window);
            all += window;
            window = 0;
        }
    }
}
