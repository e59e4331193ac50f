namespace Lanternwood.Engine;

/// <summary>One take of a recipe. It is mixed a block at a time: a whole piece of music in floats would take 50 MB.</summary>
internal sealed class Performance {
    public delegate void Listener(int start, ReadOnlySpan<float> left, ReadOnlySpan<float> right);

    private const int BlockFrames = 16384;

    private readonly Recipe recipe;
    private readonly int length;
    private readonly List<(Voice Voice, int Start, float Volume, Wave Left, Wave Right)> placed = [];

    /// <param name="length">In frames.</param>
    public Performance(Recipe recipe, List<Note> notes, int take, int length) {
        this.recipe = recipe;
        this.length = length;
        // Notes repeat, so each is rendered once and reused.
        var played = new Dictionary<(Voice, int Key, int Held), (Wave Left, Wave Right)>();
        var gains = new Dictionary<Voice, float>();
        foreach (var note in notes) {
            var voice = note.Voice;
            var key = (voice, note.Key, (int)(note.Held * Studio.Rate));
            if (!played.TryGetValue(key, out var sound)) {
                var (left, right) = Render(note, take);
                if (!gains.ContainsKey(voice)) gains[voice] = Gain(left, right);
                sound.Left = new Wave(left);
                sound.Right = left.AsSpan().SequenceEqual(right) ? sound.Left : new Wave(right);
                played[key] = sound;
            }
            placed.Add((voice, (int)Math.Round(note.Start * Studio.Rate), gains[voice] * voice.Volume * note.Strength, sound.Left, sound.Right));
        }
    }

    private static (float[] Left, float[] Right) Render(Note note, int take) {
        int size = (int)(note.Voice.End(note.Held) * Studio.Rate) + 1;
        float[] left = new float[size];
        float[] right = new float[size];
        float tune = MathF.Pow(2, (take % 2 == 0 ? take : -take) / 24f);
        foreach (var layer in note.Voice.Layers) Synth.Add(layer, note.Pitch, tune, note.Held, new Rng((ulong)(take + 1) * 977), left, right);
        return (left, right);
    }

    /// <summary>With it volumes compare instruments as the ear does, whatever their layers add up to.</summary>
    private static float Gain(float[] left, float[] right) {
        var loudness = new Loudness();
        loudness.Add(left, right);
        return 0.1f / MathF.Max(loudness.Loudest, 1e-4f);
    }

    /// <summary>From the beginning, and the same every time.</summary>
    public void Play(Listener listener) {
        var reverb = recipe.Voices.Exists(static voice => voice.Reverb > 0) ? new Reverb(recipe.Room) : null;
        float[] block = new float[3 * BlockFrames];
        for (int start = 0; start < length; start += BlockFrames) {
            Array.Clear(block);
            int count = Math.Min(BlockFrames, length - start);
            var left = block.AsSpan(0, count);
            var right = block.AsSpan(count, count);
            var reverbSend = block.AsSpan(2 * count, count);
            MixNotes(start, left, right, reverbSend);
            reverb?.Add(reverbSend, left, right);
            if (recipe.FixedLength > 0) FadeOut(start, left, right);
            listener(start, left, right);
        }
    }

    private void MixNotes(int blockStart, Span<float> left, Span<float> right, Span<float> reverbSend) {
        foreach (var (voice, noteStart, volume, noteLeft, noteRight) in placed) {
            int start = noteStart - blockStart;
            noteLeft.MixInto(left, start, volume * MathF.Min(1, 1 - voice.Pan));
            noteRight.MixInto(right, start, volume * MathF.Min(1, 1 + voice.Pan));
            if (voice.Reverb <= 0) continue;
            noteLeft.MixInto(reverbSend, start, volume * voice.Reverb * 0.5f);
            noteRight.MixInto(reverbSend, start, volume * voice.Reverb * 0.5f);
        }
    }

    /// <summary>Over the last quarter.</summary>
    private void FadeOut(int blockStart, Span<float> left, Span<float> right) {
        int fadeLength = Math.Max(length / 4, 1);
        for (int i = 0; i < left.Length; i++) {
            float share = MathF.Min((float)(length - blockStart - i) / fadeLength, 1);
            left[i] *= share;
            right[i] *= share;
        }
    }
}
