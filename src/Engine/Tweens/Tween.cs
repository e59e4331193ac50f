namespace Lanternwood.Engine;

/// <summary>
/// A handle to a timer, an animated value, a shake or a sequence of these.
/// Once the tween is over, its methods do nothing. Set it up in the call that makes it; it starts in the next pass.
/// </summary>
public readonly partial struct Tween {
    private readonly TweenJob? job;
    private readonly int version;

    private Tween(TweenJob job) {
        this.job = job;
        version = job.Version;
    }

    private TweenJob? Job => job is not null && job.Version == version && !job.Over ? job : null;

    public bool Running => Job is not null;
    /// <summary>How far it is, 0 to 1, eased.</summary>
    public float Value => job is not null && job.Version == version ? job.Value : 0;

    public Tween Ease(Ease ease) {
        Job?.Ease = ease;
        return this;
    }
    public Tween Clock(TweenClock clock) {
        Job?.Clock = clock;
        return this;
    }
    /// <summary>Runs on real time, also while the game is paused.</summary>
    public Tween Unscaled() => Clock(TweenClock.Real);
    public Tween InSteps() => Clock(TweenClock.Step);
    public Tween Delay(float seconds) {
        Job?.Delay = seconds;
        return this;
    }
    /// <summary>Runs several times; without a number until someone ends it.</summary>
    public Tween Repeat(int times = TweenJob.Endless, bool backAndForth = false) {
        if (Job is { } job) {
            job.Loops = times < 0 ? TweenJob.Endless : Math.Max(1, times);
            job.BackAndForth = backAndForth;
        }
        return this;
    }
    /// <summary>Whose tween this is, for <see cref="Tweens.Kill"/>.</summary>
    public Tween For(object? target) {
        Job?.Target = target;
        return this;
    }

    /// <summary>Before the first update.</summary>
    public Tween OnStart(Action action) {
        Job?.Started += action;
        return this;
    }
    public Tween OnUpdate(Action action) {
        Job?.Updated += action;
        return this;
    }
    /// <summary>At each update, with <see cref="Value"/>.</summary>
    public Tween OnUpdate(Action<float> action) {
        Job?.Moved += action;
        return this;
    }
    /// <summary>After the last update, not if it was killed.</summary>
    public Tween OnComplete(Action action) {
        Job?.Completed += action;
        return this;
    }
    /// <summary>At the end, whether completed or killed.</summary>
    public Tween OnKill(Action action) {
        Job?.Killed += action;
        return this;
    }

    public void Pause() => Job?.Paused = true;
    public void Resume() => Job?.Paused = false;
    public void Kill() => Job?.Kill();

    // Sequences.

    /// <summary>Adds a tween behind all that is there.</summary>
    public Tween Append(Tween tween) {
        if (tween.Job is { } part) AsSequence?.Append(part, null);
        return this;
    }
    /// <summary>Adds a tween beside the last one added.</summary>
    public Tween Join(Tween tween) {
        if (tween.Job is { } part) AsSequence?.Join(part);
        return this;
    }
    public Tween Insert(float at, Tween tween) {
        if (tween.Job is { } part) AsSequence?.Insert(at, part, null);
        return this;
    }
    public Tween Wait(float seconds) {
        AsSequence?.Wait(seconds);
        return this;
    }
    public Tween Call(Action action) {
        AsSequence?.Append(null, action);
        return this;
    }
    public Tween Call(float at, Action action) {
        AsSequence?.Insert(at, null, action);
        return this;
    }

    private SequenceJob? AsSequence => Job as SequenceJob;
}
