namespace Lanternwood.Game;

/// <summary>Tells the animated node when its state begins and ends: "OnStateChange".</summary>
public sealed class AnimatorStateEvent : StateBehaviour {
    protected override void OnEnter(Animator animator, StateInfo state, int layer) => Tell(StateChangeType.Enter, animator, state, layer);
    protected override void OnExit(Animator animator, StateInfo state, int layer) => Tell(StateChangeType.Exit, animator, state, layer);

    private static void Tell(StateChangeType type, Animator animator, StateInfo state, int layer) =>
        animator.Node.Send("OnStateChange", new StateChangeEvent(type, animator, state, animator.Controller, layer));
}
