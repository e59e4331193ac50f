namespace Lanternwood.Engine;

/// <summary>What runs behind a <see cref="Tween"/>: its clock, its loops and its callbacks. Pooled.</summary>
internal class TweenJob {
    public const int Endless = -1;

    public object? Target;
    public TweenClock Clock;
    public Ease Ease;
    public double Duration, Delay;
    public int Loops;
    public bool BackAndForth, Paused;
    public float Speed;
    public Action? Started, Updated, Completed, Killed;
    public Action<float>? Moved;

    /// <summary>Incremented at each reuse, which invalidates old handles.</summary>
    public int Version { get; private set; }
    public bool Over { get; private set; }
    /// <summary>Part of a sequence, which moves it.</summary>
    public bool InSequence;
    public float Value { get; private set; }

    private double time;
    private bool begun, completed;

    public double Length => Delay + (Loops == Endless ? double.PositiveInfinity : Duration * Loops);
    private bool IsEndless => Loops == Endless || double.IsPositiveInfinity(Duration);

    public virtual void Clear() {
        Version++;
        Target = null;
        Clock = TweenClock.Game;
        Ease = Ease.Linear;
        Duration = Delay = time = 0;
        Loops = 1;
        BackAndForth = Paused = Over = InSequence = begun = completed = false;
        Speed = 1;
        Value = 0;
        Started = Updated = Completed = Killed = null;
        Moved = null;
    }

    /// <summary>Gives the job back to its pool.</summary>
    public virtual void Free() => Pool<TweenJob>.Return(this);

    /// <summary>Its target is destroyed, so nobody could see or end it.</summary>
    protected virtual bool IsOrphaned => IsEndless && Target is Thing { Gone: true };

    protected virtual void Begin() { }
    /// <summary>Applies a moment of a loop: seconds into it, and the eased progress.</summary>
    protected virtual void Apply(int loop, double at, float value) { }
    /// <summary>Undoes a temporary change, such as the offset of a shake.</summary>
    protected virtual void Restore() { }
    protected virtual void Ended() { }

    public void Advance(double delta) {
        time += delta * Speed;
        MoveTo(time);
    }

    public void MoveTo(double moment) {
        if (Over) return;
        if (IsOrphaned) {
            Abandon();
            return;
        }
        double at = moment - Delay;
        if (Delay > 0 && at <= Tolerance(Delay)) {
            if (!begun) return;
            at = 0;
        }
        if (!begun) {
            begun = true;
            Call(Started);
            if (Over) return;
            Begin();
        }
        bool last = !(Duration > 0) || (Loops != Endless && at >= Duration * Loops - Tolerance(Duration * Loops));
        int now = last ? Math.Max(Loops, 1) - 1 : (int)(at / Duration);
        double inLoop = last ? Duration : at - now * Duration;
        bool back = BackAndForth && (now & 1) == 1;
        float share = last ? 1 : (float)(inLoop / Duration);
        Value = Ease.At(back ? 1 - share : share);
        Apply(now, back ? Duration - inLoop : inLoop, Value);
        if (Over) return;
        Call(Updated);
        if (!Over) Moved.Raise(Value, "tween");
        if (last && !Over) Complete();
    }

    private void Complete() {
        if (completed) return;
        completed = true;
        Call(Completed);
        // Parts of a sequence can be shown again until the whole is over.
        if (!InSequence) Kill();
    }

    /// <summary>Ends without callbacks.</summary>
    public void Abandon() => Over = true;

    public void Kill() {
        if (Over) return;
        Over = true;
        Restore();
        Call(Killed);
        Ended();
    }

    protected static void Call(Action? action) => action.Raise("tween");

    /// <summary>Lengths are 32-bit floats: 0.1f is slightly more than five steps of 0.02.</summary>
    protected static double Tolerance(double length) => 1e-6 + Math.Abs(length) * 1e-7;
}
