namespace Lanternwood.Engine;

/// <summary>All that sounds. Without a device sounds last as long as with one, and nobody renders or mixes anything.</summary>
public static class Sounds {
    private static readonly List<SoundSource> playing = [];

    /// <summary>None without a device.</summary>
    internal static Mixer? Mixer { get; private set; }

    internal static void Reset() {
        Close();
        playing.Clear();
        SoundClip.Reset();
        Fields.Asset(SoundClip.Load);
        Loop.Paused += paused => {
            if (Mixer is not null) Mixer.Paused = paused;
        };
    }

    /// <summary>Lets the game be heard, if the machine can.</summary>
    public static void Open() {
        if (Mixer is not null) return;
        var mixer = new Mixer();
        if (!Speaker.Open(mixer)) {
            Log.Message("no sound device: the game is silent");
            return;
        }
        Open(mixer);
        PrepareEffects();
    }

    /// <summary>For a caller who takes the samples from the mixer himself, in place of a device.</summary>
    public static void Open(Mixer mixer) => Mixer = mixer;

    /// <summary>Has the short sounds made in the background, so that the first hit is heard in time.</summary>
    public static Task PrepareEffects() => Task.Run(async () => {
        foreach (string path in Resources.In("Sound", SoundClip.Extension)) {
            if (SoundClip.Load(path) is { IsMusic: false } clip) await clip.Prepare();
        }
    });

    public static void Close() {
        if (Mixer is null) return;
        Mixer = null;
        Speaker.Close();
    }

    internal static void Keep(SoundSource source) {
        if (!playing.Contains(source)) playing.Add(source);
    }

    internal static void Tick(float realDelta) {
        for (int i = playing.Count - 1; i >= 0; i--) {
            if (!playing[i].Advance(realDelta)) playing.RemoveAt(i);
        }
        Mixer?.Follow(realDelta);
    }
}
