namespace Lanternwood.Engine;

/// <summary>What one layer of an animator plays.</summary>
internal sealed class AnimatorLayer(Animator animator, StateLayer definition, int number) {
    private const double Tolerance = 1e-6;

    private readonly Dictionary<State, StateBehaviour[]> behaviours = [];
    /// <summary>Seconds since the state began at normal speed, all cycles of a loop together.</summary>
    private double time, before;
    /// <summary>Entered, but not yet shown.</summary>
    private bool justEntered;
    /// <summary>Counts state entries, so that an event which changes the state stops the remaining ones.</summary>
    private int entries;

    public StateLayer Definition => definition;
    public State? State { get; private set; }

    private float Length => State?.Clip?.Length ?? 0;
    private bool Loops => State?.Clip?.Loop ?? false;
    private bool Ended => !justEntered && time >= Length - Tolerance;
    private float Speed => State is null ? 0 : State.Speed * (State.SpeedParameter < 0 ? 1 : animator.ValueOf(State.SpeedParameter)) * animator.Speed;

    /// <summary>Seconds into the clip.</summary>
    public float ClipTime => Loops && Length > 0 && time > Length ? (float)(time % Length) : (float)Math.Min(time, Length);

    public StateInfo Info =>
        State is null ? Animator.Nothing : new(State.Name, Length > 0 ? (float)(time / Length) : Ended ? 1 : 0, Length, Speed, Loops);

    public void Enter(State state, float start = 0) {
        Notify(static (b, a, info, layer) => b.OnExit(a, info, layer));
        State = state;
        time = before = start * Length;
        justEntered = true;
        entries++;
        Notify(static (b, a, info, layer) => b.OnEnter(a, info, layer));
    }

    /// <summary>The transition to take now, if any.</summary>
    public Transition? Next { get; private set; }

    /// <summary>Triggers that allow a transition are noted as used; the one set last wins.</summary>
    public void ChooseTransition(List<int> usedTriggers) {
        Transition? plain = null, triggered = null;
        long latest = 0;
        foreach (var transition in definition.Transitions) {
            if ((transition.From is not null && transition.From != State) || !ConditionsHold(transition, out long stamp)) continue;
            if (stamp == 0) {
                if (transition.From is not null || transition.To != State) plain ??= transition;
            }
            else {
                foreach (var condition in transition.Conditions) {
                    if (animator.IsTrigger(condition.Parameter)) usedTriggers.Add(condition.Parameter);
                }
                if (stamp > latest) (triggered, latest) = (transition, stamp);
            }
        }
        Next = triggered ?? plain;
    }

    /// <summary>Whether a transition may be taken, and when the last of its triggers was set.</summary>
    private bool ConditionsHold(Transition transition, out long stamp) {
        stamp = 0;
        if (transition.Conditions.Length == 0) return Ended;
        foreach (var condition in transition.Conditions) {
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
        if (justEntered) return;
        time += delta * Math.Max(0, Speed);
        if (!Loops) time = Math.Min(time, Length);
        UpdateBehaviours();
    }

    /// <summary>Runs every frame, also while the game is paused.</summary>
    public void UpdateBehaviours() {
        if (State is not null && !justEntered) Notify(static (b, a, info, layer) => b.OnUpdate(a, info, layer));
    }

    /// <summary>Calls what the clip has between the last moment and this one, in order.</summary>
    public void FireEvents() {
        bool first = justEntered;
        justEntered = false;
        if (State?.Clip is not { } clip) return;
        var events = animator.EventsOf(clip);
        if (events.Count == 0 || (!first && time <= before)) return;
        int entry = entries;
        double from = first ? before - Tolerance : before + Tolerance;
        double to = time + Tolerance;
        double length = clip.Length;
        double loopStart = Loops && length > 0 ? Math.Floor(before / length) * length : 0;
        do {
            for (int i = 0; i < events.Count; i++) {
                double at = loopStart + events[i].Time;
                if (at <= from || at > to) continue;
                animator.Node.Send(events[i].Operation, events[i].Argument);
                if (entries != entry || !animator.Active) return;
            }
            loopStart += length;
        } while (Loops && length > 0 && loopStart <= to);
    }

    /// <summary>Forgets everything; behaviours are told that their state ends.</summary>
    public void Reset() {
        Notify(static (b, a, info, layer) => b.OnExit(a, info, layer));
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

    private void Notify(Action<StateBehaviour, Animator, StateInfo, int> hook) {
        if (State is null || State.Behaviours.Length == 0) return;
        if (!behaviours.TryGetValue(State, out var list)) {
            list = [.. State.Behaviours.Select(make => make())];
            behaviours[State] = list;
        }
        var info = Info;
        foreach (var behaviour in list) {
            try { hook(behaviour, animator, info, number); }
            catch (Exception error) { Log.Exception(error, animator.Node.Path); }
        }
    }
}
