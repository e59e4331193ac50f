namespace Lanternwood.Engine;

/// <summary>Renders recipes to samples.</summary>
public static class Studio {
    public const int Rate = 44100;
    /// <summary>Part of the cache's key: raise it when the same recipe sounds different.</summary>
    public const int Version = 2;

    // Long enough for everything to die away that sounded at the end of a loop.
    private const float RingingSeconds = 5;
    private const float MusicLevel = 0.11f, SoundLevel = 0.2f, Headroom = 0.7f;

    public static Samples Render(Recipe recipe) {
        var notes = recipe.Notes;
        int from = 0;
        int to = (int)(recipe.Length * Rate);
        if (recipe.LoopFrom is { } loop) {
            // The loop's first seconds once more, over the ringing end. From there on both passes are the same to the sample.
            double loopLength = recipe.ScoreLength - loop;
            double ringing = Math.Min(RingingSeconds, loopLength);
            notes = [.. notes, .. notes.Where(n => n.Start >= loop && n.Start < loop + ringing).Select(n => n with { Start = n.Start + loopLength })];
            from = (int)Math.Round((loop + ringing) * Rate);
            to = from + (int)Math.Round(loopLength * Rate);
        }
        var takes = new short[recipe.Takes][];
        int channels = 2;
        for (int i = 0; i < takes.Length; i++) {
            float[] left = new float[to];
            float[] right = new float[to];
            Play(recipe, notes, i, left, right);
            if (recipe.FixedLength > 0) FadeOut(left, right);
            Normalize(recipe, left, right);
            if (i == 0 && left.AsSpan().SequenceEqual(right)) channels = 1;
            takes[i] = ToPcm(left, right, channels);
        }
        return new Samples { Takes = takes, Channels = channels, LoopFrom = from, LoopTo = to };
    }

    private static void Play(Recipe recipe, List<Note> notes, int take, float[] left, float[] right) {
        var reverbSend = new float[left.Length];
        // Notes repeat, so each is rendered once and reused.
        var played = new Dictionary<(Voice, int Key, int Held), (float[] Left, float[] Right)>();
        var gains = new Dictionary<Voice, float>();
        foreach (var note in notes) {
            var voice = note.Voice;
            var key = (voice, note.Key, (int)(note.Held * Rate));
            if (!played.TryGetValue(key, out var sound)) {
                int size = (int)(voice.End(note.Held) * Rate) + 1;
                sound = (new float[size], new float[size]);
                float pitch = take == 0 ? note.Pitch : note.Pitch * MathF.Pow(2, (take % 2 == 0 ? take : -take) / 24f);
                foreach (var layer in voice.Layers) Synth.Add(layer, pitch, note.Held, new Rng((ulong)(take + 1) * 977), sound.Left, sound.Right);
                played[key] = sound;
                // Volumes then compare instruments as the ear does, whatever their layers add up to.
                if (!gains.ContainsKey(voice)) gains[voice] = 0.1f / MathF.Max(Loudness(sound.Left, sound.Right).Loudest, 1e-4f);
            }
            int start = (int)Math.Round(note.Start * Rate);
            float volume = gains[voice] * voice.Volume * note.Strength;
            Synth.Mix(sound.Left, left, start, volume * MathF.Min(1, 1 - voice.Pan));
            Synth.Mix(sound.Right, right, start, volume * MathF.Min(1, 1 + voice.Pan));
            if (voice.Reverb > 0) {
                Synth.Mix(sound.Left, reverbSend, start, volume * voice.Reverb * 0.5f);
                Synth.Mix(sound.Right, reverbSend, start, volume * voice.Reverb * 0.5f);
            }
        }
        if (recipe.Voices.Exists(v => v.Reverb > 0)) Reverb.Add(reverbSend, left, right, recipe.Room);
    }

    private static void FadeOut(float[] left, float[] right) {
        int last = left.Length / 4;
        for (int i = 1; i <= last; i++) {
            left[^i] *= (float)i / last;
            right[^i] *= (float)i / last;
        }
    }

    /// <summary>Brings every clip to the common loudness and soft-clips its peaks.</summary>
    private static void Normalize(Recipe recipe, float[] left, float[] right) {
        var (loudest, mean) = Loudness(left, right);
        if (loudest == 0) return;
        float gain = recipe.Volume * (recipe.IsMusic ? MusicLevel / mean : SoundLevel / loudest);
        foreach (float[] side in (float[][])[left, right]) {
            for (int i = 0; i < side.Length; i++) side[i] = SoftClip(side[i] * gain);
        }
    }

    /// <summary>RMS of the loudest 50 ms and of the whole, after a high pass: ears and small speakers hear little of the lowest notes.</summary>
    private static (float Loudest, float Mean) Loudness(float[] left, float[] right) {
        float loudest = 0, all = 0, window = 0, lastIn = 0, lastOut = 0;
        const int size = Rate / 20;
        for (int i = 0; i < left.Length; i++) {
            float value = (left[i] + right[i]) / 2;
            lastOut = 0.97f * (lastOut + value - lastIn);
            lastIn = value;
            window += lastOut * lastOut;
            if ((i + 1) % size != 0 && i + 1 < left.Length) continue;
            loudest = MathF.Max(loudest, window / size);
            all += window;
            window = 0;
        }
        return (MathF.Sqrt(loudest), MathF.Sqrt(all / Math.Max(left.Length, 1)));
    }

    /// <summary>Leaves quiet samples alone and bends loud ones below 1.</summary>
    internal static float SoftClip(float value) {
        float size = MathF.Abs(value);
        return size <= Headroom ? value : MathF.CopySign(Headroom + (0.98f - Headroom) * MathF.Tanh((size - Headroom) / (0.98f - Headroom)), value);
    }

    private static short[] ToPcm(float[] left, float[] right, int channels) {
        var packed = new short[left.Length * channels];
        for (int i = 0; i < left.Length; i++) {
            packed[i * channels] = (short)(left[i] * 32767);
            if (channels == 2) packed[i * 2 + 1] = (short)(right[i] * 32767);
        }
        return packed;
    }
}
