using System.Runtime.InteropServices;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>Takes a frame's samples at a time from the mixer, measures them, and writes them to a wave file if it has one.</summary>
internal sealed class Recording : IDisposable {
    private const int FrameLength = (int)(Studio.Rate * Journey.Frame), HeaderLength = 44;
    /// <summary>3 dB.</summary>
    private const float Dip = 0.708f;

    private readonly Mixer mixer;
    /// <summary>Plays the music once more, by itself.</summary>
    private readonly Mixer musicMixer = new();
    private readonly LoudnessMeter all = new(), music = new();
    private readonly BinaryWriter? file;
    private readonly float[] samples = new float[FrameLength * 2];
    private readonly int droppedBefore = MusicManager.Dropped;
    private SoundClip? piece;
    private int frames, dips, dropped;
    private bool isDown;

    public Recording(Mixer mixer, string? path) {
        this.mixer = mixer;
        if (path is null) return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        file = new(File.Create(path));
        file.BaseStream.Position = HeaderLength;
    }

    public float DipsPerMinute => dips / (frames * Journey.Frame / 60);
    public double Peak => all.Peak;

    /// <summary>Once a frame.</summary>
    public void Take() {
        frames++;
        dropped = MusicManager.Dropped - droppedBefore;
        mixer.Mix(samples);
        if (mixer.LimiterGain < Dip && !isDown) dips++;
        isDown = mixer.LimiterGain < Dip;
        all.Add(samples);
        foreach (float sample in samples) file?.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        TakeMusic();
    }

    private void TakeMusic() {
        var source = MusicManager.backMusicSource!;
        if (piece != source.Clip) {
            piece = source.Clip;
            musicMixer.Stop(source, overlays: true);
            if (piece is not null) musicMixer.Start(source, piece, overlay: false);
        }
        musicMixer.Follow(Journey.Frame);
        musicMixer.Mix(samples);
        music.Add(samples);
    }

    public override string ToString() =>
        $"{frames * Journey.Frame,4:0} s  all {all.Loudness,5:0.0} LUFS, music {music.Loudness - all.Loudness,5:0.0}, peak {Peak,4:0.0} dB, {DipsPerMinute,3:0} dips a minute, {dropped} sounds dropped";

    public void Dispose() {
        if (file is null) return;
        const short pcm = 1, channels = 2, bytesPerFrame = 4;
        int size = (int)file.BaseStream.Length - HeaderLength;
        file.BaseStream.Position = 0;
        file.Write("RIFF"u8);
        file.Write(size + HeaderLength - 8);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write(MemoryMarshal.AsBytes<short>([pcm, channels]));
        file.Write(Studio.Rate);
        file.Write(Studio.Rate * bytesPerFrame);
        file.Write(MemoryMarshal.AsBytes<short>([bytesPerFrame, 16]));
        file.Write("data"u8);
        file.Write(size);
        file.Dispose();
    }
}
