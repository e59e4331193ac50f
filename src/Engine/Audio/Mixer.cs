namespace Lanternwood.Engine;

/// <summary>
/// Adds up all that sounds. The game's thread starts, stops and follows; the device's thread mixes. Nothing starts, ends or
/// changes its volume with a click, and many sounds at once are held down instead of cut off.
/// </summary>
public sealed class Mixer {
    private const int Most = 48, Part = 128;
    // One part's share of a fade over 10 ms.
    private const float FadeStep = Part / (0.01f * Studio.Rate);
    private const float Ceiling = 0.9f, Recovery = 0.004f;
    // A hit heard later than this belongs to nothing on the screen any more.
    private const float LatestStart = 0.25f;

    private sealed class Track {
        public SoundSource? Owner;
        public SoundClip? Clip;
        public Samples? Samples;
        public short[] Take = [];
        public bool Overlay, Loop, Stopping;
        public double Position, Step;
        public float Volume, Now, Waited;
    }

    private readonly Track[] tracks = [.. Enumerable.Range(0, Most).Select(_ => new Track())];
    private readonly Lock gate = new();
    private float held = 1;
    private int takes;

    /// <summary>All sounds wait where they are.</summary>
    public bool Paused { get; set; }
    public int Sounding {
        get {
            lock (gate) return tracks.Count(t => t.Owner is not null);
        }
    }

    public void Start(SoundSource owner, SoundClip clip, bool overlay) {
        lock (gate) {
            var free = Array.Find(tracks, static t => t.Owner is null);
            if (free is null) return;
            free.Owner = owner;
            free.Clip = clip;
            free.Samples = null;
            free.Overlay = overlay;
            free.Stopping = false;
            free.Position = free.Waited = 0;
            Follow(free, 0);
            free.Now = free.Volume;
        }
    }

    public void Stop(SoundSource owner, bool overlays) {
        lock (gate) {
            foreach (var track in tracks) {
                if (track.Owner == owner && (overlays || !track.Overlay)) track.Stopping = true;
            }
        }
    }

    /// <summary>The clip's time is over: what is left of it may ring out, music may not start again.</summary>
    public void Release(SoundSource owner) {
        lock (gate)
            foreach (var track in tracks) {
                if (track.Owner != owner || track.Overlay) continue;
                track.Overlay = true;
                track.Stopping |= track.Clip!.IsMusic;
            }
    }

    /// <summary>Takes over what the sources were set to.</summary>
    public void Follow(float seconds) {
        lock (gate) {
            foreach (var track in tracks) {
                if (track.Owner is not null) Follow(track, seconds);
            }
        }
    }

    private void Follow(Track track, float seconds) {
        var owner = track.Owner!;
        track.Volume = owner.Mute ? 0 : Math.Clamp(owner.Volume, 0, 1);
        track.Step = Math.Clamp(owner.Pitch, 0, 4);
        track.Loop = owner.Loop && !track.Overlay;
        if (owner.Gone) track.Stopping = true;
        if (track.Samples is not null) return;
        track.Clip!.Prepare();
        if (track.Clip.Samples is { } ready) {
            track.Take = ready.Takes[takes++ % ready.Takes.Length];
            track.Samples = ready;
        }
        else if (track.Stopping || (!track.Loop && (track.Waited += seconds) > LatestStart)) Free(track);
    }

    private static void Free(Track track) {
        track.Owner = null;
        track.Clip = null;
        track.Samples = null;
        track.Take = [];
    }

    /// <summary>Fills a buffer of left and right samples.</summary>
    public void Mix(Span<float> stereo) {
        stereo.Clear();
        lock (gate) {
            if (Paused && held == 0) return;
            for (int start = 0; start < stereo.Length; start += Part * 2) {
                var part = stereo[start..Math.Min(start + Part * 2, stereo.Length)];
                foreach (var track in tracks) {
                    if (track.Samples is not null) Add(track, part);
                }
                Limit(part);
            }
        }
    }

    private static void Add(Track track, Span<float> part) {
        float aim = track.Stopping ? 0 : track.Volume;
        float change = Math.Clamp(aim - track.Now, -FadeStep, FadeStep) / (part.Length / 2);
        var samples = track.Samples!;
        short[] take = track.Take;
        int channels = samples.Channels;
        int right = channels - 1;
        int end = samples.LoopTo;
        double position = track.Position;
        float volume = track.Now;
        for (int i = 0; i < part.Length; i += 2) {
            if (position >= end) {
                if (!track.Loop) {
                    Free(track);
                    return;
                }
                position -= end - samples.LoopFrom;
            }
            int at = (int)position;
            int next = at + 1 < end ? at + 1 : track.Loop ? samples.LoopFrom : at;
            float between = (float)(position - at);
            volume += change;
            float scale = volume / 32768;
            int a = at * channels;
            int b = next * channels;
            part[i] += (take[a] + (take[b] - take[a]) * between) * scale;
            part[i + 1] += (take[a + right] + (take[b + right] - take[a + right]) * between) * scale;
            position += track.Step;
        }
        track.Position = position;
        track.Now = volume;
        if (track.Stopping && volume < 1e-4f) Free(track);
    }

    private void Limit(Span<float> part) {
        float peak = 0;
        foreach (float sample in part) peak = MathF.Max(peak, MathF.Abs(sample));
        float aim = Paused ? 0 : peak > Ceiling ? Ceiling / peak : 1;
        float before = held;
        held = aim < held ? aim : MathF.Min(aim, held + Recovery);
        if (before == 1 && held == 1 && peak < 0.7f) return;
        for (int i = 0; i < part.Length; i++) part[i] = Studio.Soften(part[i] * (before + (held - before) * i / part.Length));
    }
}
