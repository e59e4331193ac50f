namespace Lanternwood.Engine;

/// <summary>Moves other tweens and makes calls at their times.</summary>
internal sealed class SequenceJob : TweenJob {
    private struct Part {
        public double At, Length;
        public TweenJob? Job;
        public Action? Call;
        public bool Passed;
    }

    private readonly List<Part> parts = [];
    private double lastAt;
    private int loop;

    public void Append(TweenJob? job, Action? call) => Insert(Duration, job, call);
    public void Join(TweenJob job) => Insert(lastAt, job, null);

    public void Wait(double seconds) {
        lastAt = Duration;
        Duration += Math.Max(0, seconds);
    }

    public void Insert(double at, TweenJob? job, Action? call) {
        var part = new Part { At = at, Job = job, Call = call, Length = job?.Length ?? 0 };
        job?.InSequence = true;
        int index = parts.Count;
        while (index > 0 && parts[index - 1].At > at) index--;
        parts.Insert(index, part);
        lastAt = at;
        Duration = Math.Max(Duration, at + part.Length);
    }

    protected override void Apply(int loop, double at, float value) {
        for (; this.loop < loop && !Over; this.loop++) {
            bool wasBack = BackAndForth && (this.loop & 1) == 1;
            if (wasBack) Backward(0);
            else Forward(Duration);
            if (!BackAndForth) Rewind();
        }
        if (BackAndForth && (loop & 1) == 1) Backward(at);
        else Forward(at);
    }

    private void Forward(double at) {
        for (int i = 0; i < parts.Count && !Over; i++) {
            var part = parts[i];
            double since = at - part.At;
            if (since < -Tolerance(part.At)) return;
            // What begins right now has its first update in the next pass, unless its length is zero.
            if (part.Passed || (part.Length > 0 && since <= Tolerance(part.At))) continue;
            if (since >= part.Length - Tolerance(at)) SetPassed(i, passed: true);
            part.Job?.MoveTo(Math.Min(since, part.Length));
            Call(part.Call);
        }
    }

    private void Backward(double at) {
        for (int i = parts.Count - 1; i >= 0 && !Over; i--) {
            var part = parts[i];
            if (!part.Passed || at > part.At + part.Length) continue;
            SetPassed(i, at > part.At);
            part.Job?.MoveTo(Math.Max(at - part.At, 0));
            Call(part.Call);
        }
    }

    private void Rewind() {
        for (int i = parts.Count - 1; i >= 0 && !Over; i--) {
            SetPassed(i, passed: false);
            parts[i].Job?.MoveTo(0);
        }
    }

    private void SetPassed(int index, bool passed) {
        var part = parts[index];
        part.Passed = passed;
        parts[index] = part;
    }

    protected override void Ended() {
        for (int i = 0; i < parts.Count; i++) parts[i].Job?.Kill();
    }

    public override void Clear() {
        base.Clear();
        parts.Clear();
        lastAt = 0;
        loop = 0;
    }

    public override void Free() {
        foreach (var part in parts) {
            part.Job?.Abandon();
            part.Job?.Free();
        }
        parts.Clear();
        Pool<SequenceJob>.Return(this);
    }
}
