namespace Lanternwood.Engine;

/// <summary>What runs behind a <see cref="Tween"/>: its clock, its turns and its callbacks. Used again when it is over.</summary>
internal class TweenJob {
    public const int Endless = -1;

    public object? Target;
    public TweenClock Clock;
    public Ease Ease;
    public double Duration, Delay;
    public int Turns;
    public bool BackAndForth, Paused;
    public float Speed;
    public Action? Started, Updated, Turned, Completed, Killed;
    public Action<float>? Moved;

    /// <summary>Grows with each use, so that old handles know that theirs is over.</summary>
    public int Use { get; private set; }
    public bool Over { get; private set; }
    /// <summary>Part of a sequence, which moves it.</summary>
    public bool Inside;
    public float Value { get; private set; }

    private double time;
    private int turn;
    private bool begun, completed;

    public double Length => Delay + (Turns == Endless ? double.PositiveInfinity : Duration * Turns);
    private bool IsEndless => Turns == Endless || double.IsPositiveInfinity(Duration);

    public virtual void Clear() {
        Use++;
        Target = null;
        Clock = TweenClock.Game;
        Ease = Ease.Linear;
        Duration = Delay = time = 0;
        Turns = 1;
        turn = 0;
        BackAndForth = Paused = Over = Inside = begun = completed = false;
        Speed = 1;
        Value = 0;
        Started = Updated = Turned = Completed = Killed = null;
        Moved = null;
    }

    /// <summary>Gives the job back to its pool.</summary>
    public virtual void Free() => Pool<TweenJob>.Return(this);

    /// <summary>Nobody is left who could see or end it.</summary>
    protected virtual bool Pointless => IsEndless && Target is Thing { Gone: true };

    protected virtual void Begin() { }
    /// <summary>Shows a moment of a turn: seconds into it, and the eased share.</summary>
    protected virtual void Show(int turn, double at, float value) { }
    /// <summary>Leaves nothing behind that was only passing.</summary>
    protected virtual void TakeBack() { }
    protected virtual void Ended() { }

    public void Advance(double delta) {
        time += delta * Speed;
        MoveTo(time);
    }

    public void MoveTo(double moment) {
        if (Over) return;
        if (Pointless) {
            Abandon();
            return;
        }
        double at = moment - Delay;
        if (Delay > 0 && at <= Slack(Delay)) {
            if (!begun) return;
            at = 0;
        }
        if (!begun) {
            begun = true;
            Call(Started);
            if (Over) return;
            Begin();
        }
        bool last = !(Duration > 0) || (Turns != Endless && at >= Duration * Turns - Slack(Duration * Turns));
        int now = last ? Math.Max(Turns, 1) - 1 : (int)(at / Duration);
        double inTurn = last ? Duration : at - now * Duration;
        bool back = BackAndForth && (now & 1) == 1;
        float share = last ? 1 : (float)(inTurn / Duration);
        Value = Ease.At(back ? 1 - share : share);
        Show(now, back ? Duration - inTurn : inTurn, Value);
        if (Over) return;
        Call(Updated);
        if (!Over) Moved.Raise(Value, "tween");
        for (; turn < now && !Over; turn++) Call(Turned);
        if (last && !Over) Complete();
    }

    private void Complete() {
        if (completed) return;
        completed = true;
        Call(Completed);
        // Parts of a sequence can be shown again until the whole is over.
        if (!Inside) Kill();
    }

    /// <summary>Shows the very end and completes.</summary>
    public void Finish() {
        if (Over || IsEndless) return;
        time = Length;
        MoveTo(time);
    }

    /// <summary>Ends without a word.</summary>
    public void Abandon() => Over = true;

    public void Kill() {
        if (Over) return;
        Over = true;
        TakeBack();
        Call(Killed);
        Ended();
    }

    protected static void Call(Action? action) => action.Raise("tween");

    /// <summary>Lengths are 32-bit numbers: 0.1 is a little more than five steps.</summary>
    protected static double Slack(double length) => 1e-6 + Math.Abs(length) * 1e-7;
}
