namespace Lanternwood.Engine;

/// <summary>Turns one layer of one note into samples.</summary>
internal ref struct Synth(Layer layer, float note, float held, Rng rng) {
    // Everything that moves is worked out once for so many samples.
    private const int Block = 32;
    private const float SilentAgain = 0.004f;

    private readonly Layer layer = layer;
    private Filter low, high, band;
    private float phase = layer.Form == WaveForm.Saw ? rng.Value() : 0, grain;
    private float[]? text;
    private int place;

    /// <summary>Adds the layer with all its repeats to a stereo buffer.</summary>
    public static void Add(Layer layer, float note, float held, Rng rng, float[] left, float[] right) {
        float strength = 1;
        var wave = new float[(int)(layer.Sounding(held) * Studio.Rate) + 1];
        for (int i = 0; i < layer.Repeat; i++, strength *= layer.Fade) {
            float stray = i == 0 ? 0 : layer.Stray;
            int start = (int)((layer.At + i * layer.Gap + layer.Gap * stray * rng.Range(-0.5f, 0.5f)) * Studio.Rate);
            float pitch = note * MathF.Pow(2, stray * rng.Range(-0.6f, 0.6f));
            float volume = strength * (1 - stray * rng.Range(0, 0.8f));
            for (int side = layer.Wide > 0 ? -1 : 0; side <= 1; side += 2) {
                new Synth(layer, pitch * MathF.Pow(2, side * layer.Wide / 2400), held, rng).Fill(wave);
                float pan = Math.Clamp(layer.Pan + side * 0.6f, -1, 1);
                float share = side == 0 ? 1 : 0.7f;
                Mix(wave, left, start, volume * share * MathF.Min(1, 1 - pan));
                Mix(wave, right, start, volume * share * MathF.Min(1, 1 + pan));
                if (side == 0) break;
            }
        }
    }

    public static void Mix(ReadOnlySpan<float> from, Span<float> to, int start, float volume) {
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
        float most = 1e-9f;
        for (int start = 0; start < wave.Length; start += Block) {
            var part = wave[start..Math.Min(start + Block, wave.Length)];
            float time = (float)start / Studio.Rate;
            float way = time / glide;
            float pitch = layer.Pitch.At(way, note);
            if (layer.VibratoRate > 0) pitch *= 1 + 0.0578f * layer.VibratoDepth * MathF.Sin(MathF.Tau * layer.VibratoRate * time) * MathF.Min(1, time * 3);
            Oscillate(part, pitch, layer.FmRatio > 0 ? layer.FmDepth.At(way) : 0);
            if (layer.Low is not null) low.Run(part, Filter.Pass.Low, layer.Low.At(way, note), layer.Q);
            if (layer.High is not null) high.Run(part, Filter.Pass.High, layer.High.At(way, note), layer.Q);
            if (layer.Band is not null) band.Run(part, Filter.Pass.Band, layer.Band.At(way, note), layer.Q);
            float end = time + (float)part.Length / Studio.Rate;
            float after = layer.Envelope(end, held) * layer.Volume.At(end / glide) * Math.Clamp((length - end) / SilentAgain, 0, 1);
            if (layer.TremoloRate > 0) after *= 1 - layer.TremoloDepth * (0.5f + 0.5f * MathF.Sin(MathF.Tau * layer.TremoloRate * end));
            for (int i = 0; i < part.Length; i++) {
                float s = part[i];
                if (layer.Drive > 0) s = MathF.Tanh(s * (1 + layer.Drive));
                energy += 0.003f * (s * s - energy);
                part[i] = s * (before + (after - before) * (i + 1) / part.Length);
            }
            if (after > 0.05f) most = MathF.Max(most, energy);
            before = after;
        }
        // "volume .5" is half as loud, whatever a filter took away.
        float even = 0.5f / MathF.Sqrt(most);
        foreach (ref float s in wave) s *= even;
    }

    private void Oscillate(Span<float> part, float pitch, float bend) {
        float step = MathF.Min(pitch / Studio.Rate, 0.45f);
        switch (layer.Form) {
            case WaveForm.Sine:
                for (int i = 0; i < part.Length; i++) {
                    part[i] = MathF.Sin(MathF.Tau * phase + (bend > 0 ? bend * MathF.Sin(MathF.Tau * layer.FmRatio * (phase + place)) : 0));
                    Step(step);
                }
                break;
            case WaveForm.Triangle:
                for (int i = 0; i < part.Length; i++) {
                    part[i] = 1 - 4 * MathF.Abs(phase - 0.5f);
                    Step(step);
                }
                break;
            case WaveForm.Saw:
                for (int i = 0; i < part.Length; i++) {
                    part[i] = 2 * phase - 1 - Rounding(phase, step);
                    Step(step);
                }
                break;
            case WaveForm.Square:
                for (int i = 0; i < part.Length; i++) {
                    part[i] = (phase < 0.5f ? 1 : -1) + Rounding(phase, step) - Rounding((phase + 0.5f) % 1, step);
                    Step(step);
                }
                break;
            case WaveForm.Noise:
                for (int i = 0; i < part.Length; i++) part[i] = rng.Range(-1, 1);
                break;
            case WaveForm.Dust:
                for (int i = 0; i < part.Length; i++) {
                    if (rng.Value() < step) grain = rng.Range(-1, 1);
                    part[i] = grain;
                    grain *= 0.8f;
                }
                break;
            case WaveForm.Pluck: Pluck(part, pitch); break;
        }
    }

    private void Step(float step) {
        phase += step;
        if (phase >= 1) {
            phase--;
            place++;
        }
    }

    /// <summary>Takes the edge off a jump, which would ring with false notes.</summary>
    private static float Rounding(float phase, float step) {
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

    /// <summary>A string: a burst of noise that goes round and grows softer.</summary>
    private void Pluck(Span<float> part, float pitch) {
        float length = Studio.Rate / MathF.Max(pitch, 30) - 0.5f;
        if (text is null) {
            text = new float[(int)length + 1];
            float last = 0;
            for (int i = 0; i < text.Length; i++) text[i] = last = 0.5f * last + 0.5f * rng.Range(-1, 1);
            float middle = text.Average();
            float most = text.Max(MathF.Abs);
            for (int i = 0; i < text.Length; i++) text[i] = (text[i] - middle) / most;
        }
        float split = length - (int)length;
        for (int i = 0; i < part.Length; i++) {
            int older = (place + 1) % text.Length;
            int oldest = place;
            // The loop's length is seldom a whole number of samples.
            float now = text[older] + (text[oldest] - text[older]) * split;
            part[i] = now;
            text[place] = 0.998f * 0.5f * (now + grain);
            grain = now;
            place = (place + 1) % text.Length;
        }
    }
}
