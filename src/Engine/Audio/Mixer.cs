namespace Lanternwood.Engine;

/// <summary>
/// Adds up all that sounds. The game's thread starts, stops and follows; the device's thread mixes. Nothing starts, ends or
/// changes its volume with a click, and a peak limiter that looks a block ahead keeps many sounds at once from clipping.
/// </summary>
public sealed class Mixer {
    private const int MaxTracks = 48, BlockFrames = 128;
    // Change of gain per block in a fade of 10 ms.
    private const float FadeStep = BlockFrames / (0.01f * Studio.Rate);
    // Between two samples the wave can rise a little above the ceiling. Recovery: change of gain per block.
    private const float Ceiling = 0.76f, Recovery = 0.008f;
    // A clip that starts again within so many seconds gets a share of its volume: four coins at once would add up to a crash.
    private const float TwinGap = 0.04f, TwinVolume = 0.3f;
    // Seconds: a sound that is not rendered by then is dropped, since it would no longer match the picture.
    private const float LatestStart = 0.25f;

    private sealed class Track {
        public SoundSource? Owner;
        public SoundClip? Clip;
        public Samples? Samples;
        public int Take;
        public bool Overlay, Loop, Stopping;
        public double Position, Step;
        public float Share, Volume, Gain, Waited;
    }

    private readonly Track[] tracks = [.. Enumerable.Range(0, MaxTracks).Select(_ => new Track())];
    private readonly Lock gate = new();
    /// <summary>The block that the device is taking, and the one after it, which the limiter already knows.</summary>
    private float[] current = new float[BlockFrames * 2], next = new float[BlockFrames * 2];
    private int taken = BlockFrames * 2;
    /// <summary>The gain at which the next block just reaches the ceiling.</summary>
    private float nextGain = 1;

    /// <summary>All sounds wait where they are.</summary>
    public bool Paused { get; set; }
    /// <summary>Below 1 while the limiter turns the mix down.</summary>
    public float LimiterGain { get; private set; } = 1;
    public int Sounding {
        get {
            lock (gate) return tracks.Count(t => t.Owner is not null);
        }
    }

    public void Start(SoundSource owner, SoundClip clip, bool overlay) {
        lock (gate) {
            var free = Array.Find(tracks, static t => t.Owner is null);
            if (free is null) return;
            bool hasTwin = Array.Exists(tracks, t => t.Clip == clip && !t.Stopping && t.Position < TwinGap * Studio.Rate);
            free.Share = hasTwin ? TwinVolume : 1;
            free.Owner = owner;
            free.Clip = clip;
            free.Samples = null;
            free.Overlay = overlay;
            free.Stopping = false;
            free.Position = free.Waited = 0;
            Follow(free, 0);
            free.Gain = free.Volume;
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
        lock (gate) {
            foreach (var track in tracks) {
                if (track.Owner != owner || track.Overlay) continue;
                track.Overlay = true;
                track.Stopping |= track.Clip!.IsMusic;
            }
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
        track.Volume = owner.Mute ? 0 : Math.Clamp(owner.Volume, 0, 1) * track.Share;
        track.Step = Math.Clamp(owner.Pitch, 0, 4);
        track.Loop = owner.Loop && !track.Overlay;
        if (owner.Gone) track.Stopping = true;
        if (track.Samples is not null) return;
        if (track.Stopping) {
            Free(track);
            return;
        }
        track.Clip!.Prepare();
        if (track.Clip.Samples is { } ready) {
            track.Take = ready.NextTake();
            track.Samples = ready;
        }
        else {
            if (!track.Loop) track.Waited += seconds;
            if (track.Waited > LatestStart) Free(track);
        }
    }

    private static void Free(Track track) {
        track.Owner = null;
        track.Clip = null;
        track.Samples = null;
    }

    /// <summary>Fills a buffer of left and right samples.</summary>
    public void Mix(Span<float> stereo) {
        lock (gate) {
            while (stereo.Length > 0) {
                if (taken == current.Length) MixBlock();
                int count = Math.Min(stereo.Length, current.Length - taken);
                current.AsSpan(taken, count).CopyTo(stereo);
                taken += count;
                stereo = stereo[count..];
            }
        }
    }

    private void MixBlock() {
        taken = 0;
        if (Paused && LimiterGain == 0) {
            Array.Clear(current);
            return;
        }
        (current, next) = (next, current);
        Array.Clear(next);
        foreach (var track in tracks) {
            if (track.Samples is not null) Add(track, next);
        }
        float peak = 0;
        foreach (float sample in next) peak = MathF.Max(peak, MathF.Abs(sample));
        float currentGain = nextGain;
        nextGain = MathF.Min(1, Ceiling / peak);
        Limit(current, Paused ? 0 : MathF.Min(currentGain, nextGain));
    }

    private static void Add(Track track, Span<float> block) {
        float target = track.Stopping ? 0 : track.Volume;
        float change = Math.Clamp(target - track.Gain, -FadeStep, FadeStep) / (block.Length / 2);
        var samples = track.Samples!;
        var take = samples.Take(track.Take);
        int channels = samples.Channels;
        int right = channels - 1;
        int end = samples.LoopTo;
        double position = track.Position;
        float volume = track.Gain;
        for (int i = 0; i < block.Length; i += 2) {
            if (position >= end) {
                if (!track.Loop) {
                    Free(track);
                    return;
                }
                position -= end - samples.LoopFrom;
            }
            int at = (int)position;
            int next = at + 1 < end ? at + 1 : track.Loop ? samples.LoopFrom : at;
            float fraction = (float)(position - at);
            volume += change;
            float scale = volume / 32768;
            int a = at * channels;
            int b = next * channels;
            block[i] += (take[a] + (take[b] - take[a]) * fraction) * scale;
            block[i + 1] += (take[a + right] + (take[b + right] - take[a + right]) * fraction) * scale;
            position += track.Step;
        }
        track.Position = position;
        track.Gain = volume;
        if (track.Stopping && volume < 1e-4f) Free(track);
    }

    /// <summary>Glides to a gain over the block. Up it takes longer.</summary>
    private void Limit(Span<float> block, float target) {
        float before = LimiterGain;
        LimiterGain = MathF.Min(target, before + Recovery);
        if (before == 1 && LimiterGain == 1) return;
        for (int i = 0; i < block.Length; i++) block[i] *= before + (LimiterGain - before) * i / block.Length;
    }
}
