namespace Lanternwood.Game;

/// <summary>Sounds for as long as a state lasts, but not while the game is held.</summary>
public sealed class AnimatorStatusEvent : StateBehaviour {
    public string loopSound = "";

    private SoundSource? audio;
    private bool isPause;

    protected override void OnEnter(Animator animator, StateInfo state, int layer) {
        if (loopSound.Length > 0) audio = MusicManager.PlaySoundLoop(loopSound);
    }

    protected override void OnUpdate(Animator animator, StateInfo state, int layer) {
        if (!audio.Alive()) return;
        if (!isPause && Time.Scale == 0) audio.Volume = 0;
        else if (isPause && Time.Scale == 1) audio.Volume = MusicManager.soundSource!.Volume;
        else return;
        isPause = !isPause;
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer) => Stop();
    protected override void OnDestroyed() => Stop();

    private void Stop() {
        if (!audio.Alive()) return;
        audio.Stop();
        // The source goes back to the pool, and must not stay silent there.
        audio.Volume = MusicManager.soundSource!.Volume;
        audio = null;
        isPause = false;
    }
}
