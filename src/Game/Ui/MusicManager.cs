namespace Lanternwood.Game;

/// <summary>The game's one audio player; it outlives the scenes.</summary>
public sealed class MusicManager : Component {
    /// <summary>For short sounds that may lie over each other.</summary>
    public static SoundSource? soundSource { get; private set; }

    /// <summary>For clicks: heard however much else sounds.</summary>
    public static void PlaySoundMustPlay(string soundPath) {
        if (soundSource.Alive()) soundSource.PlayOver(SoundClip.Load(soundPath));
    }

    protected override void OnCreated() {
        Node.Survives = true;
        soundSource = Node.Add<SoundSource>();
    }
}
