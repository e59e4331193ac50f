namespace Lanternwood.Engine;

/// <summary>Turns one layer of one note into samples.</summary>
/// <param name="tune">Factor on every pitch and filter of the layer, also on those written in hertz.</param>
internal ref struct Synth(Layer layer, float note, float tune, float held, Rng rng) {
    // Curves and envelopes are evaluated once per block of so many samples.
    private const int Block = 32;
    private const float FadeOutSeconds = 0.004f, AudibleEnvelope = 0.05f;

    private readonly Layer layer = layer;
    private Filter low, high, band;
    private float phase = layer.Form == WaveForm.Saw ? rng.Value() : 0, grain;
    private float[]? delayLine;
    private float previous;
    private int cycles, cursor;

    /// <summary>Adds the layer with all its repeats to a stereo buffer.</summary>
    public static void Add(Layer layer, float note, float tune, float held, Rng rng, float[] left, float[] right) {
        float strength = 1;
        var wave = new float[(int)(layer.Duration(held) * Studio.Rate) + 1];
        for (int i = 0; i < layer.Repeat; i++, strength *= layer.Fade) {
            float stray = i == 0 ? 0 : layer.Stray;
            int start = (int)((layer.At + i * layer.Gap + layer.Gap * stray * rng.Range(-0.5f, 0.5f)) * Studio.Rate);
            float repeatTune = tune * MathF.Pow(2, stray * rng.Range(-0.6f, 0.6f));
            float volume = strength * (1 - stray * rng.Range(0, 0.8f));
            for (int side = layer.Wide > 0 ? -1 : 0; side <= 1; side += 2) {
                new Synth(layer, note, repeatTune * MathF.Pow(2, side * layer.Wide / 2400), held, rng).Fill(wave);
                float pan = Math.Clamp(layer.Pan + side * 0.6f, -1, 1);
                float share = side == 0 ? 1 : 0.7f;
                Mix(wave, left, start, volume * share * MathF.Min(1, 1 - pan));
                Mix(wave, right, start, volume * share * MathF.Min(1, 1 + pan));
                if (side == 0) break;
            }
        }
    }

    private static void Mix(ReadOnlySpan<float> from, Span<float> to, int start, float volume) {
        if (start < 0) {
            from = from[Math.Min(-start, from.Length)..];
            start = 0;
        }
        int count = Math.Min(from.Length, to.Length - start);
        if (count <= 0) return;
        to = to.Slice(start, count);
        from = from[..count];
        int i = 0;
        for (; i + Vector<float>.Count <= count; i += Vector<float>.Count)
            (new Vector<float>(to[i..]) + new Vector<float>(from[i..]) * volume).CopyTo(to[i..]);
        for (; i < count; i++) to[i] += from[i] * volume;
    }

    private void Fill(Span<float> wave) {
        float length = (float)wave.Length / Studio.Rate;
        float glide = layer.Glide > 0 ? layer.Glide : length;
        float before = 0;
        float energy = 0;
        float peak = 1e-9f;
        for (int start = 0; start < wave.Length; start += Block) {
            var block = wave[start..Math.Min(start + Block, wave.Length)];
            float time = (float)start / Studio.Rate;
            float progress = time / glide;
            float pitch = layer.Pitch.At(progress, note) * tune;
            if (layer.VibratoRate > 0)
                pitch *= 1 + 0.0578f * layer.VibratoDepth * MathF.Sin(MathF.Tau * layer.VibratoRate * time) * MathF.Min(1, time * 3);
            Oscillate(block, pitch, layer.FmRatio > 0 ? layer.FmDepth.At(progress) : 0);
            if (layer.Low is not null) low.Run(block, Filter.Pass.Low, layer.Low.At(progress, note) * tune, layer.Q);
            if (layer.High is not null) high.Run(block, Filter.Pass.High, layer.High.At(progress, note) * tune, layer.Q);
            if (layer.Band is not null) band.Run(block, Filter.Pass.Band, layer.Band.At(progress, note) * tune, layer.Q);
            float end = time + (float)block.Length / Studio.Rate;
            float envelope = layer.Envelope(end, held);
            float after = envelope * layer.Volume.At(end / glide) * Math.Clamp((length - end) / FadeOutSeconds, 0, 1);
            if (layer.TremoloRate > 0) after *= 1 - layer.TremoloDepth * (0.5f + 0.5f * MathF.Sin(MathF.Tau * layer.TremoloRate * end));
            for (int i = 0; i < block.Length; i++) {
                float s = block[i];
                if (layer.Drive > 0) s = MathF.Tanh(s * (1 + layer.Drive));
                energy += 0.003f * (s * s - energy);
                block[i] = s * (before + (after - before) * (i + 1) / block.Length);
            }
            // Measured whatever its volume is, or a soft layer would be taken for silence and amplified.
            if (envelope > AudibleEnvelope || start == 0) peak = MathF.Max(peak, energy);
            before = after;
        }
        // "volume .5" is half as loud, whatever a filter took away.
        float normalize = 0.5f / MathF.Sqrt(peak);
        foreach (ref float s in wave) s *= normalize;
    }

    private void Oscillate(Span<float> block, float pitch, float fmDepth) {
        float step = MathF.Min(pitch / Studio.Rate, 0.45f);
        switch (layer.Form) {
            case WaveForm.Sine:
                for (int i = 0; i < block.Length; i++) {
                    block[i] = MathF.Sin(MathF.Tau * phase + (fmDepth > 0 ? fmDepth * MathF.Sin(MathF.Tau * layer.FmRatio * (phase + cycles)) : 0));
                    AdvancePhase(step);
                }
                break;
            case WaveForm.Triangle:
                for (int i = 0; i < block.Length; i++) {
                    block[i] = 1 - 4 * MathF.Abs(phase - 0.5f);
                    AdvancePhase(step);
                }
                break;
            case WaveForm.Saw:
                for (int i = 0; i < block.Length; i++) {
                    block[i] = 2 * phase - 1 - PolyBlep(phase, step);
                    AdvancePhase(step);
                }
                break;
            case WaveForm.Square:
                for (int i = 0; i < block.Length; i++) {
                    block[i] = (phase < 0.5f ? 1 : -1) + PolyBlep(phase, step) - PolyBlep((phase + 0.5f) % 1, step);
                    AdvancePhase(step);
                }
                break;
            case WaveForm.Noise:
                for (int i = 0; i < block.Length; i++) block[i] = rng.Range(-1, 1);
                break;
            case WaveForm.Dust:
                for (int i = 0; i < block.Length; i++) {
                    if (rng.Value() < step) grain = rng.Range(-1, 1);
                    block[i] = grain;
                    grain *= 0.8f;
                }
                break;
            case WaveForm.Pluck: Pluck(block, pitch); break;
        }
    }

    private void AdvancePhase(float step) {
        phase += step;
        if (phase >= 1) {
            phase--;
            cycles++;
        }
    }

    /// <summary>PolyBLEP: smooths the step of a saw or square wave, which would otherwise alias.</summary>
    private static float PolyBlep(float phase, float step) {
        if (phase < step) {
            float t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step) {
            float t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    /// <summary>Karplus-Strong: a burst of noise circulates in a delay line and is low-passed on each round.</summary>
    private void Pluck(Span<float> block, float pitch) {
        float length = Studio.Rate / MathF.Max(pitch, 30) - 0.5f;
        if (delayLine is null) {
            delayLine = new float[(int)length + 1];
            float last = 0;
            for (int i = 0; i < delayLine.Length; i++) {
                last = 0.5f * last + 0.5f * rng.Range(-1, 1);
                delayLine[i] = last;
            }
            float mean = delayLine.Average();
            float peak = delayLine.Max(MathF.Abs);
            for (int i = 0; i < delayLine.Length; i++) delayLine[i] = (delayLine[i] - mean) / peak;
        }
        float fraction = length - (int)length;
        for (int i = 0; i < block.Length; i++) {
            int older = (cursor + 1) % delayLine.Length;
            int oldest = cursor;
            // The loop's length is seldom a whole number of samples.
            float now = delayLine[older] + (delayLine[oldest] - delayLine[older]) * fraction;
            block[i] = now;
            delayLine[cursor] = 0.998f * 0.5f * (now + previous);
            previous = now;
            cursor = (cursor + 1) % delayLine.Length;
        }
    }
}
