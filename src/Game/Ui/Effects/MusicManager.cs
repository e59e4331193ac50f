namespace Lanternwood.Game;

/// <summary>The game's one audio player; it outlives the scenes. What is too much at once is left out.</summary>
public sealed class MusicManager : Component {
    private const int Max = 10, MostOfOneClip = 4;
    private const string MusicVolumeKey = "BGMusicV", SoundVolumeKey = "EFMusicV";

    private static readonly SoundSource[] audios = new SoundSource[Max];

    public static MusicManager? instance { get => field.OrNone(); private set; }
    public static SoundSource? backMusicSource { get; private set; }
    /// <summary>For short sounds that may lie over each other.</summary>
    public static SoundSource? soundSource { get; private set; }

    protected override void OnCreated() {
        instance = this;
        Node.Survives = true;
        backMusicSource = Node.Add<SoundSource>(static s => s.Loop = true);
        soundSource = Node.Add<SoundSource>();
        for (int i = 0; i < Max; i++) audios[i] = Node.Add<SoundSource>();
        backMusicSource.Volume = StoredSettings.GetFloat(MusicVolumeKey, 1);
        SetVolume(StoredSettings.GetFloat(SoundVolumeKey, 1));
        if (!VekChannelManager.IsPlayAdsMute() && !SDKManager.IsPlatformIOS(false)) return;
        AdsManager.OnAdsStartedEvent += static _ => SetMusic(0);
        AdsManager.OnAdsClosedEvent += static _ => SetMusic(StoredSettings.GetFloat(MusicVolumeKey));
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
        int same = 0;
        foreach (var audio in audios) {
            if (clip is not null && audio.Playing && audio.Clip?.Name == clip.Name && ++same == MostOfOneClip) return null;
        }
        return Play(clip, false);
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

    /// <summary>Whoever asks for it ends it.</summary>
    public static SoundSource? PlaySoundLoop(string soundPath) => instance.Alive() ? Play(SoundClip.Load(soundPath), true) : null;

    /// <summary>Over and over for some seconds of game time.</summary>
    public static void PlaySoundByTime(string soundPath, float duration) {
        if (!instance.Alive() || Array.Find(audios, static a => !a.Playing) is not { } free) return;
        var clip = SoundClip.Load(soundPath);
        Tween.Timer(instance, duration).OnStart(() => Play(free, clip, true)).OnComplete(free.Stop);
    }

    public static void SetBGMusicVolume(float value) {
        SetMusic(value);
        StoredSettings.SetFloat(MusicVolumeKey, value);
    }

    public static void SetEFMusicVolume(float value) {
        if (instance.Alive()) SetVolume(value);
        StoredSettings.SetFloat(SoundVolumeKey, value);
    }

    public static void ClearAll() {
        if (instance.Alive()) SoundSource.StopAll(instance.Node);
    }

    private static SoundSource? Play(SoundClip? clip, bool loop) => Array.Find(audios, static a => !a.Playing) is { } free ? Play(free, clip, loop) : null;

    private static SoundSource Play(SoundSource free, SoundClip? clip, bool loop) {
        free.Clip = clip;
        free.Loop = loop;
        free.Mute = false;
        free.Play();
        return free;
    }

    private static void SetMusic(float value) {
        if (backMusicSource.Alive()) backMusicSource.Volume = value;
    }

    private static void SetVolume(float value) {
        soundSource!.Volume = value;
        foreach (var audio in audios) audio.Volume = value;
    }
}
