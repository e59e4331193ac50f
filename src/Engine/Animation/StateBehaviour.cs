namespace Lanternwood.Engine;

/// <summary>Code attached to a state. Its public fields are set in the controller's text.</summary>
public abstract class StateBehaviour {
    protected internal virtual void OnEnter(Animator animator, StateInfo state, int layer) { }
    /// <summary>Each frame in which the state plays, but the one that enters it.</summary>
    protected internal virtual void OnUpdate(Animator animator, StateInfo state, int layer) { }
    protected internal virtual void OnExit(Animator animator, StateInfo state, int layer) { }
    /// <summary>The animator is gone.</summary>
    protected internal virtual void OnDestroyed() { }
}
