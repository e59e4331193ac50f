namespace Lanternwood.Engine;

/// <summary>Renders recipes to samples.</summary>
public static class Studio {
    public const int Rate = 44100;
    /// <summary>Part of the cache's key: raise it when the same recipe gives other bytes.</summary>
    public const int Version = 9;

    // Long enough for everything to die away that sounded at the end of a loop.
    private const float RingingSeconds = 5;
    private const float MusicLevel = 0.072f, SoundLevel = 0.16f;
    // No sample is louder. Several sounds at once then still leave the limiter little to do.
    private const float MusicCeiling = 0.98f, SoundCeiling = 0.4f;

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
        Samples? samples = null;
        for (int take = 0; take < recipe.Takes; take++) {
            var performance = new Performance(recipe, notes, take, to);
            var (gain, isMono) = Measure(recipe, performance);
            samples ??= new Samples(recipe.Takes, channels: isMono ? 1 : 2, from, to);
            Record(performance, gain, recipe.IsMusic ? MusicCeiling : SoundCeiling, samples, take);
        }
        return samples!;
    }

    /// <summary>The gain brings every clip to the common loudness.</summary>
    private static (float Gain, bool IsMono) Measure(Recipe recipe, Performance performance) {
        var loudness = new Loudness();
        bool isMono = true;
        performance.Play((_, left, right) => {
            loudness.Add(left, right);
            isMono &= left.SequenceEqual(right);
        });
        if (loudness.Loudest == 0) return (1, isMono);
        return (recipe.Volume * (recipe.IsMusic ? MusicLevel / loudness.Mean : SoundLevel / loudness.Loudest), isMono);
    }

    private static void Record(Performance performance, float gain, float ceiling, Samples samples, int take) =>
        performance.Play((start, left, right) => {
            int channels = samples.Channels;
            var block = samples.Take(take)[(start * channels)..];
            for (int i = 0; i < left.Length; i++) {
                block[i * channels] = (short)(SoftClip(left[i] * gain, ceiling) * short.MaxValue);
                if (channels == 2) block[i * 2 + 1] = (short)(SoftClip(right[i] * gain, ceiling) * short.MaxValue);
            }
        });

    /// <summary>Leaves samples below two thirds of the ceiling alone and bends louder ones.</summary>
    private static float SoftClip(float value, float ceiling) {
        float size = MathF.Abs(value);
        float knee = ceiling * 2 / 3;
        return size <= knee ? value : MathF.CopySign(knee + (ceiling - knee) * MathF.Tanh((size - knee) / (ceiling - knee)), value);
    }
}
