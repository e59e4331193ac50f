namespace Lanternwood.Engine;

/// <summary>All that sounds. Without a device sounds last as long as with one, and nobody renders or mixes anything.</summary>
public static class Sounds {
    private static readonly List<SoundSource> playing = [];
    private static bool isWanted;

    /// <summary>None without a device.</summary>
    internal static Mixer? Mixer { get; private set; }

    internal static void Reset() {
        isWanted = false;
        Mixer = null;
        playing.Clear();
        SoundClip.Reset();
        Fields.Asset(SoundClip.Load);
        Loop.Paused += paused => {
            if (Mixer is not null) Mixer.Paused = paused;
        };
    }

    /// <summary>Lets the game be heard whenever the machine has a sound device.</summary>
    public static void Open() {
        isWanted = true;
        Speaker.KeepOpen();
    }

    /// <summary>For a caller who takes the samples from the mixer himself, in place of a device.</summary>
    public static void Open(Mixer mixer) => Mixer = mixer;

    /// <summary>Has the short sounds made in the background, so that the first hit is heard in time.</summary>
    public static Task PrepareEffects() => Task.Run(async () => {
        foreach (string path in Resources.In("Sound", SoundClip.Extension)) {
            if (SoundClip.Load(path) is { IsMusic: false } clip) await clip.Prepare();
        }
    });

    internal static void Keep(SoundSource source) {
        if (!playing.Contains(source)) playing.Add(source);
    }

    internal static void Tick(float realDelta) {
        for (int i = playing.Count - 1; i >= 0; i--) {
            if (!playing[i].Advance(realDelta)) playing.RemoveAt(i);
        }
        if (isWanted && Speaker.IsOpen != (Mixer is not null)) FollowSpeaker();
        Mixer?.Follow(realDelta);
    }

    /// <summary>What began before it could be heard begins again.</summary>
    private static void FollowSpeaker() {
        Mixer = Speaker.IsOpen ? new() : null;
        if (Mixer is null) return;
        foreach (var source in playing) Mixer.Start(source, source.Clip!, overlay: false);
        PrepareEffects();
    }
}
