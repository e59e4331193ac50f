namespace Lanternwood.Game;

/// <summary>Sounds for as long as a state lasts, but not while the game is paused.</summary>
public sealed class AnimatorStatusEvent : StateBehaviour {
    [Authored] public string loopSound = "";

    private SoundSource? audio;

    protected override void OnEnter(Animator animator, StateInfo state, int layer) {
        if (loopSound.Length > 0) audio = MusicManager.PlaySoundLoop(loopSound);
    }

    protected override void OnUpdate(Animator animator, StateInfo state, int layer) {
        // Not by volume: the player may change that while the game is paused. In slow motion it stays as it is.
        if (audio.Alive() && Time.Scale is 0 or 1) audio.Mute = Time.Scale == 0;
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer) => Stop();
    protected override void OnDestroyed() => Stop();

    private void Stop() {
        if (audio.Alive()) audio.Stop();
        audio = null;
    }
}
