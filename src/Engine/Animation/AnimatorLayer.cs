namespace Lanternwood.Engine;

/// <summary>What one layer of an animator plays.</summary>
internal sealed class AnimatorLayer(Animator animator, StateLayer plan, int number) {
    private const double Slack = 1e-6;

    private readonly Dictionary<State, StateBehaviour[]> behaviours = [];
    /// <summary>Seconds since the state began at normal speed, all turns of a loop together.</summary>
    private double time, before;
    /// <summary>Entered, but not yet shown.</summary>
    private bool fresh;
    /// <summary>Grows with each entry, so that the rest of an old state's events is noticed as such.</summary>
    private int entries;

    public StateLayer Plan => plan;
    public State? State { get; private set; }

    private float Length => State?.Clip?.Length ?? 0;
    private bool Loops => State?.Clip?.Loop ?? false;
    private bool Ended => !fresh && time >= Length - Slack;
    private float Speed => State is null ? 0 : State.Speed * (State.SpeedParameter < 0 ? 1 : animator.ValueOf(State.SpeedParameter)) * animator.Speed;

    /// <summary>Seconds into the clip.</summary>
    public float ClipTime => Loops && Length > 0 && time > Length ? (float)(time % Length) : (float)Math.Min(time, Length);

    public StateInfo Info => State is null ? Animator.Nothing : new(State.Name, Length > 0 ? (float)(time / Length) : Ended ? 1 : 0, Length, Speed, Loops);

    public void Enter(State state, float start = 0) {
        Tell(static (b, a, info, layer) => b.OnExit(a, info, layer));
        State = state;
        time = before = start * Length;
        fresh = true;
        entries++;
        Tell(static (b, a, info, layer) => b.OnEnter(a, info, layer));
    }

    /// <summary>The way to take now, if any.</summary>
    public Transition? Next { get; private set; }

    /// <summary>Finds the next way. Triggers that could lead somewhere are noted as used: the one set last wins.</summary>
    public void Choose(List<int> used) {
        Transition? plain = null, triggered = null;
        long latest = 0;
        foreach (var way in plan.Transitions) {
            if ((way.From is not null && way.From != State) || !Holds(way, out long stamp)) continue;
            if (stamp == 0) {
                if (way.From is not null || way.To != State) plain ??= way;
            }
            else {
                foreach (var condition in way.Conditions) {
                    if (animator.IsTrigger(condition.Parameter)) used.Add(condition.Parameter);
                }
                if (stamp > latest) (triggered, latest) = (way, stamp);
            }
        }
        Next = triggered ?? plain;
    }

    /// <summary>Whether a way is open, and when the last of its triggers was set.</summary>
    private bool Holds(Transition way, out long stamp) {
        stamp = 0;
        if (way.Conditions.Length == 0) return Ended;
        foreach (var condition in way.Conditions) {
            float value = animator.ValueOf(condition.Parameter);
            bool holds = condition.Comparison switch {
                Comparison.True => value != 0,
                Comparison.False => value == 0,
                Comparison.Equal => value == condition.Value,
                Comparison.More => value > condition.Value,
                _ => value < condition.Value,
            };
            if (!holds) return false;
            if (animator.IsTrigger(condition.Parameter)) stamp = Math.Max(stamp, animator.StampOf(condition.Parameter));
        }
        return true;
    }

    public void Advance(float delta) {
        if (State is null) return;
        before = time;
        if (fresh) return;
        time += delta * Math.Max(0, Speed);
        if (!Loops) time = Math.Min(time, Length);
        Stand();
    }

    /// <summary>The state's code hears of each frame, also while the game stands still.</summary>
    public void Stand() {
        if (State is not null && !fresh) Tell(static (b, a, info, layer) => b.OnUpdate(a, info, layer));
    }

    /// <summary>Calls what the clip has between the last moment and this one, in order.</summary>
    public void FireEvents() {
        bool first = fresh;
        fresh = false;
        if (State?.Clip is not { } clip) return;
        var events = animator.EventsOf(clip);
        if (events.Count == 0 || (!first && time <= before)) return;
        int entry = entries;
        double from = first ? before - Slack : before + Slack;
        double to = time + Slack;
        double length = clip.Length;
        double turn = Loops && length > 0 ? Math.Floor(before / length) * length : 0;
        do {
            for (int i = 0; i < events.Count; i++) {
                double at = turn + events[i].Time;
                if (at <= from || at > to) continue;
                animator.Node.Send(events[i].Operation, events[i].Argument);
                if (entries != entry || !animator.Active) return;
            }
            turn += length;
        } while (Loops && length > 0 && turn <= to);
    }

    /// <summary>Forgets everything; behaviours are told that their state ends.</summary>
    public void Reset() {
        Tell(static (b, a, info, layer) => b.OnExit(a, info, layer));
        State = null;
        entries++;
    }

    public void DestroyBehaviours() {
        foreach (var list in behaviours.Values) {
            foreach (var behaviour in list) {
                try { behaviour.OnDestroyed(); }
                catch (Exception error) { Log.Exception(error, animator.Node.Path); }
            }
        }
        behaviours.Clear();
    }

    private void Tell(Action<StateBehaviour, Animator, StateInfo, int> hook) {
        if (State is null || State.Behaviours.Length == 0) return;
        if (!behaviours.TryGetValue(State, out var list)) behaviours[State] = list = [.. State.Behaviours.Select(make => make())];
        var info = Info;
        foreach (var behaviour in list) {
            try { hook(behaviour, animator, info, number); }
            catch (Exception error) { Log.Exception(error, animator.Node.Path); }
        }
    }
}
