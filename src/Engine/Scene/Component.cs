using System.Collections;

namespace Lanternwood.Engine;

/// <summary>
/// A piece of behaviour on a <see cref="Engine.Node"/>. Override the hooks you need; a component without a hook costs nothing in its pass.
/// </summary>
public abstract class Component : Thing {
    private bool enabled = true;

    public Node Node { get; internal set; } = null!;

    /// <summary>The component's own switch. Off: no start, step, frame, late, contact or trigger hooks.</summary>
    [Authored]
    public bool Enabled {
        get => enabled;
        set {
            if (enabled == value) return;
            enabled = value;
            if (Node is not null && !Gone) Lifecycle.Refresh(this);
        }
    }

    /// <summary>Switched on, on an active node.</summary>
    public bool Active => enabled && !Gone && Node is { ActiveInTree: true };

    internal bool HasCreated, HasEnabled, HasStarted;
    internal Hooks Hooks => hooks ??= Hooks.Of(GetType());
    private Hooks? hooks;

    /// <summary>Once, at the first activation.</summary>
    protected internal virtual void OnCreated() { }
    /// <summary>At each activation.</summary>
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, before the first step or frame.</summary>
    protected internal virtual void OnStart() { }
    /// <summary>At the begin of each physics step.</summary>
    protected internal virtual void OnStep() { }
    protected internal virtual void OnFrame() { }
    /// <summary>After routines, tweens and animators.</summary>
    protected internal virtual void OnLate() { }
    protected internal virtual void OnDisabled() { }
    /// <summary>Only if it was created.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>A solid or pass-through contact.</summary>
    protected internal virtual void OnContactBegin(in Contact contact) { }
    protected internal virtual void OnContactStay(in Contact contact) { }
    protected internal virtual void OnContactEnd(in Contact contact) { }
    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerStay(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }

    /// <summary>Runs a routine: its first step now, then one a frame until it ends or this component or node does.</summary>
    public Routine Run(IEnumerator steps) => Routine.Begin(this, steps);

    public void StopRoutines() => Routine.StopAll(this);

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Destroys this component alone.</summary>
    public void Destroy() => Lifecycle.Destroy(this);
}
