namespace Lanternwood.Engine;

/// <summary>Plays a clip, and any number of others over it. Volume, pitch, loop and mute reach what already sounds.</summary>
public sealed class SoundSource : Component {
    private SoundClip? clip;
    private double position;

    /// <summary>Another clip ends the one that plays.</summary>
    [Authored]
    public SoundClip? Clip {
        get => clip;
        set {
            if (clip == value) return;
            if (Playing) Stop();
            clip?.ForgetMusic();
            clip = value;
        }
    }
    [Authored] public bool Loop;
    [Authored] public float Volume = 1;
    [Authored] public float Pitch = 1;
    [Authored] public bool Mute;

    /// <summary>The clip has not reached its end, heard or not.</summary>
    public bool Playing { get; private set; }

    /// <summary>From the beginning. Without a clip it ends at once.</summary>
    public void Play() {
        if (!Active) return;
        Sounds.Mixer?.Stop(this, overlays: false);
        Playing = clip is { Length: > 0 };
        position = 0;
        if (!Playing) return;
        Sounds.Keep(this);
        Sounds.Mixer?.Start(this, clip!, overlay: false);
    }

    /// <summary>Plays a clip once over whatever else this source plays.</summary>
    public void PlayOver(SoundClip? once) {
        if (Active && once is { Length: > 0 }) Sounds.Mixer?.Start(this, once, overlay: true);
    }

    public void Stop() {
        Playing = false;
        Sounds.Mixer?.Stop(this, overlays: true);
        clip?.ForgetMusic();
    }

    /// <summary>Stops every source on a node and its active children.</summary>
    public static void StopAll(Node node) {
        foreach (var source in node.GetAllBelow<SoundSource>()) source.Stop();
    }

    protected internal override void OnDisabled() => Stop();

    /// <summary>False once the clip is over.</summary>
    internal bool Advance(float seconds) {
        if (!Playing) return false;
        position += seconds * MathF.Max(Pitch, 0);
        if (position < clip!.Length) return true;
        if (Loop) position %= clip.Length;
        else {
            Playing = false;
            Sounds.Mixer?.Release(this);
        }
        return Playing;
    }
}
