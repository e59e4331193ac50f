namespace Lanternwood.Game;

/// <summary>The game's one audio player; it outlives the scenes. Sounds beyond its ten voices are dropped.</summary>
public sealed class MusicManager : Component {
    /// <summary>Of music that is switched on.</summary>
    public const float MusicVolume = 0.5f;

    private const int Voices = 10, MaxVoicesPerClip = 4;
    private const string MusicVolumeKey = "BGMusicV", SoundVolumeKey = "EFMusicV";

    private static readonly SoundSource[] audios = new SoundSource[Voices];

    public static MusicManager? instance { get => field.OrNone(); private set; }
    public static SoundSource? backMusicSource { get; private set; }
    /// <summary>For short sounds that may lie over each other.</summary>
    public static SoundSource? soundSource { get; private set; }
    /// <summary>How many sounds found no voice.</summary>
    public static int Dropped { get; private set; }

    protected override void OnCreated() {
        instance = this;
        Node.Survives = true;
        backMusicSource = Node.Add<SoundSource>(static s => s.Loop = true);
        soundSource = Node.Add<SoundSource>();
        for (int i = 0; i < Voices; i++) audios[i] = Node.Add<SoundSource>();
        backMusicSource.Volume = StoredSettings.GetFloat(MusicVolumeKey, 1);
        ApplySoundVolume(StoredSettings.GetFloat(SoundVolumeKey, 1));
        if (!VekChannelManager.IsPlayAdsMute() && !SDKManager.IsPlatformIOS(includeEditorIOS: false)) return;
        AdsManager.OnAdsStartedEvent += static _ => ApplyMusicVolume(0);
        AdsManager.OnAdsClosedEvent += static (_, _) => ApplyMusicVolume(StoredSettings.GetFloat(MusicVolumeKey, 1));
    }

    public static void PlayMusic(string musicPath) {
        if (!backMusicSource.Alive()) return;
        backMusicSource.Clip = SoundClip.Load(musicPath);
        backMusicSource.Play();
    }

    public static void StopMusic() {
        if (backMusicSource.Alive()) backMusicSource.Stop();
    }

    public static void PlaySound(string soundPath) => PlaySoundA(soundPath);

    /// <summary>None if the clip already plays four times, or everything is busy.</summary>
    public static SoundSource? PlaySoundA(string soundPath) {
        if (!instance.Alive()) return null;
        var clip = SoundClip.Load(soundPath);
        int playing = 0;
        foreach (var audio in audios) {
            if (clip is not null && audio.Playing && audio.Clip?.Name == clip.Name) playing++;
        }
        var source = playing < MaxVoicesPerClip ? Play(clip, loop: false) : null;
        if (source is null) Dropped++;
        return source;
    }

    /// <summary>Faster and higher, or slower and lower. Later sounds that must be heard keep that pitch.</summary>
    public static void PlaySound(string soundPath, float speed) {
        if (!soundSource.Alive() || SoundClip.Load(soundPath) is not { } clip) return;
        soundSource.PlayOver(clip);
        soundSource.Pitch = speed;
    }

    /// <summary>For clicks: heard however much else sounds.</summary>
    public static void PlaySoundMustPlay(string soundPath) {
        if (soundSource.Alive() && SoundClip.Load(soundPath) is { } clip) soundSource.PlayOver(clip);
    }

    /// <summary>The caller stops it.</summary>
    public static SoundSource? PlaySoundLoop(string soundPath) => instance.Alive() ? Play(SoundClip.Load(soundPath), loop: true) : null;

    /// <summary>Loops for some seconds of game time.</summary>
    public static void PlaySoundByTime(string soundPath, float duration) {
        if (!instance.Alive() || Array.Find(audios, static a => !a.Playing) is not { } free) return;
        var clip = SoundClip.Load(soundPath);
        Tween.Timer(instance, duration).OnStart(() => Play(free, clip, loop: true)).OnComplete(free.Stop);
    }

    public static void SetBGMusicVolume(float value) {
        ApplyMusicVolume(value);
        StoredSettings.SetFloat(MusicVolumeKey, value);
    }

    public static void SetEFMusicVolume(float value) {
        if (instance.Alive()) ApplySoundVolume(value);
        StoredSettings.SetFloat(SoundVolumeKey, value);
    }

    public static void ClearAll() {
        if (instance.Alive()) SoundSource.StopAll(instance.Node);
    }

    private static SoundSource? Play(SoundClip? clip, bool loop) =>
        Array.Find(audios, static a => !a.Playing) is { } free ? Play(free, clip, loop) : null;

    private static SoundSource Play(SoundSource free, SoundClip? clip, bool loop) {
        free.Clip = clip;
        free.Loop = loop;
        free.Mute = false;
        free.Pitch = 1;
        free.Play();
        return free;
    }

    private static void ApplyMusicVolume(float value) {
        if (!backMusicSource.Alive()) return;
        // A fade that still runs would undo it.
        Tweens.Kill(backMusicSource);
        backMusicSource.Volume = value;
    }

    private static void ApplySoundVolume(float value) {
        soundSource!.Volume = value;
        foreach (var audio in audios) audio.Volume = value;
    }
}
